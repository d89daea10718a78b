#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"

namespace orbrush {

/// A character who is on the way to the player: dark, and filled with colour from the feet up, to a line
/// that laps like paint in a bucket.
class FillingFigure final : public Graphic {
public:
    Picture sprite;
    float fill = 0; // 0 to 1
    MaterialRef<Material> dark, foam;

    void OnStep() override;
    void Draw(Painter& painter) override;
    static void Describe(Members& members);

private:
    Rect PictureRect() const;
    float seconds = 0;
};

} // namespace orbrush
