/*
 * Offers the pictures and presents of a level by name, so that they can be filled in from outside;
 * it does nothing else.
 */
#include "game/spare/level/game_sprites_loader.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<GameSpritesLoader> GAME_SPRITES_LOADER("GameSpritesLoader");

void GameSpritesLoader::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, GameSpritesLoader, NormalBubbleSprites, TransparentBubbleSprites, coinGift,
                    diceRollTicket);
}

} // namespace orbrush
