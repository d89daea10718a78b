#include "game/vip/vip_reminders.h"

#include "game/core/extensions.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/reminders/local_notifications.h"
#include "game/services/config/fire_config.h"

#include <algorithm>

namespace orbrush {
namespace {

enum { Monday = 1, Wednesday = 3, Friday = 5 };

bool IsOffered() {
    return UnlockManager::IsSubscriptionUnlocked() && ZibFireConfig::ENABLE_SUBSCRIPTIONS;
}

int SecondsUntil(DateTime date) {
    return int((date - ZibUnbiasedTime::UtcNow()).TotalSeconds());
}

int RemindOfReward() {
    const DateTime reward =
        std::max(ZibUnbiasedTime::UtcNow(), SubscriptionManager::Instance()->NextRewardTime());
    const bool isDue =
        SubscriptionManager::IsSubscribed() || reward < SubscriptionManager::GetSubscriptionEndTime();
    return IsOffered() && isDue ? LocalNotifications::Instance()->RemindToGetVipRewards(SecondsUntil(reward))
                                : LocalNotifications::NONE;
}

std::function<int()> OfferOn(int day, int (LocalNotifications::*remind)(int)) {
    return [=] {
        if (!IsOffered() || SubscriptionManager::IsSubscribed())
            return LocalNotifications::NONE;
        const DateTime free =
            std::max(ZibUnbiasedTime::UtcNow(), SubscriptionManager::GetSubscriptionEndTime());
        return (*LocalNotifications::Instance().*remind)(SecondsUntil(ZibExtensions::NextDay(free, day)));
    };
}

} // namespace

void VipReminders::Init() {
    reminders = {
        {"VipReminders.Reward", RemindOfReward},
        {"VipReminders.Monday", OfferOn(Monday, &LocalNotifications::RemindToBecomeVipOnMonday)},
        {"VipReminders.Wednesday", OfferOn(Wednesday, &LocalNotifications::RemindToBecomeVipOnWednesday)},
        {"VipReminders.Friday", OfferOn(Friday, &LocalNotifications::RemindToBecomeVipOnFriday)}};
    for (KeptReminder& each : reminders)
        each.KeepFor(*this);
    SubscriptionManager::OnSubscriptionPurchased.Add(this, &VipReminders::ScheduleNotifications);
    SubscriptionManager::OnSubscriptionExpired.Add(this, &VipReminders::ScheduleNotifications);
    ScheduleNotifications();
}

void VipReminders::ScheduleNotifications() {
    for (const KeptReminder& each : reminders)
        each.Schedule();
}

} // namespace orbrush
