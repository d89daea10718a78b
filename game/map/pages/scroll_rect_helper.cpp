/*
 * Works out the normalized position that brings a target to the view's middle or pivot: it
 * measures the distance between both points in the scroll view's own space and converts it into a
 * share of the scrollable room.
 */
#include "game/map/pages/scroll_rect_helper.h"

#include "engine/object/object.h"
#include "engine/ui/scroll_view.h"

#include <cmath>

namespace orbrush {

Vec2 ScrollRectHelper::GetScrollRectNormalizePosition(const ScrollView& scrollRect,
                                                      const Object& scrollRectTransform,
                                                      const Object& content, const Object& viewPort,
                                                      const Object& target, bool center) {
    const Vec2 way = GetWorldPointInWidget(scrollRectTransform, GetWidgetWorldPoint(viewPort, center)) -
                     GetWorldPointInWidget(scrollRectTransform, GetWidgetWorldPoint(target, center));
    const Vec2 room = content.LocalRect().Size() - scrollRectTransform.LocalRect().Size();
    const Vec2 now = scrollRect.NormalizedPosition();
    auto along = [&](float from, float distance, float length, bool scrolls) {
        // With a view 700 wide and content 2100, the room is 1400; from 0, a page 700 to the right
        // gives a distance of -700 and so 0 + 700 / 1400 = 0.5.
        const float to = from - (scrolls ? distance : 0) / length;
        // Content as large as the view leaves no room; the division then gives infinity or NaN,
        // and the axis stays where it is.
        if (!std::isfinite(to))
            return from;
        return scrollRect.movement == ScrollMovement::Free ? to : Clamp(to, 0, 1);
    };
    return {along(now.x, way.x, room.x, scrollRect.horizontal),
            along(now.y, way.y, room.y, scrollRect.vertical)};
}

Vec2 ScrollRectHelper::GetWidgetWorldPoint(const Object& target, bool center) {
    return center ? target.ToWorld(target.LocalRect().Center()) : target.Position().XY();
}

Vec2 ScrollRectHelper::GetWorldPointInWidget(const Object& target, Vec2 worldPoint) {
    return target.ToLocal(worldPoint);
}

} // namespace orbrush
