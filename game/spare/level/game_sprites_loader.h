#pragma once

#include "engine/draw/picture.h"
#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

/// Pictures and presents that a level's scene has at hand. BubbleHolder and the templates of the win screen's
/// meters have taken its place.
class GameSpritesLoader final : public ZibSingletonScene<GameSpritesLoader> {
public:
    std::vector<Picture> NormalBubbleSprites, TransparentBubbleSprites; // by colour - 1
    Ref<Object> coinGift, diceRollTicket;

    static void Describe(Members& members);
};

} // namespace orbrush
