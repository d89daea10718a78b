#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/events/kit/event_record.h"
#include "game/events/thief/catch_the_thief_event_model.h"
#include "game/map/show_ad_popup.h"
#include "game/reminders/kept_reminder.h"

#include <optional>

namespace orbrush {

/// A chest with wings waits some levels ahead. Who gets there within the hour has caught it.
class CatchTheThiefController : public ZibSingletonUpdater<CatchTheThiefController> {
public:
    enum class ThiefState { None, Idle, ReadyToJump, Caught, RunAway };
    static constexpr const char *PP_DATA_KEY = "CatchTheMinionController.EventData",
                                *PP_LVLS_PLAYED_IN_LAST_RUSH_KEY =
                                    "CatchTheMinionController.LevelsPlayedInLastRush",
                                *PP_NOTIFICATION_ID = "CatchTheMinionController.NotificationId";
    static constexpr int Total_Time_Minutes = 60;
    static constexpr TimeSpan LAST_MINUTES = TimeSpan::FromMinutes(10); // the player is warned

    /// It started, moved or is over.
    static constexpr Notice<> Changed;

    bool IsEventLive() const { return EventData.IsLive(); }
    bool IsEventIntroShown() const { return IsEventLive() && EventData->IsIntroShown; }
    ThiefState State() const;
    TimeSpan GetRemainingTime() const { return EventData.TimeLeft(); }
    int GetTargetLevel() const { return EventData ? EventData->TargetLevel : -1; }
    int GetStartingLevel() const { return EventData ? EventData->StartingLevel : -1; }
    int GetTotalLevelsCompleted() const;

    /// The hour begins.
    void SetTimerOnEventStart();
    /// What was in it is the player's from now on; gives it, once.
    std::optional<GiftReward> TakeReward();
    void FinishEvent();

    void Init() override;
    void ZibUpdate() override;

private:
    void JoinLevels();
    void JoinMap();
    ShowAdPopup::Wait Greet();
    bool StartEvent();
    int ChooseTarget(int start) const;
    void MapOpened();
    void Remind();
    int ScheduleReminder() const;

    EventRecord<CatchTheThiefEventModel> EventData{PP_DATA_KEY};
    bool IsEventRunning = false; // as this run of the game has seen it
    KeptReminder reminder{PP_NOTIFICATION_ID, [this] { return ScheduleReminder(); }};
};

inline CatchTheThiefController& Chase() {
    return *CatchTheThiefController::Instance();
}

} // namespace orbrush
