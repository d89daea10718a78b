#include "game/reminders/pending_notifications.h"

#include "engine/store/obscured_store.h"
#include "game/core/crashlytics.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

constexpr float SAVE_INTERVAL = 2; // seconds

} // namespace

void ZibLocalNotificationTemplate::Describe(Members& m) {
    m.Add("id", &ZibLocalNotificationTemplate::id);
    m.Add("pictureAdded", &ZibLocalNotificationTemplate::pictureAdded);
    m.Add("rewardCollected", &ZibLocalNotificationTemplate::rewardCollected);
    m.Add("title", &ZibLocalNotificationTemplate::title);
    m.Add("message", &ZibLocalNotificationTemplate::message);
    m.Add("fireDate", &ZibLocalNotificationTemplate::fireDate);
}

void ZibLocalNotificationManager::ZibLocalNotificationData::Describe(Members& m) {
    m.Add("pendingNotifications", &ZibLocalNotificationData::pendingNotifications);
}

void ZibLocalNotificationManager::Init() {
    LoadPendingNotifications(false);
    SetUpdateConfig(SAVE_INTERVAL, true);
}

const std::vector<ZibLocalNotificationTemplate>&
ZibLocalNotificationManager::LoadPendingNotifications(bool includeAll) {
    ZibUpdate(); // what is about to be written would be lost
    localNotificationData = ZibJsonConvert::DeserializeObscuredPrefs<ZibLocalNotificationData>(PP_KEY);
    std::vector<ZibLocalNotificationTemplate>& pending = localNotificationData.pendingNotifications;
    if (!includeAll)
        std::erase_if(pending, [](const ZibLocalNotificationTemplate& each) { return each.IsFired(); });
    return pending;
}

void ZibLocalNotificationManager::SaveNotificationLocal(int id, const std::string& title,
                                                        const std::string& message, int64_t timeInSec,
                                                        bool isPictureAdded) {
    localNotificationData.pendingNotifications.push_back(
        {.id = id,
         .pictureAdded = isPictureAdded,
         .title = title,
         .message = message,
         .fireDate = App().DeviceTime() + TimeSpan::FromSeconds(double(timeInSec))});
    ZibFirebaseCrashlytics::SendLog("Save Local Notification with id " + std::to_string(id) +
                                    ", title:" + title + ", Msg:" + message);
    savePending = true;
}

void ZibLocalNotificationManager::CancelLocalNotification(int id) {
    std::erase_if(localNotificationData.pendingNotifications,
                  [id](const ZibLocalNotificationTemplate& each) { return each.id == id; });
    ZibFirebaseCrashlytics::SendLog("Cancel Notification with id " + std::to_string(id));
    savePending = true;
}

void ZibLocalNotificationManager::CancelAllLocalNotifications() {
    localNotificationData.pendingNotifications.clear();
    ZibFirebaseCrashlytics::SendLog("Cancel All Notification");
    savePending = true;
}

void ZibLocalNotificationManager::OnRewardCollected(int id) {
    for (ZibLocalNotificationTemplate& each : localNotificationData.pendingNotifications)
        if (each.id == id) {
            each.rewardCollected = true;
            break;
        }
    SaveNotifications();
}

void ZibLocalNotificationManager::ZibUpdate() {
    if (savePending)
        SaveNotifications();
}

void ZibLocalNotificationManager::SaveNotifications() {
    App().obscuredStore->SetText(PP_KEY, ZibJsonConvert::SerializeObjectIgnoreNull(localNotificationData));
    savePending = false;
}

} // namespace orbrush
