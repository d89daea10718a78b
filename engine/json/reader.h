#pragma once

#include "engine/json/json.h"

namespace orbrush {

/// How much a text may hold: each value takes a hundred bytes, however short it is written.
struct JsonBounds {
    size_t deepest, mostValues = SIZE_MAX;
};

/// Reads any JSON text by a library that has seen worse. Throws JsonError with line and column, also for what
/// is out of bounds. Null members are kept, or left out.
Json ReadJsonText(std::string_view text, JsonBounds bounds, bool keepsNull);

} // namespace orbrush
