#pragma once

#include "engine/json/json.h"

namespace orbrush {

/// Reads any JSON text by a library that has seen worse. Throws JsonError with line and column, also for what
/// nests too deeply. Null members are kept, or left out.
Json ReadJsonText(std::string_view text, size_t deepest, bool keepsNull);

} // namespace orbrush
