#pragma once

#include "engine/base/color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

struct TextLook {
    std::optional<Color> color;
    std::optional<float> size;
    bool bold = false, italic = false;

    bool operator==(const TextLook&) const = default;
};

struct MarkedText {
    struct Stretch {
        std::size_t begin, end; // bytes of `text`
        TextLook look;
    };

    std::string text;
    std::vector<Stretch> stretches; // those that differ from the style, in order
};

MarkedText ReadMarkup(std::string_view text);

/// What a player wrote, to stand in a text whose tags count: none of its own does, and it looks the same.
std::string WithoutMarkup(std::string_view text);

} // namespace orbrush
