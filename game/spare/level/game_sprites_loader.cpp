#include "game/spare/level/game_sprites_loader.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<GameSpritesLoader> GAME_SPRITES_LOADER("GameSpritesLoader");

void GameSpritesLoader::Describe(Members& m) {
    Component::Describe(m);
    m.Add("NormalBubbleSprites", &GameSpritesLoader::NormalBubbleSprites);
    m.Add("TransparentBubbleSprites", &GameSpritesLoader::TransparentBubbleSprites);
    m.Add("coinGift", &GameSpritesLoader::coinGift);
    m.Add("diceRollTicket", &GameSpritesLoader::diceRollTicket);
}

} // namespace orbrush
