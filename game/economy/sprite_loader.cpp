#include "game/economy/sprite_loader.h"

#include "engine/draw/pictures.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/kinds/bubble_type.h"
#include "game/core/kinds/gift_type.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/unlock_manager.h"
#include "game/ui/loaders/spine_loader.h"
#include "game/ui/loaders/view_manager.h"

namespace orbrush {
namespace {

const ComponentName<SpriteLoader> SPRITE_LOADER("SpriteLoader");

} // namespace

void SpriteLoader::Init() {
    if (auto catalogue = ZibJsonConvert::ReadResource<SpriteCatalogue>("settings/sprites.json"))
        static_cast<SpriteCatalogue&>(*this) = *std::move(catalogue);
}

const SpriteCatalogue::LevelButtonThemeSet& SpriteLoader::GetLevel(int level) const {
    int region = UnlockManager::Instance()->GetMyRegion(level);
    if (region < 0) {
        ZibLog::Error("Invalid Index: " + std::to_string(region) + " for level : " + std::to_string(level));
        region = 0;
    }
    if (ViewManager::HasInstance() && !ViewManager::Instance()->gameViewsLoop.empty()) {
        const std::vector<GameViewLoop>& views = ViewManager::Instance()->gameViewsLoop;
        const LevelButtonTheme wanted = views[size_t(region) % views.size()].levelButton;
        for (const LevelButtonThemeSet& set : levelSprites)
            if (set.theme == wanted)
                return set;
    }
    static const LevelButtonThemeSet NONE; // of a file that could not be read
    return levelSprites.empty() ? NONE : levelSprites[size_t(region) % levelSprites.size()];
}

Picture SpriteLoader::GetBubbleSprite(BubbleType bubbleType) const {
    switch (bubbleType) {
    case BubbleType::THUNDERBALL:
        return specialbubbleSprites.thunderBall;
    case BubbleType::BLACK_STONE:
        return bubbleSprites.blackStone;
    case BubbleType::FROST_BUBBLE:
        return bubbleSprites.frostBubble;
    case BubbleType::STAR_BUBBLE:
        return bubbleSprites.starBubble;
    case BubbleType::SKELETON_BUBBLE:
        return bubbleSprites.skeletonBubble;
    case BubbleType::STONE_BUBBLE:
        return bubbleSprites.stoneBubble;
    case BubbleType::MUSHROOM:
        return bubbleSprites.mushroom;
    case BubbleType::SMILEY_BUBBLE:
        return bubbleSprites.smileyBubble;
    case BubbleType::CHAIN_BUBBLE:
        return bubbleSprites.chainBubble;
    case BubbleType::DUAL_BUBBLE:
        return bubbleSprites.dualBubble;
    case BubbleType::BLACK_HOLE:
        return bubbleSprites.blackHoleBubble;
    }
    ZibLog::Error("Unknown bubble type: " + NameOf(bubbleType));
    return {};
}

Picture SpriteLoader::GetBoostIconSprite(BoostType boostType) const {
    switch (boostType) {
    case BoostType::ThreeBubbles:
        return boostIcon.threebubble;
    case BoostType::ThunderBubble:
        return boostIcon.thunderBubble;
    case BoostType::Bomb:
    case BoostType::Bomb_Board:
        return boostIcon.bomb;
    case BoostType::Magic:
        return boostIcon.color;
    case BoostType::Fireball:
        return boostIcon.fireball;
    case BoostType::Freeze:
        return boostIcon.freeze;
    case BoostType::SuperBomb:
        return boostIcon.superbomb;
    default:
        return {};
    }
}

Picture SpriteLoader::GetCharacterIcon(CharacterTheme theme) const {
    const std::string icon = "icons/" + SpineLoader::Instance()->FigureOf(theme);
    return App().pictures->Has(icon) ? App().pictures->Find(icon) : characterIcon.ply_Character_1;
}

} // namespace orbrush
