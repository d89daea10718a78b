#include "game/events/thief/catch_the_thief_event_model.h"

#include "game/core/time/unbiased_time.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {

void CatchTheThiefEventModel::Describe(Members& m) {
    m.Add("StartTime", &CatchTheThiefEventModel::StartTime);
    m.Add("EndTime", &CatchTheThiefEventModel::EndTime);
    m.Add("IsIntroShown", &CatchTheThiefEventModel::IsIntroShown);
    m.Add("IsRewardGiven", &CatchTheThiefEventModel::IsRewardGiven);
    m.Add("StartingLevel", &CatchTheThiefEventModel::StartingLevel);
    m.Add("TargetLevel", &CatchTheThiefEventModel::TargetLevel);
    m.Add("NextEventStartingLevel", &CatchTheThiefEventModel::NextEventStartingLevel);
    m.Add("TimeSpentInSec", &CatchTheThiefEventModel::TimeSpentInSec);
    m.Add("IsReset", &CatchTheThiefEventModel::IsReset);
    m.Add("IsNotiScheduled", &CatchTheThiefEventModel::IsNotiScheduled);
    m.Add("IsHalfWayNotiScheduled", &CatchTheThiefEventModel::IsHalfWayNotiScheduled);
    m.Add("IsCaught", &CatchTheThiefEventModel::IsCaught);
}

CatchTheThiefEventModel CatchTheThiefEventModel::Begin(double minutes, int startingLevel, int targetLevel) {
    CatchTheThiefEventModel event{.StartingLevel = startingLevel, .TargetLevel = targetLevel};
    event.SetTimerOnEventStart(minutes);
    return event;
}

void CatchTheThiefEventModel::SetTimerOnEventStart(double minutes) {
    StartTime = ZibUnbiasedTime::UtcNow();
    EndTime = StartTime + TimeSpan::FromMinutes(minutes);
}

bool CatchTheThiefEventModel::IsHalfEventFinish() const {
    return (StartingLevel + TargetLevel) / 2 < UnlockManager::MaxLevelUnlocked();
}

} // namespace orbrush
