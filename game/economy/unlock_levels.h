#pragma once

#include <limits>

namespace orbrush {

/// The levels from which features are open, where more than the feature itself asks. UnlockManager has them,
/// so that one reads `UnlockManager::MaxLevelUnlocked() >= UnlockManager::QUEST_UNLOCK_LEVEL`.
struct UnlockLevels {
    static constexpr int NEVER = std::numeric_limits<int>::max();

    static constexpr int SALE_BUTTON_UNLOCK_LEVEL = 5;
    static constexpr int REBOUND_TUTORIAL_LEVEL = 5;
    static constexpr int ShowAdMapPopup = 8; // offers on the map
    static constexpr int LOCAL_GIFT_UNLOCK_LEVEL = 9;
    static constexpr int CANDY_EVENT_UNLOCK_LEVEL = 9; // at Christmas
    static constexpr int IN_APP_PRODUCT_UNLOCK_LEVEL = 11;
    static constexpr int PIGGY_BANK_BUTTON_LEVEL = 11;
    static constexpr int DAILY_LOGIN_UNLOCK_LEVEL = 14;
    static constexpr int SPIN_WHEEL_UNLOCK_LEVEL = 15;
    static constexpr int QUEST_UNLOCK_LEVEL = 15;
    static constexpr int CrossPromoteLevelMap = 16;
    static constexpr int CLAN_UNLOCK_LEVEL = 20;
    static constexpr int ENDLESS_TREASURE_UNLOCK_LEVEL = 21; // opens above it
    static constexpr int CrossPromoteLevelGame = 21;
    static constexpr int WELCOME_PACK_LEVEL_SECOND = 22;
    static constexpr int GOLD_PIN_RUSH_UNLOCK_LEVEL = 24;
    static constexpr int RACE_UNLOCK_LEVEL = 31;
    static constexpr int DICE_ROLL_UNLOCK_LEVEL = 34;
    static constexpr int TREASURE_DASH_UNLOCK_LEVEL = 35;
    static constexpr int WAGER_UNLOCK_LEVEL = 40;
    static constexpr int LOVE_TALE_UNLOCK_LEVEL = 42;
    static constexpr int TOURNEY_UNLOCK_LEVEL = 42;
    static constexpr int BUILD_O_CLOCK_UNLOCK_LEVEL = 51;
    static constexpr int SEASON_PASS_UNLOCK_LEVEL = 61;
    static constexpr int COIN_BONANZA_UNLOCK_LEVEL = 70;
    static constexpr int STAR_DUEL_UNLOCK_LEVEL = 80;
    static constexpr int MAX_LEVEL_CAP_FREE_LEVELUP = 160; // up to which Level Up is shown with a free use
    static constexpr int CONTINUE_BOOSTER_PACK = 249;
    static constexpr int MIN_FB_CONNECT_POPUP_LEVEL = 399;

    // Ends of levels after which the player is asked to rate the game: here, at the store, at the other
    // store.
    static constexpr int RATE_LEVELS[] = {41, 150, 650, 1150};
    static constexpr int NATIVE_RATE_LEVELS[] = {20,  60,  100,  200,  300,  400,  500,  600,
                                                 750, 900, 1050, 1200, 1400, 1600, 1800, 2000};
    static constexpr int RATE_LEVELS_GAME_END_AMAZON_ONLY[] = {20,   60,   100,  200,  500,
                                                               1000, 1500, 2000, 3000, 4000};

    // The map: regions of 24 levels with a gate between them.
    static constexpr int LAST_LEVEL = 50000;
    static constexpr int WORLD_SIZE = 24;
    static constexpr int GATE_SIZE = 24;
    static constexpr int GATE_COUNT = 2084;
};

} // namespace orbrush
