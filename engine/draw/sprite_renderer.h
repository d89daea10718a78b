#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"

namespace orbrush {

/// How many units of a picture make one of the world.
constexpr float ART_UNITS = 100;

/// A picture in the world, in its own size and around its own pivot.
class SpriteRenderer final : public Graphic {
public:
    SpriteRenderer() { isHitTarget = false; }

    Picture sprite;
    bool flipX = false, flipY = false;

    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    static void Describe(Members& members);
};

} // namespace orbrush
