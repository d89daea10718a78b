#include "game/economy/subscription_perks.h"

#include <algorithm>

namespace orbrush {

void FreeContinueCount::Describe(Members& m) {
    m.Add("Count", &FreeContinueCount::Count);
    m.Add("Day", &FreeContinueCount::Day);
}

void SubscriptionPerks::Describe(Members& m) {
    m.Add("FreeContinuesInfo", &SubscriptionPerks::FreeContinuesInfo);
    m.Add("continuesDate", &SubscriptionPerks::continuesDate);
    m.Add("NextRewardAvailableTime", &SubscriptionPerks::NextRewardAvailableTime);
    m.Add("NewTasksAvailableTime", &SubscriptionPerks::NewTasksAvailableTime);
    m.Add("RewardedDays", &SubscriptionPerks::RewardedDays);
}

void SubscriptionServerObject::Describe(Members& m) {
    m.Add("FreeContinuesInfo", &SubscriptionServerObject::FreeContinuesInfo);
}

SubscriptionPerks SubscriptionPerks::From(DateTime now) {
    SubscriptionPerks perks;
    perks.BeginDay(now);
    return perks;
}

void SubscriptionPerks::BeginDay(DateTime now) {
    FreeContinuesInfo = {SubscriptionConstants::GoldenPlanFreeContinues, now.DayOfWeek()};
    continuesDate = now.Date();
}

int SubscriptionPerks::FreeContinuesLeft(DateTime now) const {
    return continuesDate == now.Date() ? FreeContinuesInfo.Count
                                       : SubscriptionConstants::GoldenPlanFreeContinues;
}

void SubscriptionPerks::UseFreeContinue(DateTime now) {
    if (continuesDate != now.Date())
        BeginDay(now);
    if (FreeContinuesInfo.Count > 0)
        FreeContinuesInfo.UseContinue();
}

void SubscriptionPerks::GiveBackFreeContinues(int count, DateTime now) {
    if (continuesDate == now.Date())
        FreeContinuesInfo.Count =
            std::min(FreeContinuesInfo.Count + count, SubscriptionConstants::GoldenPlanFreeContinues);
}

/// Each day anew: 24 hours after the last one it would come later and later, until a day went without. That
/// wait is for whose last one was taken on a day to come, by a clock that was wrong.
bool SubscriptionPerks::FreeRewardsReady(DateTime now) const {
    const bool isNextDay = !RewardedDays.empty() && RewardedDays.back() < now.Date();
    return (isNextDay || now >= NextRewardAvailableTime) &&
           std::ranges::find(RewardedDays, now.Date()) == RewardedDays.end();
}

void SubscriptionPerks::RewardCollected(DateTime day) {
    constexpr size_t MOST_DAYS = 366;
    RewardedDays.push_back(day.Date());
    if (RewardedDays.size() > MOST_DAYS)
        RewardedDays.erase(RewardedDays.begin());
}

} // namespace orbrush
