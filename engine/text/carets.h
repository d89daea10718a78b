#pragma once

#include "engine/text/text.h"

namespace orbrush {

/// Where a caret stands: at `x`, from `y` on down its line, from the upper left corner of the text's box.
struct CaretPlace {
    float x = 0, y = 0, height = 0;
};
/// Before the letters that begin at these bytes, or behind the last one. For texts without markup.
std::vector<CaretPlace> FindCarets(std::string_view text, const TextStyle& style,
                                   const std::vector<size_t>& bytes);

} // namespace orbrush
