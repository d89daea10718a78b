#pragma once

#include "engine/draw/graphic.h"

#include <vector>

namespace orbrush {

/// A line through any number of points.
class LineRenderer final : public Graphic {
public:
    LineRenderer() { isHitTarget = false; }

    std::vector<Vec2> points;
    bool inWorld = true; // the points are places in the world, not in the object's own space
    float width = 0.1f;
    Color startColor, endColor; // times the line's own colour

    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    static void Describe(Members& members);

private:
    Vec2 Local(size_t index) const;
};

} // namespace orbrush
