#pragma once

#include "game/reminders/pending_notifications.h"

#include <string>
#include <vector>

namespace orbrush {

/// More of LocalNotifications and of what it keeps.
struct SpareReminders {
    /// Three of the texts for who stays away, always in the same order.
    static std::vector<std::string> GetMissYouNotificationSmallText();
    /// Five more texts for who stays away, each with the title at the same place.
    static std::vector<std::string> GetNewMissYouNotificationText();
    static std::vector<std::string> GetNewMissYouNotificationTitle();
    /// From 1 on, never the same twice on this device.
    static int GetNextId();
    /// All but the last flag in one word; the second reads what stands in it, before it became Base64.
    static std::string SerializedString(const ZibLocalNotificationTemplate& of);
    static ZibLocalNotificationTemplate FromText(const std::string& text);
};

} // namespace orbrush
