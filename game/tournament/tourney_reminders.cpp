#include "game/tournament/tourney_reminders.h"

#include "game/core/log.h"
#include "game/core/time/unbiased_time.h"
#include "game/reminders/local_notifications.h"

namespace orbrush {
namespace {

constexpr double SOONEST = 600; // seconds; nobody has to be told earlier

int ScheduleIn(TimeSpan delay, int (LocalNotifications::*schedule)(int)) {
    const bool canWait = LocalNotifications::HasInstance() && delay.TotalSeconds() > SOONEST;
    return canWait ? (*LocalNotifications::Instance().*schedule)(int(delay.TotalSeconds()))
                   : TourneyNotification::NONE;
}

/// At ten in the morning where the player is, on the day before the last.
DateTime WarningTime(DateTime end) {
    return end.ToLocal().Date() - TimeSpan::FromHours(14);
}

/// At the same hour, when the next one has begun.
DateTime StartTime(DateTime end) {
    const DateTime ten = end.ToLocal().Date() + TimeSpan::FromHours(10);
    return ten > end.ToLocal() ? ten : ten + TimeSpan::FromDays(1);
}

} // namespace

void TourneyNotification::Describe(Members& m) {
    m.Add("TourneyId", &TourneyNotification::TourneyId);
    m.Add("EndDate", &TourneyNotification::EndDate);
    m.Add("TourneyEndWarningNotificationId", &TourneyNotification::TourneyEndWarningNotificationId);
    m.Add("TourneyStartNotificationId", &TourneyNotification::TourneyStartNotificationId);
    m.Add("TourneyEndNotificationId", &TourneyNotification::TourneyEndNotificationId);
}

void TourneyReminders::KeepFor(Component& manager) {
    notification = ZibJsonConvert::DeserializeObscuredPrefs<TourneyNotification>(PP_KEY);
    LocalNotifications::NotificationCancel.Add(&manager, [this, &manager] { Renew(manager); });
    if (LocalNotifications::HasInstance() &&
        LocalNotifications::Instance()->IsNotificationInitializeInThisSession)
        Renew(manager);
}

/// All were taken back, or are about to be. They come again by what was known last: the boards may be long in
/// coming, and the player soon gone.
void TourneyReminders::Renew(Component& manager) {
    notification.TourneyStartNotificationId = notification.TourneyEndWarningNotificationId =
        notification.TourneyEndNotificationId = TourneyNotification::NONE;
    manager.Delay(1, [this] {
        Cancel();
        ScheduleAll();
    });
}

void TourneyReminders::Schedule(const TourneyInfo& tourney) {
    if (notification.TourneyId == tourney.TourneyId && notification.EndDate == tourney.EndDate)
        return; // older versions kept no date
    ZibLog::Info(notification.TourneyId.empty() ? "Schedule Fresh Toureny Notification"
                                                : "Schedule New Toureny Notification");
    Cancel();
    notification.TourneyId = tourney.TourneyId;
    notification.EndDate = tourney.EndDate;
    ScheduleAll();
}

void TourneyReminders::ScheduleAll() {
    if (notification.TourneyId.empty())
        return;
    const DateTime end = notification.EndDate, now = ZibUnbiasedTime::UtcNow();
    notification.TourneyStartNotificationId =
        ScheduleIn(StartTime(end).ToUtc() - now, &LocalNotifications::ScheduleTourneyStart);
    notification.TourneyEndWarningNotificationId =
        ScheduleIn(WarningTime(end).ToUtc() - now, &LocalNotifications::ScheduleTourneyEndWarning);
    notification.TourneyEndNotificationId = ScheduleIn(end - now, &LocalNotifications::ScheduleTourneyEnd);
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, notification);
}

void TourneyReminders::Cancel() {
    for (int* id : {&notification.TourneyEndWarningNotificationId, &notification.TourneyStartNotificationId,
                    &notification.TourneyEndNotificationId}) {
        if (*id != TourneyNotification::NONE && LocalNotifications::HasInstance())
            LocalNotifications::Instance()->CancelLocalNotification(*id);
        *id = TourneyNotification::NONE;
    }
}

} // namespace orbrush
