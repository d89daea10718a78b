#pragma once

#include "engine/base/vector.h"
#include "engine/draw/pixels.h"

#include <span>

namespace orbrush {

constexpr int MOST_CORNERS = 12;

/// A convex outline in the target's pixels.
struct Outline {
    Vec2 corners[MOST_CORNERS];
    int count = 0;

    void Add(Vec2 corner) {
        if (count < MOST_CORNERS)
            corners[count++] = corner;
    }
    /// The pixels that it touches.
    PixelArea Area() const;
    /// Whether all of an area lies in it.
    bool Holds(const PixelArea& area) const;
    /// Whether an area is seen to lie beside it. Some that do may not be.
    bool Misses(const PixelArea& area) const;
    bool operator==(const Outline&) const = default;
};

/// Empty when a corner lies so far out that no pixel could be counted there.
Outline Transformed(std::span<const Vec2> corners, const Matrix& matrix);
Outline Transformed(const Rect& rect, const Matrix& matrix);
/// What both have.
Outline Shared(Outline outline, const Outline& edges);

} // namespace orbrush
