#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Reminders that the desktop shows while the game isn't running. Nothing creates this manager yet, so that none are.
class LocalNotifications : public ZibSingleton<LocalNotifications> {
public:
    /// The notification's id, or -1 when none was scheduled.
    int ScheduleSpinWheel(int seconds) { return -1; }
    void CancelLocalNotification(int id) {}
};

} // namespace orbrush
