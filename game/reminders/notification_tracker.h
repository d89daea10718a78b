#pragma once

#include "game/core/singleton.h"
#include "game/reminders/notification_message.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// Reports which notifications were seen since the last start, and which one the player came by. The makers
/// can switch it off.
class LocalNotificationTracker : public ZibSingleton<LocalNotificationTracker> {
public:
    static constexpr const char* PP_KEY_SAVED_SCHEDULED_OLD =
        "LocalNotificationTracker.ScheduledNotifications";
    static constexpr const char* PP_KEY_SAVED_SCHEDULED = "LocalNotificationTracker.ScheduledNotifications_2";

    struct NotifyTrackingInfo {
        std::string Title, Message, Language;
        int BuilderId = 0;
        bool IsTracked = false;
        DateTime ShowingTime{DateTime::MAX_TICKS};
        AndroidNotificationType NotificationType{};
        static void Describe(Members& members);
    };

    void SaveNotificationForTracking(const NotificationMessage& message);
    /// That one was taken back, or all. What has been seen before is still to be reported.
    void Forget(std::optional<int> id = {});
    /// Also when the platform isn't ready yet to hear it.
    void TrackClickedNotification(int id);

    void Init() override;

private:
    static bool IsValidNotif(const NotificationMessage& message);
    static bool ShouldTrackNotification(const NotifyTrackingInfo& notification);
    static std::string GetNotificationDisplayString(const NotifyTrackingInfo& notification);
    Routine TrackAllScheduledNotifications();
    Routine ReportClick(NotifyTrackingInfo notification);
    void ClearTrackedNotifications();
    void SaveToLocal();

    std::vector<NotifyTrackingInfo> SavedNotifications;
};

} // namespace orbrush
