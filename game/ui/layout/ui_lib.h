#pragma once

#include "engine/base/color.h"
#include "engine/draw/picture.h"
#include "engine/object/ref.h"

namespace orbrush {

class Image;

/// What depends on the screen's shape, from a broad tablet to a tall phone.
class ZibUILib {
public:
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
    static bool IsIphoneX() { return false; }

    static const Picture& GetImageSprite(const Image& image);
};

} // namespace orbrush
