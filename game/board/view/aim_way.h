#pragma once

#include "engine/base/vector.h"

#include <cmath>

namespace orbrush {

/// A point that follows the aim: straight on, and off the walls.
struct AimWay {
    Vec2 at, direction;

    /// How high the line through pos - dir and pos is at x.
    static float GetYHit(float x, Vec2 pos, Vec2 dir) {
        return pos.y - dir.y + (x - (pos.x - dir.x)) * dir.y / dir.x;
    }
    /// Takes a point that has passed a wall back to where it met it, and turns it. Tells how far it had gone
    /// beyond.
    float Bounce(float left, float right) {
        if (at.x >= left && at.x <= right)
            return 0;
        const Vec2 beyond = at;
        const float wall = at.x < left ? left : right;
        at = {wall, GetYHit(wall, at, direction)};
        direction.x = std::copysign(direction.x, wall == left ? 1.0f : -1.0f);
        return (beyond - at).Length();
    }
};

} // namespace orbrush
