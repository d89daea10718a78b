#pragma once

#include "engine/base/vector.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/tuned_value.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/progress/skill_profiler.h"
#include "game/reminders/local_notifications.h"
#include "game/services/seasonal_pack_manager.h"

#include <map>
#include <optional>

namespace orbrush {

/// The prizes of the video roulette, by the wheel's sectors.
enum class Roulette {
    GEM_PART_ONE,
    GEM_PART_TWO,
    GEM_PART_THREE,
    GEM_PART_FOUR,
    GEM_PART_FIVE,
    GEM_PART_SIX,
    GEM_PART_SEVEN,
    GEM_PART_EIGHT,
};
EnumNames NamesOf(Roulette);

/// By which the whole game is balanced: prices, gifts, waits. The values stand in
/// resources/settings/AppConfig.json; where there are several, one is picked by chance unless told otherwise.
class AppConfig {
    template <class T> using Value = TunedValue<T>;
    using Int = TunedValue<int>;
    using Float = TunedValue<float>;
    using Ints = TunedValue<std::vector<int>>;

public:
    struct BoosterPack {
        BoostType boost{};
        int count = 0;
        static void Describe(Members& members);
    };

    // --- Playing a level
    static inline const Int CONTINUE_BALLS{"CONTINUE_BALLS"}; // for gems
    static inline const Ints CONTINUE_REWARDED_VIDEO_BALLS{"CONTINUE_REWARDED_VIDEO_BALLS"};
    static inline const Ints ContinueCost{"ContinueCost"}; // of the first continue, the second ...
    static inline const Int MAX_CONTINUE_COST{"MAX_CONTINUE_COST"};
    static inline const Int MAX_VIDEO_CONTINUE_NORMAL{"MAX_VIDEO_CONTINUE_NORMAL"}; // in one level
    /// What comes with the first continue, the second ...
    static inline const Value<std::vector<std::vector<BoosterPack>>> ContinueBoosterPacks{
        "ContinueBoosterPacks"};
    static inline const Float MAX_ADD_PERCENT{"MAX_ADD_PERCENT"}; // parts of a level's shots
    static inline const Float MAX_SUB_PERCENT{"MAX_SUB_PERCENT"};
    static inline const Ints FastLevels{"FastLevels", true};

    // --- Prices, and for whom there are videos: by what the player has spent
    static inline const Ints SPIN_WHEEL_COST{"SPIN_WHEEL_COST"}; // of the first spin, the second ...
    static inline const Int REW_VIDEO_MAX_PURCHASE_AMOUNT{"REW_VIDEO_MAX_PURCHASE_AMOUNT"};
    static inline const Int CONTINUE_REW_VIDEO_MAX_PURCHASE_AMOUNT{"CONTINUE_REW_VIDEO_MAX_PURCHASE_AMOUNT"};
    static inline const Int BOOSTER_REW_VIDEO_MAX_PURCHASE_AMOUNT{"BOOSTER_REW_VIDEO_MAX_PURCHASE_AMOUNT"};
    static inline const Int GoldPiggyBankTutorial{"GoldPiggyBankTutorial"}; // what the first one holds
    static inline const Int GoldPiggyBankMaxCoins{"GoldPiggyBankMaxCoins"};
    struct BoostCost {
        static inline const Int ARROW{"BoostCost.ARROW"}, THREE_BUBBLE{"BoostCost.THREE_BUBBLE"},
            DOUBLE_SCORE{"BoostCost.DOUBLE_SCORE"}, PLUS_BALLS{"BoostCost.PLUS_BALLS"},
            THUNDER_BUBBLE{"BoostCost.THUNDER_BUBBLE"}, SPLASH{"BoostCost.SPLASH"}, BOMB{"BoostCost.BOMB"},
            MAGIC{"BoostCost.MAGIC"}, PEEK{"BoostCost.PEEK"}, FIREBALL{"BoostCost.FIREBALL"},
            SNAKE{"BoostCost.SNAKE"}, FREEZE{"BoostCost.FREEZE"}, SUPER_BOMB{"BoostCost.SUPER_BOMB"},
            PARACHUTE{"BoostCost.PARACHUTE"}, SHEILD{"BoostCost.SHEILD"}, DOUBLE_KEY{"BoostCost.DOUBLE_KEY"};
    };

