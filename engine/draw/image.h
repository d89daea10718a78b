#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"
#include "engine/reflect/type.h"

namespace orbrush {

/// From which side, or around the middle from the top, a picture is filled.
enum class FillFrom { None, Left, Right, Bottom, Top, Clockwise, Counterclockwise };
std::vector<IntegerType::Name> NamesOf(FillFrom);

/// A picture in a rectangle. One with borders keeps them unstretched.
class Image final : public Graphic {
public:
    Picture sprite;
    Picture overrideSprite; // shown in its place while there is one: a pressed button's face
    bool keepBorders = true;
    bool preserveAspect = false;
    FillFrom fillFrom = FillFrom::None;
    float fillAmount = 1;

    const Picture& ShownSprite() const { return overrideSprite ? overrideSprite : sprite; }

    void Draw(Painter& painter) override;
    static void Describe(Members& members);

private:
    Rect PictureRect() const;
};

} // namespace orbrush
