#pragma once

#include "engine/base/color.h"
#include "engine/draw/picture.h"
#include "engine/object/ref.h"

namespace orbrush {

class Camera;
class Object;

/// More of ZibUILib.
struct SpareUILib {
    static float GAMEPLAY_ERRORY();
    static float BoardAdjustMentValue();

    static constexpr int MAX = 255;
    static Color newColor(int r, int g, int b) { return {float(r) / MAX, float(g) / MAX, float(b) / MAX, 1}; }
    static Picture SpriteFromTexture2d(const Picture& image) { return image; }
    /// A part of a picture, in its pixels from the lower left.
    static Picture SpriteFromTexture2d(const Picture& image, const Rect& rect);

    /// An object's rectangle by its left x and upper y; with invertY the y counts from the screen's other
    /// edge.
    static Rect GetWorldRect(const Object& object, bool invertY = false);
    static Rect GetScreenRect(const Object& object, bool invertY = false, Ref<Camera> camera = nullptr);
    /// The turn in degrees by which an object's left or right side faces a point, its upper side staying up.
    static float Get2DLookAt(const Object& object, Vec2 lookAt);
};

} // namespace orbrush
