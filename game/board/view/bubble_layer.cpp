#include "game/board/view/bubble_layer.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "game/board/view/bubble_holder.h"

namespace orbrush {
namespace {

const ComponentName<BubbleLayer> BUBBLE_LAYER("BubbleLayer");

/// Around the present space's 0 0.
void DrawCentred(Painter& painter, const Picture& picture, float scale, const Color& color) {
    if (!picture)
        return;
    const Vec2 size = picture->Size() * (scale / ART_UNITS);
    painter.Draw(picture, {-size.x * picture->pivot.x, -size.y * picture->pivot.y, size.x, size.y},
                 {.color = color});
}

Matrix Turned(float degrees, float stretch) {
    const float sine = std::sin(degrees * DEGREES), cosine = std::cos(degrees * DEGREES);
    return {cosine, sine, -sine * stretch, cosine * stretch};
}

} // namespace

Rect BubbleLayer::Bounds() const {
    return {-20, -20, 40, 40}; // it is seldom that none of them can be seen
}

void BubbleLayer::Draw(Painter& painter) {
    const Matrix before = painter.ToPixels();
    Matrix space = before;
    const Vec2 pixel = space.Apply(anchor);
    space.tx += std::round(pixel.x) - pixel.x;
    space.ty += std::round(pixel.y) - pixel.y;

    const float now = float(App().clock.gameTime);
    for (const ShownBubble* bubble : bubbles) {
        const BubbleLook& look = *bubble->look;
        Matrix place;
        place.tx = bubble->position.x + bubble->shift.x;
        place.ty = bubble->position.y + bubble->shift.y;
        if (bubble->angle != 0 || bubble->stretch != 1)
            place = place * Turned(bubble->angle, bubble->stretch);
        painter.SetToPixels(space * place);

        const Picture* touched = bubble->Touched();
        DrawCentred(painter, touched ? *touched : look.FrameAt(now + bubble->lateness), bubble->scale,
                    bubble->color);
        if (look.item) {
            if (bubble->itemAngle != 0)
                painter.SetToPixels(space * place * Turned(bubble->itemAngle, 1));
            DrawCentred(painter, look.item, bubble->scale, bubble->color);
        }
        DrawCentred(painter, look.over, bubble->scale, bubble->color);
    }
    painter.SetToPixels(before);
}

} // namespace orbrush
