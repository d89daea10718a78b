#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

#include <vector>

namespace orbrush {

/// The free continues of one day, as the cloud knows them, too.
struct FreeContinueCount {
    int Count = 0; // that are left
    int Day = 0;   // of the week, from Sunday on

    void UseContinue() { --Count; }
    static void Describe(Members& members);
};

/// What a VIP has got of the perks, and will get. All dates are of the trusted clock, in UTC.
struct SubscriptionPerks {
    FreeContinueCount FreeContinuesInfo;
    DateTime continuesDate;             // the same day a week later is another one
    DateTime NextRewardAvailableTime;   // at the latest; the smallest date: at once
    DateTime NewTasksAvailableTime;     // kept for tasks, of which there are none yet
    std::vector<DateTime> RewardedDays; // the latest ones: whoever turns the clock back has had those

    /// All of them, and a reward that waits.
    static SubscriptionPerks From(DateTime now);

    int FreeContinuesLeft(DateTime now) const;
    void UseFreeContinue(DateTime now);
    void GiveBackFreeContinues(int count, DateTime now);
    bool FreeRewardsReady(DateTime now) const;
    void RewardCollected(DateTime day);
    static void Describe(Members& members);

private:
    void BeginDay(DateTime now);
};

/// The member "SubscriptionData" of the player's record in the cloud.
struct SubscriptionServerObject {
    FreeContinueCount FreeContinuesInfo;

    static void Describe(Members& members);
};

struct SubscriptionConstants {
    static constexpr int GoldenPlanFreeContinues = 2; // a day
    static constexpr int GoldenPlanFreeCoins = 50, GoldenPlanFreeBoosters = 2, DiceRollTicket = 1;
};

} // namespace orbrush
