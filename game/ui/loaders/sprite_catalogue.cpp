#include "game/ui/loaders/sprite_catalogue.h"

namespace orbrush {

EnumNames NamesOf(LevelButtonTheme) {
    return {{"Blue_Button", 0},  {"Red_Button", 1},    {"Pink_Button", 2},  {"Cyan_Button", 3},
            {"Green_Button", 4}, {"Purple_Button", 5}, {"Yellow_Button", 6}};
}

void SpriteCatalogue::GoldPinRushSprites::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, GoldPinRushSprites, shields, mapIcon, mapStars, mapBGStars);
}

void SpriteCatalogue::Effects::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, Effects, PowerMapButton, minionMapButton, miniBossMapButton, doubleBossMapButton,
                    minionMapButtonDestroyed, miniBossMapButtonDestroyed, doubleBossMapButtonDestroyed);
}

void SpriteCatalogue::BoostButtonSprites::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, BoostButtonSprites, locked, color, bomb, thunderBubble);
}

void SpriteCatalogue::BoostIconSprites::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, BoostIconSprites, color, bomb, threebubble, fireball, thunderBubble, freeze,
                    freezeBordered, superbomb);
}

void SpriteCatalogue::GemSprites::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, GemSprites, goldIcon, goldSmall, goldMedium, goldLarge, goldExtraLarge,
                    goldExtraExtraLarge);
}

void SpriteCatalogue::PackSprites::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, PackSprites, welcome, premium, christmas);
}

void SpriteCatalogue::BubbleHelpSprites::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, BubbleHelpSprites, thunderBall, blackStone, frostBubble, starBubble, skeletonBubble,
                    stoneBubble, mushroom, smileyBubble, chainBubble, dualBubble, blackHoleBubble);
}

void SpriteCatalogue::CharacterIcons::Describe(Members& m) {
    m.Add("ply_Character_1", &CharacterIcons::ply_Character_1);
}

void SpriteCatalogue::QuestBoostIconSprites::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, QuestBoostIconSprites, color, bomb, plusballs, fireball, goldGems, locked, thunder);
}

void SpriteCatalogue::LevelButtonThemeSet::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, LevelButtonThemeSet, theme, buttonPrefab, currentLevel, lockedLevel, unlockedLevel,
                    unlockedLevelWithoutGoldPin);
}

void SpriteCatalogue::OtherSprites::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, OtherSprites, giftBox, adminGift, questStar, bonusLevelCoin, collectiableKeyGold,
                    noInternet);
}

void SpriteCatalogue::PlayerAvtaar::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, PlayerAvtaar, Sprite, Color, Id);
}

void SpriteCatalogue::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, SpriteCatalogue, pinRushSprites, effects, boostButton, boostIcon, inAppItems,
                    packSprites, bubbleSprites, specialbubbleSprites, characterIcon, questBoostIcon,
                    levelSprites, others, emptyStar, fillStar, wagerIcon, candyEventSprite,
                    PlayerProfileAvtaars);
}

} // namespace orbrush
