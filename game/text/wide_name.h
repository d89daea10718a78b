#pragma once

#include "engine/text/text.h"

#include <string>

namespace orbrush {

/// Some letters are as wide as a sentence, and would cover what stands beside the name.
inline bool IsTooWide(const std::string& name, int mostLetters) {
    constexpr float WIDEST_LETTER = 0.94f; // of the text's size: a Chinese one
    const TextStyle style{.markup = false};
    return MeasureText(name, style).width > float(mostLetters) * WIDEST_LETTER * style.size;
}

} // namespace orbrush
