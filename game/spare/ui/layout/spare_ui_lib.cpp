/*
 * Helpers for interface geometry that keep no state of their own: tuning values picked by the
 * screen's height over width, parts cut out of a picture, rectangles of objects, and the angle
 * towards a point. Both rectangle methods gather an object's four corners and hand them to RectOf,
 * GetScreenRect after turning them into pixels through a camera.
 */
#include "game/spare/ui/layout/spare_ui_lib.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/page.h"
#include "engine/object/object.h"
#include "game/core/log.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

float Ratio() {
    return App().AspectRatio();
}

/// From a rectangle's corners: lower left, upper left, upper right, lower right.
Rect RectOf(const Vec2 (&corners)[4], bool invertY) {
    // The width is measured along the lower edge and the height along the left one, in x and y
    // alone, so a mirrored object can give negative sizes. These are logged and made positive,
    // while the corner that gives x and y stays the same.
    float width = corners[3].x - corners[0].x, height = corners[1].y - corners[0].y;
    if (width < 0 || height < 0) {
        ZibLog::Error("A rectangle's size is negative: " + std::to_string(width) + ", " +
                      std::to_string(height));
        width = std::abs(width);
        height = std::abs(height);
    }
    const float top = corners[1].y;
    // On a screen 2000 high, an upper edge at 1500 becomes 500 with invertY.
    return {corners[0].x, invertY ? App().ScreenSize().y - top : top, width, height};
}

} // namespace

float SpareUILib::GAMEPLAY_ERRORY() {
    const float ratio = Ratio();
    // Ratios outside 1.8 to 3 share one value, so a 16:9 screen (1.78) gets 0.355. Within the
    // range the value goes up in steps: 0.044375 at 1.85, 0.1775 at 2.17.
    if (ratio < 1.8f || ratio > 3)
        return 0.355f;
    return ratio <= 1.9f ? 0.044375f : ratio <= 2 ? 0.1109375f : 0.1775f;
}

float SpareUILib::BoardAdjustMentValue() {
    // The first step that the ratio reaches wins, so the list must stay in falling order of
    // `least`. A ratio of 2.17 gives 0.07 and 1.78 gives -0.3; below 1.33 the result is 0.
    constexpr struct {
        float least, value;
    } STEPS[] = {{2.3f, 0.085f},     {2.2f, 0.05939f}, {2.16f, 0.07f}, {2.1f, 0.052948f},
                 {2.05f, 0.042948f}, {2.0f, 0.14f},    {1.92f, 0.11f}, {1.33f, -0.3f}};
    for (auto& step : STEPS)
        if (Ratio() >= step.least)
            return step.value;
    return 0;
}

Picture SpareUILib::SpriteFromTexture2d(const Picture& image, const Rect& rect) {
    ZibLog::Info("image.size=" + std::to_string(image->fullWidth) + " , " +
                 std::to_string(image->fullHeight));
    ZibLog::Info("Rect.size=" + std::to_string(int(rect.width)) + " , " + std::to_string(int(rect.height)));
    // The rectangle counts y from the bottom, the sprite's areas from the top. In a picture 100
    // high, a part at y 10 with height 30 starts at row 100 - 40 = 60.
    const int x = int(rect.x), y = image->fullHeight - int(rect.y + rect.height);
    const int width = int(rect.width), height = int(rect.height);
    auto part = std::make_shared<Sprite>(*image);
    const Sprite& whole = *image;
    const PixelArea wanted{x, y, x + width, y + height};
    // A sprite may store pixels for just a part of its full size, placed at its offset. The wanted
    // area is cut down to that part, as nothing is stored outside it.
    const PixelArea filled =
        PixelArea{whole.offsetX, whole.offsetY, whole.offsetX + whole.width, whole.offsetY + whole.height}
            .Within(wanted);
    // With a stored offset of 10, a cut from x 30 moves the source by 20 and leaves an offset of
    // 0; a cut from x 5 moves it by 0 and leaves an offset of 5.
    part->x += filled.left - whole.offsetX;
    part->y += filled.top - whole.offsetY;
    // A cut that misses the stored pixels altogether would have a negative size here, so it
    // becomes an empty one.
    part->width = std::max(0, filled.Width());
    part->height = std::max(0, filled.Height());
    part->offsetX = filled.left - x;
    part->offsetY = filled.top - y;
    part->fullWidth = width;
    part->fullHeight = height;
    part->left = part->top = part->right = part->bottom = 0;
    // A cut that reaches past the stored pixels has empty margins and cannot count as opaque, even
    // if the whole does.
    part->opaque = whole.opaque && filled == wanted;
    return Picture(std::move(part));
}

Rect SpareUILib::GetWorldRect(const Object& object, bool invertY) {
    Vec2 corners[4];
    object.WorldCorners(corners);
    return RectOf(corners, invertY);
}

Rect SpareUILib::GetScreenRect(const Object& object, bool invertY, Ref<Camera> camera) {
    const Ref<Camera> eye = camera ? camera : Camera::Main();
    Vec2 corners[4];
    object.WorldCorners(corners);
    for (Vec2& corner : corners)
        corner = eye->WorldToPixels(corner);
    return RectOf(corners, invertY);
}

float SpareUILib::Get2DLookAt(const Object& object, Vec2 lookAt) {
    // The sign of the cross product tells on which side of the object's present upward direction
    // the point lies. On the left the direction is negated, so that the left side is the one to
    // face it: with up at (0, 1), a point towards (1, 1) gives 45 and one towards (-1, 1) gives
    // -45.
    const Vec2 way = lookAt - object.Position().XY(), up = object.Up();
    const bool isLeft = up.x * way.y - up.y * way.x > 0;
    return (isLeft ? std::atan2(-way.y, -way.x) : std::atan2(way.y, way.x)) / DEGREES;
}

} // namespace orbrush
