#pragma once

#include "engine/base/color.h"
#include "engine/draw/picture.h"
#include "engine/object/ref.h"

namespace orbrush {

class Camera;
class Image;
class Object;

/// What depends on the screen's shape, from a broad tablet to a tall phone, and a few small measures.
class ZibUILib {
public:
    static constexpr int MAX = 255;
    static constexpr float IPAD_RES = 1.333333f; // height / width
    static constexpr float IPHONE_RES = 1.777778f;
    static constexpr float EPSILION = 0.01f;
    static constexpr float MAP_OFFSET = 0.8f;

    enum ARRange { LOWER_IPAD, IPAD_IPHONE, MORE_IPHONE };
    static ARRange ScreenAspectRatio();

    /// 0 on a tablet of 4:3, 1 on a phone of 16:9 or taller. Worked out once.
    static float GetMyLerpResolution(bool forceRefresh = false);
    static float LerpResolution(float ipadVal, float iphoneVal);

    /// How far the controls of tall phones stay away from the lower and the upper edge.
    static Vec2 MinUIOffset();
    static Vec2 MaxUIOffset();
    static float GAMEPLAY_ERRORY();
    static float BoardAdjustMentValue();
    static bool IsIphoneX() { return false; }

    static Color newColor(int r, int g, int b);
    static Picture SpriteFromTexture2d(const Picture& image) { return image; }
    /// A part of a picture, in its pixels from the lower left.
    static Picture SpriteFromTexture2d(const Picture& image, const Rect& rect);
    static const Picture& GetImageSprite(const Image& image);

    /// An object's rectangle by its left x and upper y; with invertY the y counts from the screen's other
    /// edge.
    static Rect GetWorldRect(const Object& object, bool invertY = false);
    static Rect GetScreenRect(const Object& object, bool invertY = false, Ref<Camera> camera = nullptr);
    /// The turn in degrees by which an object's left or right side faces a point, its upper side staying up.
    static float Get2DLookAt(const Object& object, Vec2 lookAt);
};

} // namespace orbrush
