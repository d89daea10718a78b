#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/events/build_o_clock/build_o_clock_event.h"
#include "game/events/kit/event_record.h"
#include "game/map/show_ad_popup.h"
#include "game/reminders/kept_reminder.h"

namespace orbrush {

/// On three days of the week the gold pins of new levels build something, and every five open a chest.
class BuildOClockManager : public ZibSingleton<BuildOClockManager> {
public:
    static constexpr const char *PP_DATA_KEY = "BuildOClockManager.EventData",
                                *PP_NEXT_START_DATE = "BuildOClockManager.NextDateToStart",
                                *PP_NOTIFICATION_ID = "BuildOClockManager.NotificationId";
    static constexpr int EVENT_TIME_IN_MINUTES = 1440;

    static constexpr Notice<> Changed;

    static bool IsEventUnlocked();
    static bool IsPerfectDayToStartEvent();
    bool CanStartEvent() const;
    bool IsEventLive() const { return EventData.IsLive(); }
    bool IsRewardAvailable() const;
    TimeSpan GetRemainingTime() const { return EventData.TimeLeft(); }
    /// None before the first one.
    const BuildOClockEvent* Event() const { return EventData ? &*EventData : nullptr; }

    /// The newest chest's gifts are the player's from now on; gives them.
    std::vector<GiftReward> TakeRewards();
    void IncrementTotalGoldPins();
    void FinishEvent();

    void Init() override;

private:
    ShowAdPopup::Wait ShowingAnyPopup();
    void StartEvent();
    void SaveData() const;

    EventRecord<BuildOClockEvent> EventData{PP_DATA_KEY};
    KeptReminder reminder{PP_NOTIFICATION_ID, [this] { return ScheduleReminder(); }};
    int ScheduleReminder() const;
};

} // namespace orbrush
