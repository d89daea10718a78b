#pragma once

#include "engine/draw/graphic.h"
#include "game/board/view/shown_bubble.h"

#include <vector>

namespace orbrush {

/// Draws many bubbles in one go: an object for each would cost more than all the rules.
class BubbleLayer final : public Graphic {
public:
    std::vector<const ShownBubble*> bubbles; // filled anew by the view in each step
    /// A point of the board that is put on whole pixels, so that bubbles keep their distances while it
    /// scrolls.
    Vec2 anchor;

    BubbleLayer() { isHitTarget = false; }
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    static void Describe(Members& members) { Graphic::Describe(members); }
};

} // namespace orbrush
