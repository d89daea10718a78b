/*
 * Moves a content object within a view, by finger, wheel, scrollbar or code. A drag sets the
 * position directly, while the wheel only adds to wheelLeft, which OnLateStep uses up through
 * Glide together with the speed that a drag left behind. Overshoot is the common measure for the
 * ends: the shift that would bring the content back. OnLateStep also compares the content's area
 * with the last one, and updates the bars and calls valueChanged only on a change. Views may be
 * nested, and then drags and wheel turns can pass to the one around.
 */
#include "engine/ui/scroll_view.h"

#include "engine/app/application.h"
#include "engine/motion/smoothing.h"
#include "engine/object/component_type.h"
#include "engine/ui/scrollbar.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

const ComponentName<ScrollView> SCROLL_VIEW("ScrollView");

constexpr float SLOWEST = 1;        // units a second: below, it stands
constexpr float WHEEL_PART = 0.25f; // of the way of a notch in each step
constexpr float STRETCH = 0.55f;    // how readily it follows a finger beyond its end

float& Part(Vec2& vector, int axis) {
    return axis == 0 ? vector.x : vector.y;
}
float Part(const Vec2& vector, int axis) {
    return axis == 0 ? vector.x : vector.y;
}

/// The farther it is pulled beyond the end, the less it follows.
float Stretched(float pulled, float room) {
    // Comes ever closer to the room but doesn't reach it. Pulled 100 with a room of 55: 1 - 1 / (1
    // + 1) is a half, so it gives way by 27.5. The sign of the pull is kept.
    return room <= 0 ? 0 : std::copysign((1 - 1 / (std::abs(pulled) * STRETCH / room + 1)) * room, pulled);
}

} // namespace

std::vector<IntegerType::Name> NamesOf(ScrollMovement) {
    return {{"free", 0}, {"elastic", 1}, {"clamped", 2}};
}

void ScrollView::Describe(Members& members) {
    Component::Describe(members);
    members.Add("content", &ScrollView::content).Required();
    ORBRUSH_MEMBERS(members, ScrollView, viewport, horizontal, vertical, movement, elasticity, inertia,
                    deceleration, wheelStep, horizontalBar, verticalBar, valueChanged);
    members.Operation("StopMovement", &ScrollView::StopMovement);
}

// --- Where the content is

