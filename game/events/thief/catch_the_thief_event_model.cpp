#include "game/events/thief/catch_the_thief_event_model.h"

#include "game/core/time/unbiased_time.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {

void CatchTheThiefEventModel::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, CatchTheThiefEventModel, StartTime, EndTime, IsIntroShown, IsRewardGiven,
                    StartingLevel, TargetLevel, NextEventStartingLevel, TimeSpentInSec, IsReset,
                    IsNotiScheduled, IsHalfWayNotiScheduled, IsCaught);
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
