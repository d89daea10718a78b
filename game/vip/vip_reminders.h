#pragma once

#include "game/core/singleton.h"
#include "game/reminders/kept_reminder.h"

#include <vector>

namespace orbrush {

/// Reminds VIPs of their daily reward, and all others now and then that they could be one.
class VipReminders : public ZibSingleton<VipReminders> {
public:
    /// Anew, whenever what they tell has changed.
    void ScheduleNotifications();

    void Init() override;

private:
    std::vector<KeptReminder> reminders;
};

} // namespace orbrush
