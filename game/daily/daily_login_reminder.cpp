#include "game/daily/daily_login_reminder.h"

#include "game/daily/login_days.h"
#include "game/economy/unlock_manager.h"
#include "game/reminders/local_notifications.h"

namespace orbrush {

void DailyLoginReminder::Init() {
    LocalNotifications::NotificationCancel().Add(this, &DailyLoginReminder::OnAllCancelled);
    OnAllCancelled();
}

/// They are about to go, and this one with them.
void DailyLoginReminder::OnAllCancelled() {
    notifyId = LocalNotifications::NONE;
    Delay(1, [this] { Schedule(); });
}

void DailyLoginReminder::Schedule() {
    LocalNotifications& desktop = *LocalNotifications::Instance();
    if (const int old = std::exchange(notifyId, LocalNotifications::NONE); old != LocalNotifications::NONE)
        desktop.CancelLocalNotification(old);
    const TimeSpan left = LoginDays::TimeLeft();
    if (UnlockManager::IsDailyLoginRewardUnlocked() && left.TotalSeconds() > 0)
        notifyId = desktop.ScheduleDailyReward(int(left.TotalSeconds()));
}

} // namespace orbrush
