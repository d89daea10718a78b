#pragma once

#include "engine/base/color.h"
#include "engine/draw/picture.h"
#include "engine/reflect/describe.h"
#include "game/core/asset_bundle_manager.h"

#include <vector>

namespace orbrush {

enum class LevelButtonTheme {
    Blue_Button,
    Red_Button,
    Pink_Button,
    Cyan_Button,
    Green_Button,
    Purple_Button,
    Yellow_Button
};
EnumNames NamesOf(LevelButtonTheme);

/// Pictures by what they are for. Which these are stands in resources/settings/sprites.json.
struct SpriteCatalogue {
    /// Pictures of gold pins, by the pin's rank.
    struct GoldPinRushSprites {
        std::vector<Picture> shields, mapIcon, mapStars, mapBGStars;
        static void Describe(Members& members);
    };
    /// Buttons of the map for its special levels.
    struct Effects {
        ObjectTemplate PowerMapButton, minionMapButton, miniBossMapButton, doubleBossMapButton,
            minionMapButtonDestroyed, miniBossMapButtonDestroyed, doubleBossMapButtonDestroyed;
        static void Describe(Members& members);
    };
    struct BoostButtonSprites {
        Picture locked, color, bomb, thunderBubble;
        static void Describe(Members& members);
    };
    struct BoostIconSprites {
        Picture color, bomb, threebubble, fireball, thunderBubble, freeze, freezeBordered, superbomb;
        static void Describe(Members& members);
    };
    struct GemSprites {
        Picture goldIcon, goldSmall, goldMedium, goldLarge, goldExtraLarge, goldExtraExtraLarge;
        static void Describe(Members& members);
    };
    struct PackSprites {
        Picture welcome, premium, christmas;
        static void Describe(Members& members);
    };
    struct BubbleHelpSprites {
        Picture thunderBall, blackStone, frostBubble, starBubble, skeletonBubble, stoneBubble, mushroom,
            smileyBubble, chainBubble, dualBubble, blackHoleBubble;
        static void Describe(Members& members);
    };
    struct CharacterIcons {
        Picture ply_Character_1;
        static void Describe(Members& members);
    };
    struct QuestBoostIconSprites {
        Picture color, bomb, plusballs, fireball, goldGems, locked, thunder;
        static void Describe(Members& members);
    };
    /// A level's button on the map.
    struct LevelButtonThemeSet {
        LevelButtonTheme theme = LevelButtonTheme::Blue_Button;
        ObjectTemplate buttonPrefab;
        Picture currentLevel, lockedLevel, unlockedLevel, unlockedLevelWithoutGoldPin;
        static void Describe(Members& members);
    };
    struct OtherSprites {
        Picture giftBox, adminGift, questStar, bonusLevelCoin, collectiableKeyGold, noInternet;
        static void Describe(Members& members);
    };
    struct PlayerAvtaar {
        Picture Sprite;
        ::orbrush::Color Color;
        int Id = 0;
        static void Describe(Members& members);
    };

    GoldPinRushSprites pinRushSprites;
    Effects effects;
    BoostButtonSprites boostButton;
    BoostIconSprites boostIcon;
    GemSprites inAppItems;
    PackSprites packSprites;
    BubbleHelpSprites bubbleSprites, specialbubbleSprites;
    CharacterIcons characterIcon;
    QuestBoostIconSprites questBoostIcon;
    std::vector<LevelButtonThemeSet> levelSprites;
    OtherSprites others;
    Picture emptyStar, fillStar, wagerIcon, candyEventSprite;
    std::vector<PlayerAvtaar> PlayerProfileAvtaars;

    static void Describe(Members& members);
};

} // namespace orbrush
