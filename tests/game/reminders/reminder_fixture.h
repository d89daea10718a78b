#pragma once

#include "engine/base/text.h"
#include "game/core/store/setting.h"
#include "game/core/update_manager.h"
#include "game/reminders/local_notifications.h"
#include "game/ui/text/text_strings.h"
#include "platform/notifications/notifications.h"
#include "tests/support/game_fixture.h"

#include <string>
#include <vector>

namespace orbrush {

class ReminderTest : public GameTest {
protected:
    void SetUp() override { StartManagers(); }
    static void StartManagers() {
        ZibUpdateManager::Instance();
        ZibSetting::Instance();
        TextStrings::Instance();
    }
    void StartAgain() {
        Restart();
        StartManagers();
    }

    static LocalNotifications& Reminders() { return *LocalNotifications::Instance(); }
    static Notifications& Desktop() { return App().Service<Notifications>(); }

    /// "Title | text | large icon", without emoji that come by chance.
    static std::string Plain(const Notification& notification) {
        std::string text = notification.title + " | " + notification.text + " | " + notification.largeIcon;
        for (const char* emoji : {"🏆 ", " 🏆", " 🥳", "🎡 ", " 🎡", " 🃏"})
            text = Replace(text, emoji, "");
        return text;
    }
    double HoursUntil(const Notification& notification) const {
        return (notification.fireTime - App().DeviceTime().ToUnix()) / 3600;
    }
};

} // namespace orbrush
