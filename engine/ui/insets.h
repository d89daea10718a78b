#pragma once

#include "engine/base/vector.h"

#include <string>
#include <string_view>

namespace orbrush {

/// How far something stays away from each side. Templates write one number for all, or left, bottom, right,
/// top.
struct Insets {
    float left = 0, bottom = 0, right = 0, top = 0;

    Vec2 Sum() const { return {left + right, bottom + top}; }
    Rect Within(const Rect& area) const {
        return {area.x + left, area.y + bottom, area.width - left - right, area.height - bottom - top};
    }
    bool operator==(const Insets&) const = default;
};

bool ParseText(Insets& insets, std::string_view text, std::string& problem);
std::string FormatText(const Insets& insets);

} // namespace orbrush
