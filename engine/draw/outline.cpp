#include "engine/draw/outline.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace orbrush {
namespace {

constexpr float FARTHEST = 1e8f;

/// The inner side of each edge in turn, for points: above 0 within.
class Edges {
public:
    explicit Edges(const Outline& outline) : outline(outline) {
        float area = 0;
        for (int i = 0; i < outline.count; ++i) {
            const Vec2 a = outline.corners[i], b = Next(i);
            area += a.x * b.y - b.x * a.y;
        }
        turn = area < 0 ? -1.0f : 1.0f;
    }
    float Inside(int edge, Vec2 point) const {
        const Vec2 a = outline.corners[edge], along = Next(edge) - a;
        return turn * (along.x * (point.y - a.y) - along.y * (point.x - a.x));
    }
    /// How far an area's corners lie inside: the one that does so the least, and the most.
    std::pair<float, float> Inside(int edge, const PixelArea& area) const {
        const Vec2 half = Vec2{float(area.Width()), float(area.Height())} / 2,
                   along = Next(edge) - outline.corners[edge];
        const float middle = Inside(edge, Vec2{float(area.left), float(area.top)} + half),
                    reach = std::abs(along.x) * half.y + std::abs(along.y) * half.x;
        return {middle - reach, middle + reach};
    }

private:
    Vec2 Next(int i) const { return outline.corners[i + 1 == outline.count ? 0 : i + 1]; }

    const Outline& outline;
    float turn;
};

} // namespace

PixelArea Outline::Area() const {
    Vec2 low{FARTHEST, FARTHEST}, high{-FARTHEST, -FARTHEST};
    for (int i = 0; i < count; ++i) {
        low = {std::min(low.x, corners[i].x), std::min(low.y, corners[i].y)};
        high = {std::max(high.x, corners[i].x), std::max(high.y, corners[i].y)};
    }
    return {int(std::floor(low.x)), int(std::floor(low.y)), int(std::ceil(high.x)), int(std::ceil(high.y))};
}

bool Outline::Holds(const PixelArea& area) const {
    const Edges edges(*this);
    for (int edge = 0; edge < count; ++edge)
        if (edges.Inside(edge, area).first <= 0)
            return false;
    return count > 0;
}

bool Outline::Misses(const PixelArea& area) const {
    const Edges edges(*this);
    for (int edge = 0; edge < count; ++edge)
        if (edges.Inside(edge, area).second < 0)
            return true;
    return false;
}

Outline Transformed(std::span<const Vec2> corners, const Matrix& matrix) {
    Outline outline;
    for (Vec2 corner : corners) {
        const Vec2 place = matrix.Apply(corner);
        if (!(std::abs(place.x) < FARTHEST && std::abs(place.y) < FARTHEST))
            return {};
        outline.Add(place);
    }
    return outline;
}

Outline Transformed(const Rect& rect, const Matrix& matrix) {
    const Vec2 corners[4] = {
        rect.Min(), {rect.x, rect.y + rect.height}, rect.Max(), {rect.x + rect.width, rect.y}};
    return Transformed(corners, matrix);
}

Outline Shared(Outline outline, const Outline& shape) {
    if (shape.count == 0)
        return {};
    const Edges edges(shape);
    for (int edge = 0; edge < shape.count; ++edge) {
        Outline cut;
        for (int c = 0; c < outline.count; ++c) {
            const Vec2 from = outline.corners[c], to = outline.corners[(c + 1) % outline.count];
            const float fromInside = edges.Inside(edge, from), toInside = edges.Inside(edge, to);
            if (fromInside >= 0)
                cut.Add(from);
            if ((fromInside >= 0) != (toInside >= 0))
                cut.Add(Lerp(from, to, fromInside / (fromInside - toInside)));
        }
        outline = cut;
    }
    return outline;
}

} // namespace orbrush
