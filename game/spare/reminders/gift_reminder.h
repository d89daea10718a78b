#pragma once

#include "game/core/singleton.h"

#include <string>
#include <vector>

namespace orbrush {

/// Reminds of a gift for who comes back at once, which ReminderGift gives: three times at most. Whoever has
/// texts for it fills the list.
class GiftReminder final : public ZibSingleton<GiftReminder> {
public:
    std::vector<std::string> ImmediateNotificationMessages;

    void ScheduleImmediateNotifications();
    static void CancelImmideateNotifications();
    static int ImmediateNotificationNumber();
    static bool ImmediateNotificationRedeemed();

    void Init() override;

private:
    bool isMinimumOneMinutePassed();
    bool CanSheduleImmideate();

    DateTime firstTimeLaunchTime; // by the device's clock
};

} // namespace orbrush
