#include "engine/draw/line_renderer.h"

#include "engine/draw/painter.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<LineRenderer> LINE_RENDERER("LineRenderer");

Vec2 Direction(Vec2 from, Vec2 to) {
    const float length = (to - from).Length();
    return length == 0 ? Vec2() : (to - from) / length;
}

} // namespace

void LineRenderer::Describe(Members& members) {
    Graphic::Describe(members);
    members.Add("points", &LineRenderer::points);
    members.Add("inWorld", &LineRenderer::inWorld);
    members.Add("width", &LineRenderer::width);
    members.Add("startColor", &LineRenderer::startColor);
    members.Add("endColor", &LineRenderer::endColor);
}

Vec2 LineRenderer::Local(size_t index) const {
    return inWorld ? GetObject().ToLocal(points[index]) : points[index];
}

Rect LineRenderer::Bounds() const {
    if (points.empty())
        return {};
    Vec2 low = Local(0), high = low;
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec2 point = Local(i);
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return {low.x - width, low.y - width, high.x - low.x + 2 * width, high.y - low.y + 2 * width};
}

void LineRenderer::Draw(Painter& painter) {
    const size_t count = points.size();
    // To the left of each point, half the width away; where the line bends, on the line between both
    // directions.
    std::vector<Vec2> places, sides;
    for (size_t i = 0; i < count; ++i)
        places.push_back(Local(i));
    for (size_t i = 0; i < count; ++i) {
        const Vec2 in = i > 0 ? Direction(places[i - 1], places[i]) : Vec2();
        const Vec2 out = i + 1 < count ? Direction(places[i], places[i + 1]) : Vec2();
        const Vec2 along = Direction({}, in + out);
        const Vec2 straight = i > 0 ? in : out;
        // Sharp corners are kept short.
        const float bend = std::max(0.5f, along.x * straight.x + along.y * straight.y);
        sides.push_back(Vec2{-along.y, along.x} * (width / 2 / bend));
    }
    for (size_t i = 0; i + 1 < count; ++i) {
        const Vec2 outline[4] = {places[i] + sides[i], places[i + 1] + sides[i + 1],
                                 places[i + 1] - sides[i + 1], places[i] - sides[i]};
        const float middle = (float(i) + 0.5f) / float(count - 1);
        painter.Fill(outline, color * Lerp(startColor, endColor, middle), material.Get());
    }
}

} // namespace orbrush
