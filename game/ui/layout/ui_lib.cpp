#include "game/ui/layout/ui_lib.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"

#include <optional>

namespace orbrush {
namespace {

struct ScreenShape {
    std::optional<float> myLerp;
    float ratio = 0; // for which it was found
    ZibUILib::ARRange range = ZibUILib::LOWER_IPAD;
};

float Ratio() {
    return App().AspectRatio();
}

/// The margin at the lower edge.
float UIOffset() {
    const float ratio = Ratio();
    if (ratio < 1.8f || ratio > 3)
        return 0;
    return ratio <= 1.9f ? 10.0f : ratio <= 2 ? 25.0f : 40.0f;
}

} // namespace

ZibUILib::ARRange ZibUILib::ScreenAspectRatio() {
    GetMyLerpResolution();
    return App().Service<ScreenShape>().range;
}

float ZibUILib::GetMyLerpResolution(bool forceRefresh) {
    ScreenShape& shape = App().Service<ScreenShape>();
    float ratio = Ratio();
    if (shape.myLerp && shape.ratio == ratio && !forceRefresh)
        return *shape.myLerp;
    shape.ratio = ratio;
    shape.range = IPAD_IPHONE;
    if (ratio < IPAD_RES - EPSILION) {
        shape.range = LOWER_IPAD;
        ratio = IPAD_RES;
    } else if (ratio > IPHONE_RES + EPSILION) {
        shape.range = MORE_IPHONE;
        ratio = IPHONE_RES;
    }
    shape.myLerp = (ratio - IPAD_RES) / (IPHONE_RES - IPAD_RES);
    return *shape.myLerp;
}

float ZibUILib::LerpResolution(float ipadVal, float iphoneVal) {
    return Lerp(ipadVal, iphoneVal, Clamp(GetMyLerpResolution(), 0, 1));
}

Vec2 ZibUILib::MinUIOffset() {
    return {0, UIOffset()};
}
Vec2 ZibUILib::MaxUIOffset() {
    return {0, -UIOffset()};
}

const Picture& ZibUILib::GetImageSprite(const Image& image) {
    return image.ShownSprite();
}

} // namespace orbrush
