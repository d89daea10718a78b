/*
 * Places a picture around its pivot in world units and mirrors it on request.
 */
#include "engine/draw/sprite_renderer.h"

#include "engine/draw/painter.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<SpriteRenderer> SPRITE_RENDERER("SpriteRenderer");
} // namespace

void SpriteRenderer::Describe(Members& members) {
    Graphic::Describe(members);
    members.Add("sprite", &SpriteRenderer::sprite);
    members.Add("flipX", &SpriteRenderer::flipX);
    members.Add("flipY", &SpriteRenderer::flipY);
}

Rect SpriteRenderer::Bounds() const {
    if (!sprite)
        return {};
    const Vec2 size = sprite->Size() / ART_UNITS;
    // The pivot is mirrored too, so a flip happens around it: a picture 2 wide with its pivot at
    // 0.25 covers -0.5 to 1.5, and flipped -1.5 to 0.5.
    const Vec2 pivot{flipX ? 1 - sprite->pivot.x : sprite->pivot.x,
                     flipY ? 1 - sprite->pivot.y : sprite->pivot.y};
    return {-size.x * pivot.x, -size.y * pivot.y, size.x, size.y};
}

void SpriteRenderer::Draw(Painter& painter) {
    Rect where = Bounds();
    // Bounds keeps positive sizes; only here does a flip become a negative one, measured from the
    // opposite edge.
    if (flipX)
        where = {where.x + where.width, where.y, -where.width, where.height};
    if (flipY)
        where = {where.x, where.y + where.height, where.width, -where.height};
    painter.Draw(sprite, where, {.color = color, .material = material.Get(), .snap = !smooth});
}

} // namespace orbrush
