#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"

#include <vector>

namespace orbrush {

/// A bolt along a row or a column: pieces that join in any order and are swapped all the time. It shoots out
/// from where it struck and hides itself when it is over.
class Lightning final : public Graphic {
public:
    std::vector<Picture> pieces;
    bool upwards = false;
    float life = 0.5f;

    /// From the object's place that far to the left (or down) and to the right (or up), in world units.
    void Strike(float before, float behind);

    Lightning() { isHitTarget = false; }
    void OnStep() override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    static void Describe(Members& members);

private:
    float before = 0, behind = 0;
    float age = 0;
};

} // namespace orbrush