    // --- Gifts, in gems. FreeUser: for who has bought next to nothing
    static inline const Ints GoldGiftRate{"GoldGiftRate"}, GoldGiftLocal{"GoldGiftLocal"},
        GoldGiftLocal_FreeUser{"GoldGiftLocal_FreeUser"}, GoldGiftSpinWheel{"GoldGiftSpinWheel"},
        GoldGiftSpinWheel_FreeUser{"GoldGiftSpinWheel_FreeUser"}, GoldWillChurn{"GoldWillChurn"},
        GoldGiftFbLogin{"GoldGiftFbLogin"}, GoldGiftFbInvite{"GoldGiftFbInvite"},
        GoldGiftFbTwitterPost{"GoldGiftFbTwitterPost"}, GoldGiftRewardedVideo{"GoldGiftRewardedVideo"};
    static inline const Value<std::vector<GiftReward>> LevelRushGifts{"LevelRushGifts"};
    /// For a hundred days, two hundred, and each year.
    static inline const Value<std::vector<std::vector<GiftReward>>> AnniversaryGifts{"AnniversaryGifts"};
    struct FirstGoldGift { // a player's first gift of a kind
        static inline const Ints GoldGiftLocal{"FirstGoldGift.GoldGiftLocal"},
            GoldGiftSpinWheel{"FirstGoldGift.GoldGiftSpinWheel"};
    };
    static inline const Int BIRD_KILL_GOLD_FIRST_TIME{"BIRD_KILL_GOLD_FIRST_TIME"};
    static inline const Ints BIRD_KILL_GOLD{"BIRD_KILL_GOLD"};

    /// Seconds to a session's first gift, the second ...
    static inline const Ints LocalGiftTime{"LocalGiftTime"};
    static inline const Value<std::map<Roulette, int>> VideoRewardWeightage{"VideoRewardWeightage"};

    // --- Lives, helps and looks
    static inline const Int TENSION_BALLS{"TENSION_BALLS"};
    static inline const Float &MAX_ADD_PERCENT_SKILL = ZibSkillProfiler::MAX_ADD_PERCENT_SKILL,
                              &MAX_SUB_PERCENT_SKILL = ZibSkillProfiler::MAX_SUB_PERCENT_SKILL;
    static inline const Float BIRD_SHOW_PERCENTAGE{"BIRD_SHOW_PERCENTAGE"};

    // --- Rules
    static int GetArrowLength(int level); // in dots
    static int GetArrowExtenderLength(int level) { return GetArrowLength(level); }
    static float GetBirdSpeed(int level);
    static int GetBirdKillGold(bool firstHit);
    /// Waits grow with the player's progress.
    static float GetLevelMulti();
    static std::vector<int> GetLocalGiftTime();
    static float GetLocalGiftTimeNew(int sessionGiftNum); // seconds; the first is 0
    static Roulette GetVideoRouletteReward();

    // --- The makers' factor on prices, taken from the server's configuration when a session begins
    static float ConfigAdjustFactor() { return Switches().configAdjustFactor; }
    static float GetWebMultiplier();
    static void AdjustConfigFactor();

    // --- What one feature sets and another reads, as long as the game runs
    static int& PlusBallsCount() { return Switches().plusBallsCount; } // shots that the booster gives
    /// The player came by the notification that promises a gift.
    static bool& ImmediateNotifOpen() { return LocalNotifications::ImmediateNotifOpen(); }
    // For testers:
    /// Features show before their level. In brackets, since GoogleTest has a TEST of its own.
    static bool&(TEST)() { return Switches().test; }

private:
    struct RunTimeValues {
        float configAdjustFactor = 1;
        int plusBallsCount = 5;
        bool test = false;
    };
    static RunTimeValues& Switches();
};

extern template TunedValue<std::vector<std::vector<AppConfig::BoosterPack>>>::TunedValue(const char*, bool);
extern template TunedValue<std::vector<GiftReward>>::TunedValue(const char*, bool);
extern template TunedValue<std::vector<std::vector<GiftReward>>>::TunedValue(const char*, bool);
extern template TunedValue<std::map<Roulette, int>>::TunedValue(const char*, bool);

} // namespace orbrush
