#pragma once

#include "engine/draw/picture.h"

namespace orbrush {

/// What a clan has on its shield. Ids that nobody has drawn show the nearest one.
struct ClanAssetsHandler {
    static Picture GetClanIconSpriteID(int clanIconId);
    /// The colours behind a clan's shield in a list, to be stretched.
    static Picture RowOf(int clanIconId);
};

} // namespace orbrush
