#pragma once

#include "platform/desktop/session_bus.h"
#include "platform/notifications/notification_list.h"
#include "platform/notifications/program/alarm.h"
#include "platform/notifications/program/desktop_notifications.h"

#include <map>
#include <optional>

namespace orbrush {

/// Shows each notification of the list once, at its time, and opens the game when the player presses one.
class Reminders {
public:
    explicit Reminders(const std::string& folder);
    /// Until nothing is left to do soon.
    void Run();

private:
    void TakeUpShown();
    void LookAfter();
    double NextLook() const;
    void ShowDue();
    void Show(const Notification& notification);
    void Forget(int id);
    void Open(int id);
    bool IsNeeded() const;

    std::string folder;
    NotificationFile file;
    SessionBus bus;
    DesktopNotifications desktop{bus};
    Alarm alarm{bus};
    std::map<uint32_t, int> seen; // the game's ids by the desktop's
    double nextDue = 0, staysUntil = 0;
    std::optional<double> missingSince; // the desktop's notifications
    bool hasAlarm = false;
};

} // namespace orbrush
