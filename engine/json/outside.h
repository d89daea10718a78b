#pragma once

#include "engine/json/json.h"

namespace orbrush {

/// Reads JSON that somebody else's program has sent, by a library that has seen worse. Throws JsonError for
/// what is no JSON, nests too deeply or holds more than any reply does. A member that is null is left out, so
/// that it leaves a record's own value.
Json ParseOutsideJson(std::string_view text);

} // namespace orbrush
