#include "game/events/candy/candy_event.h"

#include "game/core/time/unbiased_time.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr int REWARDS = 5;
} // namespace

void CandyEvent::Describe(Members& m) {
    m.Add("StartTime", &CandyEvent::StartTime);
    m.Add("EndTime", &CandyEvent::EndTime);
    m.Add("IsIntroShown", &CandyEvent::IsIntroShown);
    m.Add("IsEventEndNotified", &CandyEvent::IsEventEndNotified);
    m.Add("TotalCandiesCollected", &CandyEvent::TotalCandiesCollected);
    m.Add("TargetCandies", &CandyEvent::TargetCandies);
    m.Add("RewardTaken", &CandyEvent::RewardTaken);
}

CandyEvent CandyEvent::Begin(double minutes) {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    CandyEvent event{.StartTime = now, .EndTime = now + TimeSpan::FromMinutes(minutes)};
    event.SetPaid(false);
    return event;
}

void CandyEvent::SetPaid(bool on) {
    for (int reward = 1; reward <= REWARDS; ++reward)
        RewardTaken[reward] = on;
}

void CandyEvent::Add(int candies) {
    TotalCandiesCollected = std::clamp(TotalCandiesCollected + candies, 0, TargetCandies);
}

} // namespace orbrush
