#include "game/vip/vip_reminders.h"

#include "game/core/extensions.h"
#include "game/core/time/unbiased_time.h"
#include "game/reminders/local_notifications.h"
#include "game/services/config/fire_config.h"
#include "game/services/subscription_manager.h"

#include <algorithm>

namespace orbrush {

void VipReminders::Init() {
    LocalNotifications::NotificationCancel().Add(this, &VipReminders::OnAllCancelled);
    SubscriptionManager::OnSubscriptionPurchased().Add(this, &VipReminders::ScheduleNotifications);
    SubscriptionManager::OnSubscriptionExpired().Add(this, &VipReminders::ScheduleNotifications);
    ScheduleNotifications();
}

/// They are about to go, and new ones with them.
void VipReminders::OnAllCancelled() {
    notifyIds.clear();
    Delay(1, [this] { ScheduleNotifications(); });
}

void VipReminders::ScheduleNotifications() {
    LocalNotifications& desktop = *LocalNotifications::Instance();
    for (const int id : std::exchange(notifyIds, {}))
        if (id != LocalNotifications::NONE)
            desktop.CancelLocalNotification(id);
    if (!SubscriptionManager::IsUnlocked() || !ZibFireConfig::ENABLE_SUBSCRIPTIONS)
        return;

    const DateTime now = ZibUnbiasedTime::UtcNow(), end = SubscriptionManager::GetSubscriptionEndTime();
    const auto secondsUntil = [now](DateTime date) { return int((date - now).TotalSeconds()); };
    const DateTime reward = std::max(now, SubscriptionManager::Instance()->NextRewardTime());
    if (SubscriptionManager::IsSubscribed() || reward < end)
        notifyIds.push_back(desktop.RemindToGetVipRewards(secondsUntil(reward)));
    if (SubscriptionManager::IsSubscribed())
        return;
    enum { Monday = 1, Wednesday = 3, Friday = 5 };
    const auto next = [&](int day) { return secondsUntil(ZibExtensions::NextDay(std::max(now, end), day)); };
    notifyIds.push_back(desktop.RemindToBecomeVipOnMonday(next(Monday)));
    notifyIds.push_back(desktop.RemindToBecomeVipOnWednesday(next(Wednesday)));
    notifyIds.push_back(desktop.RemindToBecomeVipOnFriday(next(Friday)));
}

} // namespace orbrush
