#include "game/reminders/notification_tracker.h"

#include "engine/base/text.h"
#include "engine/object/routine.h"
#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/services/config/fire_config.h"
#include "game/services/fire.h"
#include "game/services/reports/analytics.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr double FIRST_DELAY = 1, BETWEEN_TWO = 0.5; // seconds

bool IsOn() {
    return ZibFireConfig::ENABLE_NOTIFY_TRACKING;
}

} // namespace

EnumNames NamesOf(AndroidNotificationType) {
    return {{"Text", 0}, {"Picture", 1}, {"FullBg", 2}};
}

void LocalNotificationTracker::NotifyTrackingInfo::Describe(Members& m) {
    m.Add("Title", &NotifyTrackingInfo::Title);
    m.Add("Message", &NotifyTrackingInfo::Message);
    m.Add("Language", &NotifyTrackingInfo::Language);
    m.Add("BuilderId", &NotifyTrackingInfo::BuilderId);
    m.Add("IsTracked", &NotifyTrackingInfo::IsTracked);
    m.Add("ShowingTime", &NotifyTrackingInfo::ShowingTime);
    m.Add("NotificationType", &NotifyTrackingInfo::NotificationType);
}

void LocalNotificationTracker::Init() {
    if (!IsOn())
        return;
    App().obscuredStore->SetText(PP_KEY_SAVED_SCHEDULED_OLD, "");
    SavedNotifications =
        ZibJsonConvert::DeserializeObscuredPrefs<std::vector<NotifyTrackingInfo>>(PP_KEY_SAVED_SCHEDULED);
    Forget(); // as each start takes them back
    StartRoutine(TrackAllScheduledNotifications());
}

bool LocalNotificationTracker::IsValidNotif(const NotificationMessage& message) {
    return !Trim(message.Title).empty() && !Trim(message.Message).empty();
}

bool LocalNotificationTracker::ShouldTrackNotification(const NotifyTrackingInfo& notification) {
    return notification.ShowingTime < App().DeviceTime() && !notification.IsTracked;
}

std::string LocalNotificationTracker::GetNotificationDisplayString(const NotifyTrackingInfo& notification) {
    return "[" + NameOf(notification.NotificationType) + "]: " + notification.Title + " - " +
           notification.Message;
}

void LocalNotificationTracker::SaveNotificationForTracking(const NotificationMessage& message) {
    if (!IsOn() || !IsValidNotif(message))
        return;
    SavedNotifications.push_back({message.Title, message.Message, message.Language, message.BuilderId, false,
                                  message.ShowingTime, message.NotificationType});
    SaveToLocal();
}

void LocalNotificationTracker::Forget(std::optional<int> id) {
    const auto isUnseen = [id](const NotifyTrackingInfo& each) {
        return each.BuilderId == id.value_or(each.BuilderId) && !ShouldTrackNotification(each);
    };
    if (std::erase_if(SavedNotifications, isUnseen) > 0)
        SaveToLocal();
}

Routine LocalNotificationTracker::TrackAllScheduledNotifications() {
    co_await Until(ZibFire::IsReady); // before that, a kill would take the reports
    co_await Seconds(FIRST_DELAY);
    for (;;) { // the list may change meanwhile
        const auto seen = std::ranges::find_if(SavedNotifications, ShouldTrackNotification);
        if (seen == SavedNotifications.end())
            break;
        ZibFirebaseAnalytics::SendLocalNotificationViewEvent(seen->Message, seen->Language);
        seen->IsTracked = true;
        co_await Seconds(BETWEEN_TWO);
    }
    ClearTrackedNotifications();
}

void LocalNotificationTracker::TrackClickedNotification(int id) {
    const auto clicked = std::ranges::find(SavedNotifications, id, &NotifyTrackingInfo::BuilderId);
    if (!IsOn() || clicked == SavedNotifications.end())
        return;
    const NotifyTrackingInfo notification = *clicked;
    SavedNotifications.erase(clicked);
    SaveToLocal();
    StartRoutine(ReportClick(notification));
}

Routine LocalNotificationTracker::ReportClick(NotifyTrackingInfo notification) {
    co_await Until(ZibFire::IsReady);
    ZibFirebaseAnalytics::SendLocalNotificationClickEvent(GetNotificationDisplayString(notification),
                                                          notification.Language);
}

void LocalNotificationTracker::ClearTrackedNotifications() {
    std::erase_if(SavedNotifications, [](const NotifyTrackingInfo& each) { return each.IsTracked; });
    SaveToLocal();
}

void LocalNotificationTracker::SaveToLocal() {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_SAVED_SCHEDULED, SavedNotifications);
}

} // namespace orbrush
