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

} // namespace

void TourneyNotification::Describe(Members& m) {
    m.Add("TourneyId", &TourneyNotification::TourneyId);
    m.Add("TourneyEndWarningNotificationId", &TourneyNotification::TourneyEndWarningNotificationId);
    m.Add("TourneyStartNotificationId", &TourneyNotification::TourneyStartNotificationId);
    m.Add("TourneyEndNotificationId", &TourneyNotification::TourneyEndNotificationId);
}

void TourneyReminders::KeepFor(Component& manager) {
    notification = ZibJsonConvert::DeserializeObscuredPrefs<TourneyNotification>(PP_KEY);
    LocalNotifications::NotificationCancel.Add(&manager,
                                               std::function<void()>([this] { ForgetCancelled(); }));
    ForgetCancelled();
}

void TourneyReminders::ForgetCancelled() {
    if (!LocalNotifications::HasInstance() ||
        !LocalNotifications::Instance()->IsNotificationInitializeInThisSession)
        return;
    notification = {};
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, notification);
}

void TourneyReminders::Schedule(const TourneyInfo& tourney) {
    if (notification.TourneyId == tourney.TourneyId)
        return;
    ZibLog::Info(notification.TourneyId.empty() ? "Schedule Fresh Toureny Notification"
                                                : "Schedule New Toureny Notification");
    Cancel();
    const TimeSpan left = tourney.EndDate - ZibUnbiasedTime::UtcNow();
    const TimeSpan untilWarning = WarningTime(tourney.EndDate) - ZibUnbiasedTime::Now();
    notification.TourneyId = tourney.TourneyId;
    notification.TourneyStartNotificationId = ScheduleIn(left, &LocalNotifications::ScheduleTourneyStart);
    notification.TourneyEndWarningNotificationId =
        ScheduleIn(untilWarning, &LocalNotifications::ScheduleTourneyEndWarning);
    notification.TourneyEndNotificationId = ScheduleIn(left, &LocalNotifications::ScheduleTourneyEnd);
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
