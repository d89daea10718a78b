#include "game/reminders/local_notifications.h"

#include "engine/app/memory.h"
#include "engine/base/log.h"
#include "engine/store/obscured_store.h"
#include "engine/store/preference_store.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/store/preferences.h"
#include "game/core/store/setting.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/reminders/notification_tracker.h"
#include "game/reminders/pending_notifications.h"
#include "game/services/low_memory_trigger.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"
#include "platform/notifications/notifications.h"

namespace orbrush {
namespace {

constexpr const char* PERMISSION_DATE = "PP_KEY_NOTIFICATION_PERMISSION_KEY";
constexpr const char* CHANNEL = "zib_pro_orbrush";
constexpr TimeSpan BETWEEN_REQUESTS = TimeSpan::FromDays(1);
constexpr double MINUTES_BETWEEN_SCHEDULINGS = 15;
constexpr int SHORTEST_DELAY = 10, DELAY_IN_TEST = 10; // seconds
constexpr int LEAST_MEMORY = 1024;                     // megabytes
constexpr float SECONDS_OF_LOW_MEMORY = 300;

Notifications& Desktop() {
    return App().Service<Notifications>();
}

} // namespace

// --- The start

void LocalNotifications::Init() {
    TextStrings::LanguageChanged.Add(this, &LocalNotifications::Restart); // what waits speaks the old one
    StartRoutine(StartPass());
}

void LocalNotifications::OnStep() {
    Desktop().travelled = EnhancedDebugTool::IsTravelling()
                              ? (EnhancedDebugTool::dateAndTime().ToUtc() - App().DeviceTime()).TotalSeconds()
                              : 0;
}

Routine LocalNotifications::StartPass() {
    if (IsLongAgo(ZibObscuredPrefs::GetDate(PERMISSION_DATE), ZibUnbiasedTime::UtcNow(), BETWEEN_REQUESTS)) {
        co_await AskForPermission();
        ZibObscuredPrefs::SetDate(PERMISSION_DATE, ZibUnbiasedTime::UtcNow());
    }
    RegisterChannel();
    CheckOpenNotificationId();
    const DateTime now = App().DeviceTime();
    if ((now - lastInitTime).TotalMinutes() > MINUTES_BETWEEN_SCHEDULINGS) {
        lastInitTime = now;
        Restart();
    }
}

/// Whatever the answer is: the desktop sees to it that nobody is told who doesn't want to be.
Routine LocalNotifications::AskForPermission() {
    ++Desktop().permissionRequests;
    co_await Until([] { return Desktop().permission != Notifications::Permission::RequestPending; });
}

void LocalNotifications::RegisterChannel() {
    Desktop().groups["Main"] = "Main notifications";
    Desktop().channels[CHANNEL] = {"ZIB Notification Channel", "Generic notifications", "Main"};
}

// --- Scheduling

NotificationMessage LocalNotifications::GetTextNotificationMessage(int pendingSeconds,
                                                                   const std::string& title,
                                                                   const std::string& message) {
    NotificationMessage notification(title, message, pendingSeconds);
    notification.SmallIconName = SMALL_ICON;
    notification.BigIconName = GAME_ICON;
    return notification;
}

NotificationMessage LocalNotifications::GetPictureNotificationMessage(int pendingSeconds,
                                                                      const std::string& title,
                                                                      const std::string& message,
                                                                      const std::string& largeBanner) {
    NotificationMessage notification = GetTextNotificationMessage(pendingSeconds, title, message);
    notification.NotificationType = AndroidNotificationType::Picture;
    notification.LargeBannerName = largeBanner;
    return notification;
}

bool LocalNotifications::IsSwitchedOff() {
    return ZibSetting::HasUserSetting() && !ZibSetting::Instance()->userSetting.notificationOn;
}

bool LocalNotifications::IsLowEndDevice() {
    return MegabytesOfMemory() < LEAST_MEMORY ||
           (ZibLowMemoryTrigger::HasInstance() &&
            ZibLowMemoryTrigger::Instance()->IsLowMemory(SECONDS_OF_LOW_MEMORY));
}

int LocalNotifications::Schedule(NotificationMessage message) {
    if (IsSwitchedOff() || message.PendingSeconds < SHORTEST_DELAY || message.Title.empty() ||
        IsLowEndDevice() || !Desktop().CanKeep())
        return NONE;
    try {
        if (isTest)
            message.PendingSeconds = DELAY_IN_TEST;
        message.Language = TextStrings::Instance()->LanguageValue;
        ZibFirebaseCrashlytics::SendLog("Schedule Notif Msg" + message.Title +
                                        ", SI:" + message.SmallIconName + ", LI:" + message.BigIconName);
        message.BuilderId = Desktop().Send({.title = message.Title,
                                            .text = message.Message,
                                            .smallIcon = message.SmallIconName,
                                            .largeIcon = message.BigIconName,
                                            .fireTime = Desktop().Now() + message.PendingSeconds,
                                            .channel = CHANNEL});
        LocalNotificationTracker::Instance()->SaveNotificationForTracking(message);
        return message.BuilderId;
    } catch (const std::exception& problem) {
        ZibLog::Error(std::string("NotificationSchedule Failed \n") + problem.what());
        return NONE; // whoever keeps it knows that there is nothing to take back
    }
}

void LocalNotifications::CancelLocalNotification(int id) {
    if (id == NONE)
        return LogError("Notification with -1 id Can not cancel");
    ZibLocalNotificationManager::Instance()->CancelLocalNotification(id);
    LocalNotificationTracker::Instance()->Forget(id);
    Desktop().Cancel(id);
}

void LocalNotifications::CancelAllLocalNotifications() {
    IsNotificationInitializeInThisSession = true;
    NotificationCancel();
    ZibLocalNotificationManager::Instance()->CancelAllLocalNotifications();
    LocalNotificationTracker::Instance()->Forget();
    Desktop().CancelAll();
}

// --- The player came by a notification

void LocalNotifications::CheckOpenNotificationId() {
    if (const int opened = Desktop().TakeOpened())
        OnNotificationIdLoaded(opened);
}

void LocalNotifications::OnNotificationIdLoaded(int id) {
    const Ref<ZibLocalNotificationManager> pending = ZibLocalNotificationManager::Instance();
    for (const ZibLocalNotificationTemplate& each : pending->LoadPendingNotifications(true))
        if (each.id == id && id == ImmediateNotificationId())
            ImmediateNotifOpen() = true;
    pending->CancelLocalNotification(ImmediateNotificationId());
    LocalNotificationTracker::Instance()->TrackClickedNotification(id);
}

int LocalNotifications::ImmediateNotificationId() {
    return App().obscuredStore->GetInt(PP_KEY_IMMEDIATE_NOTI);
}
void LocalNotifications::SetImmediateNotificationRedeemed(bool wasRedeemed) {
    App().obscuredStore->SetBool(PP_KEY_NOTI_REDEEMED, wasRedeemed);
}

// --- For testers

int LocalNotifications::ScheduleBigBannerNotification() {
    const char* banner = Communicator::AndroidNotificationIcons::BIG_BANNER_FOR_BIG_NOTIFICATION[0];
    return Schedule(GetPictureNotificationMessage(120, "Please come", "Come Back", banner));
}

} // namespace orbrush
