#pragma once

#include "tools/levels/ideas/draw.h"

#include "game/board/bubble.h"

namespace orbrush::levels {

/// In later levels one layer of a drawing is chained or frozen: pale, and so easy to tell from the others.
class HardLayer {
public:
    explicit HardLayer(Drawing& d)
        : content(d.brief.level > 240 && d.brief.level / 3 % 2 ? BubbleSpecialIds::FROSTY_BUBBLE
                                                               : BubbleSpecialIds::ChainBubble) {
        if (d.brief.stage >= Stage::OBSTRUCTED)
            hard = d.Pick(1, 3);
    }
    int Paint(int layer, int color) const { return layer == hard ? ColoredId(color, content) : color; }

private:
    int content, hard = -1;
};

} // namespace orbrush::levels
