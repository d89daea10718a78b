#include "game/ui/loaders/sprite_catalogue.h"

namespace orbrush {

EnumNames NamesOf(LevelButtonTheme) {
    return {{"Blue_Button", 0},  {"Red_Button", 1},    {"Pink_Button", 2},  {"Cyan_Button", 3},
            {"Green_Button", 4}, {"Purple_Button", 5}, {"Yellow_Button", 6}};
}

void SpriteCatalogue::GoldPinRushSprites::Describe(Members& m) {
    m.Add("shields", &GoldPinRushSprites::shields);
    m.Add("mapIcon", &GoldPinRushSprites::mapIcon);
    m.Add("mapStars", &GoldPinRushSprites::mapStars);
    m.Add("mapBGStars", &GoldPinRushSprites::mapBGStars);
}

void SpriteCatalogue::Effects::Describe(Members& m) {
    m.Add("PowerMapButton", &Effects::PowerMapButton);
    m.Add("minionMapButton", &Effects::minionMapButton);
    m.Add("miniBossMapButton", &Effects::miniBossMapButton);
    m.Add("doubleBossMapButton", &Effects::doubleBossMapButton);
    m.Add("minionMapButtonDestroyed", &Effects::minionMapButtonDestroyed);
    m.Add("miniBossMapButtonDestroyed", &Effects::miniBossMapButtonDestroyed);
    m.Add("doubleBossMapButtonDestroyed", &Effects::doubleBossMapButtonDestroyed);
}

void SpriteCatalogue::BoostButtonSprites::Describe(Members& m) {
    m.Add("locked", &BoostButtonSprites::locked);
    m.Add("color", &BoostButtonSprites::color);
    m.Add("bomb", &BoostButtonSprites::bomb);
    m.Add("thunderBubble", &BoostButtonSprites::thunderBubble);
}

void SpriteCatalogue::BoostIconSprites::Describe(Members& m) {
    m.Add("color", &BoostIconSprites::color);
    m.Add("bomb", &BoostIconSprites::bomb);
    m.Add("threebubble", &BoostIconSprites::threebubble);
    m.Add("fireball", &BoostIconSprites::fireball);
    m.Add("thunderBubble", &BoostIconSprites::thunderBubble);
    m.Add("freeze", &BoostIconSprites::freeze);
    m.Add("freezeBordered", &BoostIconSprites::freezeBordered);
    m.Add("superbomb", &BoostIconSprites::superbomb);
}

void SpriteCatalogue::GemSprites::Describe(Members& m) {
    m.Add("goldIcon", &GemSprites::goldIcon);
    m.Add("goldSmall", &GemSprites::goldSmall);
    m.Add("goldMedium", &GemSprites::goldMedium);
    m.Add("goldLarge", &GemSprites::goldLarge);
    m.Add("goldExtraLarge", &GemSprites::goldExtraLarge);
    m.Add("goldExtraExtraLarge", &GemSprites::goldExtraExtraLarge);
}

void SpriteCatalogue::PackSprites::Describe(Members& m) {
    m.Add("welcome", &PackSprites::welcome);
    m.Add("premium", &PackSprites::premium);
    m.Add("christmas", &PackSprites::christmas);
}

void SpriteCatalogue::BubbleHelpSprites::Describe(Members& m) {
    m.Add("thunderBall", &BubbleHelpSprites::thunderBall);
    m.Add("blackStone", &BubbleHelpSprites::blackStone);
    m.Add("frostBubble", &BubbleHelpSprites::frostBubble);
    m.Add("starBubble", &BubbleHelpSprites::starBubble);
    m.Add("skeletonBubble", &BubbleHelpSprites::skeletonBubble);
    m.Add("stoneBubble", &BubbleHelpSprites::stoneBubble);
    m.Add("mushroom", &BubbleHelpSprites::mushroom);
    m.Add("smileyBubble", &BubbleHelpSprites::smileyBubble);
    m.Add("chainBubble", &BubbleHelpSprites::chainBubble);
    m.Add("dualBubble", &BubbleHelpSprites::dualBubble);
    m.Add("blackHoleBubble", &BubbleHelpSprites::blackHoleBubble);
}

void SpriteCatalogue::CharacterIcons::Describe(Members& m) {
    m.Add("ply_Character_1", &CharacterIcons::ply_Character_1);
}

void SpriteCatalogue::QuestBoostIconSprites::Describe(Members& m) {
    m.Add("color", &QuestBoostIconSprites::color);
    m.Add("bomb", &QuestBoostIconSprites::bomb);
    m.Add("plusballs", &QuestBoostIconSprites::plusballs);
    m.Add("fireball", &QuestBoostIconSprites::fireball);
    m.Add("goldGems", &QuestBoostIconSprites::goldGems);
    m.Add("locked", &QuestBoostIconSprites::locked);
    m.Add("thunder", &QuestBoostIconSprites::thunder);
}

void SpriteCatalogue::LevelButtonThemeSet::Describe(Members& m) {
    m.Add("theme", &LevelButtonThemeSet::theme);
    m.Add("buttonPrefab", &LevelButtonThemeSet::buttonPrefab);
    m.Add("currentLevel", &LevelButtonThemeSet::currentLevel);
    m.Add("lockedLevel", &LevelButtonThemeSet::lockedLevel);
    m.Add("unlockedLevel", &LevelButtonThemeSet::unlockedLevel);
    m.Add("unlockedLevelWithoutGoldPin", &LevelButtonThemeSet::unlockedLevelWithoutGoldPin);
}

void SpriteCatalogue::OtherSprites::Describe(Members& m) {
    m.Add("giftBox", &OtherSprites::giftBox);
    m.Add("adminGift", &OtherSprites::adminGift);
    m.Add("questStar", &OtherSprites::questStar);
    m.Add("bonusLevelCoin", &OtherSprites::bonusLevelCoin);
    m.Add("collectiableKeyGold", &OtherSprites::collectiableKeyGold);
    m.Add("noInternet", &OtherSprites::noInternet);
}

void SpriteCatalogue::PlayerAvtaar::Describe(Members& m) {
    m.Add("Sprite", &PlayerAvtaar::Sprite);
    m.Add("Color", &PlayerAvtaar::Color);
    m.Add("Id", &PlayerAvtaar::Id);
}

void SpriteCatalogue::Describe(Members& m) {
    m.Add("pinRushSprites", &SpriteCatalogue::pinRushSprites);
    m.Add("effects", &SpriteCatalogue::effects);
    m.Add("boostButton", &SpriteCatalogue::boostButton);
    m.Add("boostIcon", &SpriteCatalogue::boostIcon);
    m.Add("inAppItems", &SpriteCatalogue::inAppItems);
    m.Add("packSprites", &SpriteCatalogue::packSprites);
    m.Add("bubbleSprites", &SpriteCatalogue::bubbleSprites);
    m.Add("specialbubbleSprites", &SpriteCatalogue::specialbubbleSprites);
    m.Add("characterIcon", &SpriteCatalogue::characterIcon);
    m.Add("questBoostIcon", &SpriteCatalogue::questBoostIcon);
    m.Add("levelSprites", &SpriteCatalogue::levelSprites);
    m.Add("others", &SpriteCatalogue::others);
    m.Add("emptyStar", &SpriteCatalogue::emptyStar);
    m.Add("fillStar", &SpriteCatalogue::fillStar);
    m.Add("wagerIcon", &SpriteCatalogue::wagerIcon);
    m.Add("candyEventSprite", &SpriteCatalogue::candyEventSprite);
    m.Add("PlayerProfileAvtaars", &SpriteCatalogue::PlayerProfileAvtaars);
}

} // namespace orbrush
