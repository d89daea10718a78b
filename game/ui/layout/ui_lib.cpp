#include "game/ui/layout/ui_lib.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/image.h"
#include "game/core/log.h"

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

/// From a rectangle's corners: lower left, upper left, upper right, lower right.
Rect RectOf(const Vec2 (&corners)[4], bool invertY) {
    float width = corners[3].x - corners[0].x, height = corners[1].y - corners[0].y;
    if (width < 0 || height < 0) {
        ZibLog::Error("A rectangle's size is negative: " + std::to_string(width) + ", " +
                      std::to_string(height));
        width = std::abs(width);
        height = std::abs(height);
    }
    const float top = corners[1].y;
    return {corners[0].x, invertY ? App().ScreenSize().y - top : top, width, height};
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

float ZibUILib::GAMEPLAY_ERRORY() {
    const float ratio = Ratio();
    if (ratio < 1.8f || ratio > 3)
        return 0.355f;
    return ratio <= 1.9f ? 0.044375f : ratio <= 2 ? 0.1109375f : 0.1775f;
}

float ZibUILib::BoardAdjustMentValue() {
    constexpr struct {
        float least, value;
    } STEPS[] = {{2.3f, 0.085f},     {2.2f, 0.05939f}, {2.16f, 0.07f}, {2.1f, 0.052948f},
                 {2.05f, 0.042948f}, {2.0f, 0.14f},    {1.92f, 0.11f}, {1.33f, -0.3f}};
    for (auto& step : STEPS)
        if (Ratio() >= step.least)
            return step.value;
    return 0;
}

Color ZibUILib::newColor(int r, int g, int b) {
    return {float(r) / MAX, float(g) / MAX, float(b) / MAX, 1};
}

Picture ZibUILib::SpriteFromTexture2d(const Picture& image, const Rect& rect) {
    ZibLog::Info("image.size=" + std::to_string(image->fullWidth) + " , " +
                 std::to_string(image->fullHeight));
    ZibLog::Info("Rect.size=" + std::to_string(int(rect.width)) + " , " + std::to_string(int(rect.height)));
    const int top = image->fullHeight - int(rect.y + rect.height);
    return CutPicture(image, int(rect.x), top, int(rect.width), int(rect.height));
}

const Picture& ZibUILib::GetImageSprite(const Image& image) {
    return image.ShownSprite();
}

Rect ZibUILib::GetWorldRect(const Object& object, bool invertY) {
    Vec2 corners[4];
    object.WorldCorners(corners);
    return RectOf(corners, invertY);
}

Rect ZibUILib::GetScreenRect(const Object& object, bool invertY, Ref<Camera> camera) {
    const Ref<Camera> eye = camera ? camera : Camera::Main();
    Vec2 corners[4];
    object.WorldCorners(corners);
    for (Vec2& corner : corners)
        corner = eye->WorldToPixels(corner);
    return RectOf(corners, invertY);
}

float ZibUILib::Get2DLookAt(const Object& object, Vec2 lookAt) {
    const Vec2 way = lookAt - object.Position().XY(), up = object.Up();
    const bool isLeft = up.x * way.y - up.y * way.x > 0;
    return (isLeft ? std::atan2(-way.y, -way.x) : std::atan2(way.y, way.x)) / DEGREES;
}

} // namespace orbrush
