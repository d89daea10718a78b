#include "engine/ui/touch_area.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

#include <tuple>

namespace orbrush {

static const ComponentName<TouchArea> TOUCH_AREA("TouchArea");

std::vector<IntegerType::Name> NamesOf(AreaShape) {
    return {{"box", 0}, {"circle", 1}, {"polygon", 2}};
}

void TouchArea::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, TouchArea, shape, offset, size, radius, points, order);
}

void TouchArea::OnEnabled() {
    auto& areas = App().pointers.areas;
    std::erase_if(areas, [&](auto& area) { return !area || area == this; });
    areas.push_back(this);
}

Vec2 TouchArea::Middle() const {
    if (shape != AreaShape::Polygon || points.empty())
        return GetObject().ToWorld(offset);
    Vec2 sum;
    for (Vec2 point : points)
        sum += point;
    return GetObject().ToWorld(offset + sum / float(points.size()));
}

bool TouchArea::Contains(Vec2 world) const {
    const Vec2 at = GetObject().ToLocal(world) - offset;
    if (shape == AreaShape::Box)
        return std::abs(at.x) <= size.x / 2 && std::abs(at.y) <= size.y / 2;
    if (shape == AreaShape::Circle)
        return at.Length() <= radius;
    bool inside = false; // changes at each edge to the right
    for (size_t i = 0, before = points.size() - 1; i < points.size(); before = i++) {
        const Vec2 a = points[i], b = points[before];
        if ((a.y > at.y) != (b.y > at.y) && at.x < a.x + (b.x - a.x) * (at.y - a.y) / (b.y - a.y))
            inside = !inside;
    }
    return inside;
}

Ref<TouchArea> TouchArea::At(Vec2 world) {
    auto front = [](const TouchArea& area) {
        return std::tuple(area.order, -area.GetObject().Position().z, area.GetObject().TreeIndex());
    };
    Ref<TouchArea> found;
    for (auto& area : App().pointers.areas)
        if (area && area->IsActiveAndEnabled() && area->Contains(world) &&
            (!found || front(*found) < front(*area)))
            found = area;
    return found;
}

} // namespace orbrush
