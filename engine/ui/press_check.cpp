/*
 * Tells whether a touch in the middle of an object would reach it, and if not, why. VisiblePart
 * turns the object's area into pixels and cuts it down by the picture and the masks above it.
 * CanPress sends the middle of the rest through Pointers::FindTarget, the same lookup that real
 * touches use, and compares what was met with the object. The first check that fails gives the
 * problem.
 */
#include "engine/ui/press_check.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "engine/draw/screen.h"
#include "engine/ui/selectable.h"
#include "engine/ui/touch_area.h"

#include <algorithm>

namespace orbrush {

Rect ToPixels(const Camera& camera, const Object& object, const Rect& area) {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    // All four corners are needed: on a turned object any of them may be the outermost.
    for (Vec2 corner : {area.Min(), area.Max(), Vec2{area.x, area.Max().y}, Vec2{area.Max().x, area.y}}) {
        const Vec2 at = camera.WorldToPixels(object.ToWorld(corner));
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect Common(const Rect& a, const Rect& b) {
    const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)};
    const Vec2 high{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
    // Rectangles that only touch at an edge share nothing. An empty result stays empty when it is
    // cut again.
    return low.x < high.x && low.y < high.y ? Rect{low.x, low.y, high.x - low.x, high.y - low.y} : Rect{};
}

namespace {

Rect OwnArea(const Camera& camera, const Object& object) {
    if (object.LocalRect().Size() != Vec2())
        return ToPixels(camera, object, object.LocalRect());
    if (Ref<TouchArea> area = object.Get<TouchArea>()) {
        const Vec2 middle = camera.WorldToPixels(area->Middle());
        // A square of two pixels gives the area a size other than zero, which CanPress needs, and
        // keeps its centre on the middle.
        return {middle.x - 1, middle.y - 1, 2, 2};
    }
    if (Ref<Graphic> graphic = object.GetBelow<Graphic>())
        return ToPixels(camera, graphic->GetObject(), graphic->Bounds());
    return {};
}

} // namespace

Rect VisiblePart(const Object& object) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera || !object.IsActiveInTree())
        return {};
    App().screen->Visible(); // fits canvases into their camera's view
    Rect seen = Common(OwnArea(*camera, object), {0, 0, App().ScreenSize().x, App().ScreenSize().y});
    // Starts at the object itself, so its own mask cuts it too. Masks that are switched off don't
    // cut.
    for (const Object* above = &object; above; above = above->GetParent())
        if (Ref<RectMask> mask = above->Get<RectMask>(); mask && mask->IsEnabled())
            seen = Common(seen, ToPixels(*camera, *above, mask->Area()));
    return seen;
}

Vec2 MiddleOf(const Object& object) {
    return VisiblePart(object).Center();
}

Object* FindPressed(Object* met) {
    Object* listener = FindListener(met, PointerEvent::Click);
    return listener ? listener : FindListener(met, PointerEvent::Down);
}

PressCheck CanPress(const Object& object) {
    if (!object.IsActiveInTree())
        return {false, "is not shown"};
    const Rect seen = VisiblePart(object);
    if (seen.Size() == Vec2())
        return {false, "is outside of what can be seen"};

    const Ref<Object> met = Pointers::FindTarget(seen.Center()).object;
    if (!met)
        return {false, "takes no touches"};
    // What was met may be a part of the object, or the object may be a part of what answers. A
    // label on a button passes the second way: the touch leads up to the button, and the label is
    // below it.
    const Object* listener = FindPressed(met.Get());
    // A label counts as the button that it stands on.
    if (!met->IsBelow(object) && !(listener && object.IsBelow(*listener)))
        return {false, "is covered by " + met->Path()};
    if (!listener)
        return {false, "answers no touches"};
    if (Ref<Selectable> control = listener->Get<Selectable>(); control && !control->IsInteractable())
        return {false, "is switched off"};
    return {true, ""};
}

} // namespace orbrush
