#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

/// What an idea gets on top of itself once players know it well: an obstacle on the way, a tool that it
/// uncovers, or a tool that lures and bites. They are made of pieces that the players have practised.
Sketch WithTwist(const Brief& brief, Sketch sketch);

/// The same for a whole idea.
template <Sketch (*DRAW)(const Brief&)> Sketch DrawWithTwist(const Brief& brief) {
    return WithTwist(brief, DRAW(brief));
}

} // namespace orbrush::levels
