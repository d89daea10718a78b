#pragma once

#include "engine/base/date_time.h"
#include "game/core/tuned_value.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

// --- What a week brings: "DailyLoginRewards" of resources/settings/AppConfig.json

struct DailyRewardsGifts {
    GiftType type = GiftType::UNKNOWN;
    int quantity = 1; // of INFINITE_LIFE, minutes
    static void Describe(Members& members);
};
struct DailyRewardsDay {
    std::vector<DailyRewardsGifts> gifts;
    static void Describe(Members& members);
};
struct DailyLoginRewardsSO {
    std::vector<DailyRewardsDay> days; // as many as the card has tiles
    static void Describe(Members& members);
};

/// How far the player has got with the daily gifts, and when the next one is due. A day that is missed costs
/// nothing.
class LoginDays {
public:
    static constexpr const char *PP_KEY_REWARD_READY_TIME = "DailyLoginRewardsPopUp.PP_KEY_REWARD_READY_TIME",
                                *PP_KEY_CURRENT_DAY_OF_WEEK =
                                    "DailyLoginRewardsPopUp.PP_KEY_CURRENT_DAY_OF_WEEK",
                                *PP_KEY_SET_COUNTER = "DailyLoginRewardsPopUp.PP_KEY_SET_COUNTER",
                                *PP_KEY_REWARD_EXPIRE_KEY = // a timer
                                "DailyLoginRewardsPopUp.PP_KEY_REWARD_EXPIRE_KEY",
                                *PP_KEY_TAKEN_AT = "DailyLoginRewardsPopUp.TakenAt";
    static constexpr int MAX_REWARD_SETS = 3;
    static inline const TunedValue<std::vector<DailyLoginRewardsSO>> giftsSO{"DailyLoginRewards"};

    /// Below zero when the next gift is due. Whoever sets the device's clock neither gets one early nor waits
    /// for longer than a day.
    static TimeSpan TimeLeft();
    static bool IsRewardReady() { return TimeLeft().TotalSeconds() < 0; }
    /// The tile that is next, from 1 on.
    static int CurrentDay();
    static int SetCounter();
    /// What takes the place of a booster that the player can't use yet.
    static GiftType Usable(GiftType type);
    using DailyLoginGifts = std::vector<GiftReward>;
    static std::vector<DailyLoginGifts> GetDailyLoginGifts(int setCounter);

    /// Goes on to the next day. True when this one was the last of its week; then another week begins.
    static bool MarkRewardTaken();

private:
    static int ResetToDayOne(int setCounter);
};

} // namespace orbrush
