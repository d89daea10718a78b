/*
 * Works out which daily gift is next, what it holds and how long it is until it is due. The day,
 * the set counter and the time of the last taking live in the obscured store, so the static
 * methods read them afresh on each call. MarkRewardTaken is the step that moves them on: it starts
 * the new wait and goes to the next day, or through ResetToDayOne to the next set.
 */
#include "game/daily/login_days.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

const TimeSpan DAY = TimeSpan::FromHours(24);
constexpr float EXPIRES_AFTER = 48; // hours

/// When the last gift was taken, by the clock that nobody can set.
struct TakenAt {
    std::string machineStart;
    int seconds = 0; // since then
    static void Describe(Members& m) {
        m.Add("machineStart", &TakenAt::machineStart);
        m.Add("seconds", &TakenAt::seconds);
    }
    /// Nothing for a tester who travels in time.
    static TakenAt Now() {
        const MachineClock machine = App().ReadMachineClock();
        return EnhancedDebugTool::IsTravelling()
                   ? TakenAt()
                   : TakenAt{machine.start, int(machine.running.TotalSeconds())};
    }
};

} // namespace

void DailyRewardsGifts::Describe(Members& m) {
    m.Add("type", &DailyRewardsGifts::type);
    m.Add("quantity", &DailyRewardsGifts::quantity);
}
void DailyRewardsDay::Describe(Members& m) {
    m.Add("gifts", &DailyRewardsDay::gifts);
}
void DailyLoginRewardsSO::Describe(Members& m) {
    m.Add("days", &DailyLoginRewardsSO::days);
}

TimeSpan LoginDays::TimeLeft() {
    const TakenAt now = TakenAt::Now();
    const auto taken = ZibJsonConvert::DeserializeObscuredPrefs<TakenAt>(PP_KEY_TAKEN_AT);
    // Seconds since the machine's start compare only within one start; after a restart the stored
    // date decides. Taken at 1000 s and asked at 4600 s, 86400 - 3600 = 82800 s are left, or 23
    // hours. The test for an empty start matters because a travelling tester's start is empty, and
    // so is one never stored: the two would match.
    if (!now.machineStart.empty() && taken.machineStart == now.machineStart)
        return DAY - TimeSpan::FromSeconds(now.seconds - taken.seconds);
    return StoredWait(PP_KEY_REWARD_READY_TIME, DAY) - ZibUnbiasedTime::UtcNow();
}

GiftType LoginDays::Usable(GiftType type) {
    const std::optional<BoostType> boost = ZibGiftExtensions::ToBoost(type);
    // Gifts that are no booster pass unchanged, as do boosters already unlocked.
    if (!boost || UnlockManager::Instance()->IsUnlocked(*boost))
        return type;
    switch (type) {
    case GiftType::COLORFUL:
    case GiftType::FIREBALL:
        return GiftType::THUNDER;
    case GiftType::THUNDER:
        return GiftType::BOMB;
    default:
        return type;
    }
}

int LoginDays::CurrentDay() {
    const int days = int(GetDailyLoginGifts(SetCounter()).size()); // fewer than once, maybe
    // A stored day 9 in a week of 7 becomes 7. With no gifts set up, max keeps the upper bound at
    // 1, as clamp needs bounds in order.
    return std::clamp(App().obscuredStore->GetInt(PP_KEY_CURRENT_DAY_OF_WEEK, 1), 1, std::max(1, days));
}

int LoginDays::SetCounter() {
    return App().obscuredStore->GetInt(PP_KEY_SET_COUNTER);
}

std::vector<LoginDays::DailyLoginGifts> LoginDays::GetDailyLoginGifts(int setCounter) {
    if (giftsSO.size() == 0)
        return {};
    // The counter runs up to MAX_REWARD_SETS whatever the settings hold. With two sets there,
    // counter 2 falls back to the first.
    const bool isKnown = setCounter >= 0 && setCounter < int(giftsSO.size());
    std::vector<DailyLoginGifts> all;
    for (const DailyRewardsDay& day : giftsSO[isKnown ? size_t(setCounter) : 0].days) {
        // A day without gifts still gets its empty list, so that index day - 1 stays right for the
        // days after it.
        DailyLoginGifts& gifts = all.emplace_back();
        for (const DailyRewardsGifts& gift : day.gifts)
            gifts.emplace_back(Usable(gift.type), gift.quantity, ReasonLabel::NonStopLoginBonus);
    }
    return all;
}

bool LoginDays::MarkRewardTaken() {
    bool isLast = false;
    App().obscuredStore->Together([&] {
        ZibObscuredPrefs::SetDate(PP_KEY_REWARD_READY_TIME, ZibUnbiasedTime::UtcNow() + DAY);
        ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_TAKEN_AT, TakenAt::Now());
        ZibEventManager::Instance()->ResetRegisterEventHours(PP_KEY_REWARD_EXPIRE_KEY, EXPIRES_AFTER);
        const int next = CurrentDay() + 1;
        // In a week of 7, taking day 7 gives next = 8, which is past the end. An empty week counts
        // as finished at once.
        isLast = next > int(GetDailyLoginGifts(SetCounter()).size());
        if (isLast)
            ResetToDayOne(SetCounter());
        else
            App().obscuredStore->SetInt(PP_KEY_CURRENT_DAY_OF_WEEK, next);
    });
    return isLast;
}

int LoginDays::ResetToDayOne(int setCounter) {
    // Sets go round: 0, 1, 2, then (2 + 1) % 3 = 0.
    const int next = (setCounter + 1) % MAX_REWARD_SETS;
    App().obscuredStore->SetInt(PP_KEY_CURRENT_DAY_OF_WEEK, 1);
    App().obscuredStore->SetInt(PP_KEY_SET_COUNTER, next);
    return next;
}

} // namespace orbrush
