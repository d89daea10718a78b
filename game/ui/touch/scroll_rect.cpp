/*
 * Decides at the start of each drag whether it belongs to this view or to Parent, and sends its
 * moves and its end the same way. The place and time of the start are kept, so that the end of a
 * drag of its own can be judged as a swipe.
 */
#include "game/ui/touch/scroll_rect.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {
const ComponentName<ZibScrollRect> ZIB_SCROLL_RECT("ZibScrollRect");
} // namespace

std::vector<IntegerType::Name> NamesOf(SwipeDirection) {
    return {{"Left", 0}, {"Right", 1}, {"Up", 2}, {"Down", 3}};
}

void ZibScrollRect::Describe(Members& members) {
    ScrollView::Describe(members);
    ORBRUSH_MEMBERS(members, ZibScrollRect, Parent, swipe, minSwipeThreshold, timeTreshold, onBeginDrag,
                    onDrag, onEndDrag, onSwipe);
}

void ZibScrollRect::OnPotentialDrag(PointerData& pointer) {
    // Both are told, because only OnBeginDrag() finds out whose drag it will be.
    if (Parent)
        Parent->OnPotentialDrag(pointer);
    ScrollView::OnPotentialDrag(pointer);
}

void ZibScrollRect::OnBeginDrag(PointerData& pointer) {
    pointerDownPos = pointer.position;
    pointerDownTime = App().clock.realTime;
    const float sideways = std::abs(pointer.delta.x), upwards = std::abs(pointer.delta.y);
    // With horizontal off, a delta of (8, 3) goes to the parent and (3, 8) stays here if vertical
    // is on. A tie stays here, and so does everything when there is no Parent.
    routeToParent = (!horizontal && sideways > upwards) || (!vertical && sideways < upwards);
    if (RouteToParent())
        return Parent->OnBeginDrag(pointer);
    ScrollView::OnBeginDrag(pointer);
    onBeginDrag(pointer);
}

void ZibScrollRect::OnDrag(PointerData& pointer) {
    if (RouteToParent())
        Parent->OnDrag(pointer);
    else
        ScrollView::OnDrag(pointer);
    // Moves that went to the parent are told as well, unlike the start and the end.
    onDrag(pointer);
}

void ZibScrollRect::OnEndDrag(PointerData& pointer) {
    if (RouteToParent()) {
        Parent->OnEndDrag(pointer);
        // Cleared only after the parent has had its end, since RouteToParent() depends on it.
        routeToParent = false;
        return;
    }
    ScrollView::OnEndDrag(pointer);
    if (swipe)
        CheckSwipe(pointer.position);
    onEndDrag(pointer);
}

void ZibScrollRect::CheckSwipe(Vec2 pointerUpPos) {
    const Vec2 way = pointerUpPos - pointerDownPos;
    const float sideways = std::abs(way.x), upwards = std::abs(way.y);
    // With the defaults, 60 pixels in 0.2 seconds are a swipe; 60 in 0.4 seconds or 40 in 0.2 are
    // not.
    if (App().clock.realTime - pointerDownTime > timeTreshold ||
        std::max(sideways, upwards) < minSwipeThreshold)
        return;
    // A way of (-80, 20) gives Right and one of (10, 70) gives Down. Equal parts count as up or
    // down.
    if (sideways > upwards)
        onSwipe(way.x > 0 ? SwipeDirection::Left : SwipeDirection::Right);
    else
        onSwipe(way.y > 0 ? SwipeDirection::Down : SwipeDirection::Up);
}

} // namespace orbrush
