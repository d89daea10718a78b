#pragma once

#include "engine/base/vector.h"

#include <string>

namespace orbrush {

class Camera;
class Object;

/// The upright rectangle of the picture around an area of an object's own space.
Rect ToPixels(const Camera& camera, const Object& object, const Rect& area);
/// What two rectangles share; empty when that is nothing.
Rect Common(const Rect& a, const Rect& b);

/// What can be seen of an object, in pixels of the game's picture from its lower left corner: without what
/// masks and the picture's edges cut off. Empty when nothing is left, or when it is switched off.
Rect VisiblePart(const Object& object);
/// The middle of what can be seen of an object.
Vec2 MiddleOf(const Object& object);

/// Who answers a press on what a touch has met; null when nobody does.
Object* FindPressed(Object* met);

/// Whether a touch in the middle of an object would reach it.
struct PressCheck {
    bool reaches = false;
    std::string problem; // "is covered by Popup/Shade", "is switched off" ...
    explicit operator bool() const { return reaches; }
};
PressCheck CanPress(const Object& object);

} // namespace orbrush
