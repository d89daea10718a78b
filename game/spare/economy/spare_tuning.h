#pragma once

#include "engine/base/vector.h"
#include "game/core/random.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/services/config/fire_config.h"
#include "game/services/seasonal_pack_manager.h"

#include <vector>

namespace orbrush {

/// By which nothing is balanced any more. What is in use stands in AppConfig.
struct SpareTuning {
    // --- Playing a level
    static constexpr int MAX_VIDEO_CONTINUE_BONUS_WORLD = 1, MAX_CONTINUE = 1;
    static constexpr bool CONTINUE_BOOSTER_PACK = true;
    static constexpr float MAX_ADD_PERCENT_RIGGED = 0.35f, MAX_SUB_PERCENT_RIGGED = -0.2f;
    static constexpr int SkipLevelFrom = 16, SkipLevelCount = 4;
    /// A board that helps: bubbles of its grid that come as they are needed.
    struct RiggedLevel {
        int RequiredBalls;
        std::vector<std::vector<Vec2>> CheatingBubblesPhases;
    };
    static std::vector<RiggedLevel> RiggedLevelData() {
        return {{36,
                 {{{6, -16}, {3, -16}},
                  {{7, -14}, {2, -14}},
                  {{6, -11}, {4, -11}},
                  {{6, -9}, {4, -9}},
                  {{5, -6}, {4, -6}},
                  {{5, -4}, {4, -4}}}}};
    }

    // --- Gifts, prices and lives
    static constexpr int GoldGiftQuest[] = {15, 20, 20, 30}, FirstGoldGiftQuest[] = {35, 40, 50},
                         GoldGiftSilver[] = {5, 7, 8, 8, 10}, GiftSilverKeys[] = {4, 5, 6, 7};
    static int SilverGiftCoin() { return ZibRandom::pickRandom(GoldGiftSilver); }
    static constexpr int InfiniteLifeGiftLocal[] = {30, 45, 45, 90},
                         InifiniteLifeWillChurn[] = {60, 90, 90, 120}; // minutes
    static constexpr int BASE_GOLD_VALUE = 50, THREE_BOMBER = 30;
    static constexpr int INITIAL_LIFE_CAP = 4, FULL_LIFE_COST = 30;
    static constexpr float LIFE_TIMER_SEC = 960;
    static constexpr int WAGER_WON_COOLDOWN_TIMER_HOURS = 2;

    // --- Looks and advertisements
    static constexpr int AVTAAR_COUNT = 5;
    static constexpr bool HIDE_HEADER = true;
    static constexpr const char* AD_PLATFORM = "Admob";

    // --- For testers
    static bool& TEST_DAY_DIFFERENCE() { return EnhancedDebugTool::Now().TEST_DAY_DIFFERENCE; }
    static std::optional<ThemeCode>& CurrentThemeForTest() { return SeasonalPackManager::ThemeForTest(); }

    // --- The bonus world
    static constexpr int BONUS_WORLD_CONFIG_DATA_FROM = 1000002, BONUS_WORLD_CONFIG_DATA_TO = 1000016,
                         BONUS_WORLD_LIFE_TIMER_SEC = 21600, BONUS_WORLD_FREEZE_TIME_SEC = 10,
                         BONUS_WORLD_MIN_DURATION_MINUTE = 1, BONUS_WORLD_MAX_DURATION_MINUTE = 3,
                         BONUS_WORLD_BOOSTER_DEFAULT_PRICE = 20, BASE_BONUS_WORLD_CONTINUE_COST = 10,
                         MAX_BONUS_WORLD_CONTINUE_COST = 100, BONUS_WORLD_SILVER_KEY_PROBABILITY = 75,
                         BONUS_WORLD_GOLD_KEY_PROBABILITY = 25, BONUS_WORLD_SILVER_SPAWN_DURATION_MIN = 20,
                         BONUS_WORLD_SILVER_SPAWN_DURATION_MAX = 50,
                         BONUS_WORLD_GOLD_SPAWN_DURATION_MIN = 150, BONUS_WORLD_GOLD_SPAWN_DURATION_MAX = 180;
    static constexpr int BonusWorldLifeCost[] = {10, 15, 25, 38, 50},
                         ContinueCostBonusWorld[] = {10, 15, 25, 38, 50};
    static int BONUS_WORLD_KEY_TO_OPEN_SILVER() {
        return ZibFireConfig::INFINITE_BONUS_WORLD_TICKET ? 30 : 20;
    }
    static int BONUS_WORLD_KEY_TO_OPEN_GOLD() { return ZibFireConfig::INFINITE_BONUS_WORLD_TICKET ? 6 : 4; }
};

} // namespace orbrush