Rect ScrollView::ContentArea() const {
    Vec2 corners[4];
    content->WorldCorners(corners);
    // Opposite corners are enough for an upright rectangle. The minimum and the absolute value
    // allow for content that is mirrored.
    const Vec2 a = View().ToLocal(corners[0]), b = View().ToLocal(corners[2]);
    Rect area{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
    // Short content rests at the side of its pivot.
    const Vec2 room = View().LocalRect().Size(), pivot = content->GetLayout().pivot;
    // The area is widened to at least the view's size, so short content has no gap at either end.
    // Content 60 wide in a view of 100 with its pivot at 0.5 counts as 100 wide, starting 20
    // further left.
    const Vec2 spare{std::max(0.0f, room.x - area.width), std::max(0.0f, room.y - area.height)};
    return {area.x - spare.x * pivot.x, area.y - spare.y * pivot.y, area.width + spare.x,
            area.height + spare.y};
}

Vec2 ScrollView::Overshoot(Vec2 moved) const {
    Vec2 gap;
    if (movement == ScrollMovement::Free)
        return gap;
    const Rect area = ContentArea(), view = View().LocalRect();
    for (int axis : {0, 1}) {
        if (!(axis == 0 ? horizontal : vertical))
            continue;
        // Moved is a shift not yet made, so callers can test a place before taking it. If the
        // content's low edge would stand 30 inside the view, low is -30, and adding that brings
        // the edges together. Differences up to 0.01 are taken as rounding.
        const float low = Part(view.Min(), axis) - Part(area.Min() + moved, axis);
        const float high = Part(view.Max(), axis) - Part(area.Max() + moved, axis);
        if (low < -0.01f)
            Part(gap, axis) = low;
        else if (high > 0.01f)
            Part(gap, axis) = high;
    }
    return gap;
}

Vec2 ScrollView::NormalizedPosition() const {
    const Rect area = ContentArea(), view = View().LocalRect();
    // 0 when the low edges meet, 1 when the high ones do. Content of 300 in a view of 100 with 50
    // hidden before it gives 50 / 200 = 0.25. With nothing hidden it is 1.
    auto part = [](float before, float hidden) { return hidden > 0.01f ? before / hidden : 1; };
    return {part(view.x - area.x, area.width - view.width), part(view.y - area.y, area.height - view.height)};
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
    SetNormalizedPosition(0, position.x);
    SetNormalizedPosition(1, position.y);
}

void ScrollView::SetNormalizedPosition(int axis, float position) {
    App().layout.Rebuild(*content); // what was just added counts
    const Rect area = ContentArea(), view = View().LocalRect();
    Vec2 place = content->GetLayout().position;
    // The reverse of NormalizedPosition: at 0.25 with 200 hidden, the content's low edge goes 50
    // before the view's. The position isn't clamped here.
    Part(place, axis) += Part(view.Min(), axis) - Part(area.Min(), axis) -
                         position * (Part(area.Size(), axis) - Part(view.Size(), axis));
    // Otherwise Glide would carry the content on from the place just set. The other axis keeps its
    // movement.
    Part(velocity, axis) = Part(wheelLeft, axis) = 0;
    content->SetAnchoredPosition(place);
    ShowBars();
}

void ScrollView::Reveal(const Object& thing, float margin) {
    App().layout.Rebuild(*content);
    Vec2 corners[4];
    thing.WorldCorners(corners);
    const Vec2 low = View().ToLocal(corners[0]), high = View().ToLocal(corners[2]);
    const Rect view = View().LocalRect();
    Vec2 way;
    for (int axis : {0, 1}) {
        if (!(axis == 0 ? horizontal : vertical))
            continue;
        const float below = Part(view.Min(), axis) + margin - Part(low, axis);
        const float above = Part(view.Max(), axis) - margin - Part(high, axis);
        // Zero when the thing is in view already. If it is too large for the view, its low edge
        // wins.
        Part(way, axis) = below > 0 ? below : std::min(0.0f, above);
    }
    StopMovement();
    // Overshoot takes back what the margin would pull beyond an end, as with the first or last
    // entry of a list.
    content->SetAnchoredPosition(content->GetLayout().position + way + Overshoot(way));
    ShowBars();
}

void ScrollView::SetContentPosition(Vec2 position) {
    const Vec2 now = content->GetLayout().position;
    // An axis that is switched off keeps its place, whatever the drag or glide worked out for it.
    if (!horizontal)
        position.x = now.x;
    if (!vertical)
        position.y = now.y;
    if (position != now)
        content->SetAnchoredPosition(position);
}

void ScrollView::StopMovement() {
    velocity = wheelLeft = {};
}

// --- Fingers and the wheel

Ref<ScrollView> ScrollView::Around() const {
    const Object* parent = GetObject().GetParent();
    // Only the nearest view above is considered. If that one is switched off, none farther out is
    // asked.
    Ref<ScrollView> around = parent ? parent->GetAbove<ScrollView>() : nullptr;
    return around && around->IsActiveAndEnabled() ? around : nullptr;
}

void ScrollView::OnPotentialDrag(PointerData& pointer) {
    StopMovement();
    // It isn't known yet which view the drag will go to, so the whole chain of them stops gliding.
    if (Ref<ScrollView> around = Around())
        around->OnPotentialDrag(pointer);
}

void ScrollView::OnBeginDrag(PointerData& pointer) {
    const bool isSideways = std::abs(pointer.delta.x) > std::abs(pointer.delta.y);
    // Pointers puts the whole way since the press into delta for this event, which makes the
    // direction reliable. A sideways list in an upright one hands an upward drag outwards. With no
    // view around, it keeps the drag itself.
    handedTo = (isSideways ? horizontal : vertical) ? nullptr : Around();
    if (handedTo)
        return handedTo->OnBeginDrag(pointer);
    if (!content)
        return;
    isDragged = true;
    // Counts from here and not from the press, so the content doesn't jump by the drag threshold.
    fingerNow = View().ToLocal(pointer.world);
    ContinueDragFromHere();
}

void ScrollView::ContinueDragFromHere() {
    fingerStart = fingerNow;
    contentStart = content->GetLayout().position;
}

void ScrollView::OnDrag(PointerData& pointer) {
    if (handedTo)
        return handedTo->OnDrag(pointer);
    if (!isDragged || !content)
        return;
    fingerNow = View().ToLocal(pointer.world);
    // Worked out from the start of the drag each time, so the corrections below don't add up from
    // event to event.
    Vec2 position = contentStart + fingerNow - fingerStart;
    const Vec2 gap = Overshoot(position - content->GetLayout().position), room = View().LocalRect().Size();
    position += gap;
    // The gap has just brought the content back to its end. An elastic view gives part of it back,
    // so it follows the finger beyond the end, but less and less.
    if (movement == ScrollMovement::Elastic)
        position -= Vec2{Stretched(gap.x, room.x), Stretched(gap.y, room.y)};
    SetContentPosition(position);
}

void ScrollView::OnEndDrag(PointerData& pointer) {
    if (handedTo)
        handedTo->OnEndDrag(pointer);
    handedTo = nullptr;
    isDragged = false;
}

void ScrollView::OnScroll(PointerData& pointer) {
    if (!content)
        return;
    Vec2 way = pointer.scroll * -wheelStep;
    // A view that only goes sideways also answers a common wheel.
    if (!vertical && way.x == 0)
        way = {-way.y, 0};
    // Includes what is left of earlier notches, so several quick ones together still stop at the
    // end.
    const Vec2 gap = Overshoot(wheelLeft + way);
    // The axis is 1 for a vertical view, else 0. When the gap cancels the whole turn, say -40
    // against 40, this view can't move any further and the one around gets the turn.
    const bool isAtEnd = Part(gap, vertical) == -Part(way, vertical) && Part(way, vertical) != 0;
    if (Ref<ScrollView> around = Around(); around && isAtEnd)
        return around->OnScroll(pointer);
    velocity = {};
    wheelLeft += way + gap;
}

// --- Step by step

void ScrollView::OnEnabled() {
    // Registered under this view, which is how OnDisabled finds and removes them again.
    if (horizontalBar)
        horizontalBar->moved.Add(this, [this](float position) { BarMoved(0, position); });
    if (verticalBar)
        verticalBar->moved.Add(this, [this](float position) { BarMoved(1, position); });
    // Without it the first speed would be measured from an old place.
    lastPosition = content ? content->GetLayout().position : Vec2();
}

void ScrollView::OnDisabled() {
    isDragged = false;
    handedTo = nullptr;
    StopMovement();
    for (Ref<Scrollbar> bar : {horizontalBar, verticalBar})
        if (bar)
            bar->moved.RemoveAllOf(this);
}

void ScrollView::BarMoved(int axis, float position) {
    SetNormalizedPosition(axis, position);
}

void ScrollView::OnLateStep() {
    const bool hasSize = View().ToWorld().ApplyDirection({1, 1}) != Vec2();
    if (!content || !hasSize) // a pop-up that opens begins as a point, in which nothing has a place
        return;
    const float seconds = App().clock.RealStep(); // lists can be read while the game stands
    if (!isDragged)
        Glide(seconds);
    const Vec2 position = content->GetLayout().position;
    // Nears the measured speed bit by bit: a step of 0.02 seconds takes a fifth of the difference,
    // one of 0.1 or more all of it. One jerky step thus counts for little, and a finger that rests
    // before it lifts lets the speed sink.
    if (isDragged && inertia)
        velocity = Lerp(velocity, (position - lastPosition) / seconds, std::min(1.0f, seconds * 10));

    const Rect area = ContentArea();
    const Vec2 view = View().LocalRect().Size();
    // The area is in the view's own space, so this notices moves by a finger, a bar or code as
    // well as a change of size.
    if (area == lastArea && view == lastView)
        return;
    lastArea = area;
    lastView = view;
    lastPosition = position;
    ShowBars();
    valueChanged(NormalizedPosition());
}

void ScrollView::Glide(float seconds) {
    const Vec2 gap = Overshoot();
    if (velocity == Vec2() && gap == Vec2() && wheelLeft == Vec2())
        return;
    Vec2 position = content->GetLayout().position;
    for (int axis : {0, 1}) {
        float &speed = Part(velocity, axis), &place = Part(position, axis), &wheel = Part(wheelLeft, axis);
        // Beyond an end the pull back replaces inertia, and what is left of the wheel is dropped,
        // as it would work against it.
        if (movement == ScrollMovement::Elastic && Part(gap, axis) != 0) {
            const float end = place + Part(gap, axis);
            place = SmoothDamp(place, end, speed, elasticity, seconds);
            // SmoothDamp only nears its end, so the last bit is set outright and Glide can come to
            // rest.
            if (std::abs(speed) < SLOWEST) {
                speed = 0;
                place = end;
            }
            wheel = 0;
        } else if (inertia) {
            // Deceleration is the share of speed left after a second. The power makes it
            // independent of the step's length: at 0.25, half a second leaves 0.5.
            speed *= std::pow(deceleration, seconds);
            if (std::abs(speed) < SLOWEST)
                speed = 0;
            place += speed * seconds;
        } else {
            speed = 0;
        }
        // A notch of 40 moves 10, then 7.5, and so on. A rest below 0.5 is taken at once, or it
        // would never run out.
        const float turned = std::abs(wheel) < 0.5f ? wheel : wheel * WHEEL_PART;
        place += turned;
        wheel -= turned;
    }
    // Checked after speed and wheel have both been added, so neither can pass the end even for one
    // step.
    if (movement == ScrollMovement::Clamped)
        position += Overshoot(position - content->GetLayout().position);
    SetContentPosition(position);
}

void ScrollView::ShowBars() {
    const Rect area = ContentArea();
    const Vec2 view = View().LocalRect().Size(), position = NormalizedPosition();
    auto show = [](const Ref<Scrollbar>& bar, float place, float seen, float all) {
        if (!bar)
            return;
        bar->GetObject().SetActive(all > seen + 0.5f); // nothing to scroll: no bar
        // The second number is the share in view: 100 of 400 gives 0.25.
        bar->Show(place, all > 0 ? seen / all : 1);
    };
    show(horizontalBar, position.x, view.x, area.width);
    show(verticalBar, position.y, view.y, area.height);
}

} // namespace orbrush
