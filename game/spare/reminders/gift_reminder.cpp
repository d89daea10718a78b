#include "game/spare/reminders/gift_reminder.h"

#include "engine/base/log.h"
#include "engine/reflect/describe.h"
#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/setting.h"
#include "game/reminders/local_notifications.h"
#include "game/reminders/pending_notifications.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr const char* PP_KEY_NOTI_NUM = "LocalNotifications.NotiNumber";
constexpr const char* PP_KEY_TEXTS = "LocalNotifications.ImmidiateLocalNotificationMessages";
constexpr int IMMEDIATE_NOTI_THRESHOLD = 3, DELAY = 300; // seconds
constexpr const char* ICON = "gift";

/// Which texts were shown, so that each has its turn.
struct Rotation {
    struct Entry {
        int index = -1;
        bool isShown = false;
        std::string localNotificationMessage, localNotificationIconName;
        static void Describe(Members& m) {
            m.Add("index", &Entry::index);
            m.Add("isShown", &Entry::isShown);
            m.Add("localNotificationMessage", &Entry::localNotificationMessage);
            m.Add("localNotificationIconName", &Entry::localNotificationIconName);
        }
    };
    std::vector<Entry> localNotificationDatas;
    static void Describe(Members& m) { m.Add("localNotificationDatas", &Rotation::localNotificationDatas); }
};

Rotation NewRotation(const std::vector<std::string>& texts) {
    Rotation rotation;
    for (size_t i = 0; i < texts.size(); ++i)
        rotation.localNotificationDatas.push_back({int(i), false, texts[i], ICON});
    return rotation;
}

/// One that wasn't shown yet, by chance; when all were, the first.
Rotation::Entry* Pick(Rotation& rotation) {
    std::vector<Rotation::Entry*> left;
    for (Rotation::Entry& each : rotation.localNotificationDatas)
        if (!each.isShown)
            left.push_back(&each);
    return left.empty() ? &rotation.localNotificationDatas.front() : left[App().random.Next() % left.size()];
}

} // namespace

void GiftReminder::Init() {
    firstTimeLaunchTime = App().DeviceTime();
}

void GiftReminder::CancelImmideateNotifications() {
    LocalNotifications::Instance()->CancelLocalNotification(LocalNotifications::ImmediateNotificationId());
}

int GiftReminder::ImmediateNotificationNumber() {
    return App().obscuredStore->GetInt(PP_KEY_NOTI_NUM);
}
bool GiftReminder::ImmediateNotificationRedeemed() {
    return App().obscuredStore->GetBool(LocalNotifications::PP_KEY_NOTI_REDEEMED);
}

bool GiftReminder::isMinimumOneMinutePassed() {
    const DateTime now = App().DeviceTime();
    if ((now - firstTimeLaunchTime).TotalMinutes() < 1)
        return false;
    firstTimeLaunchTime = now;
    return true;
}

bool GiftReminder::CanSheduleImmideate() {
    return isMinimumOneMinutePassed() && ImmediateNotificationNumber() < IMMEDIATE_NOTI_THRESHOLD &&
           !ImmediateNotificationRedeemed();
}

void GiftReminder::ScheduleImmediateNotifications() {
    if (!CanSheduleImmideate())
        return;
    LogInfo("Notification Scheduled after 5 minutes");
    if (!ZibSetting::HasUserSetting() || !ZibSetting::Instance()->userSetting.notificationOn)
        return;
    PreferenceStore& store = *App().obscuredStore;
    if (store.GetText(PP_KEY_TEXTS).empty())
        ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_TEXTS, NewRotation(ImmediateNotificationMessages));
    auto rotation = ZibJsonConvert::DeserializeObscuredPrefs<Rotation>(PP_KEY_TEXTS);
    if (rotation.localNotificationDatas.empty())
        return;
    Rotation::Entry& entry = *Pick(rotation);
    if (size_t(entry.index) < ImmediateNotificationMessages.size()) // else there were more texts then
        entry.localNotificationMessage = ImmediateNotificationMessages[size_t(entry.index)];
    entry.isShown = true;
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_TEXTS, rotation);

    std::string title = TextStrings::Get(rowIds::ID_FREE_GIFT), text = entry.localNotificationMessage;
    if (ZibRandom::getRandomWeightageBool(75)) {
        title = "🏆 " + title + " 🏆";
        text += " 🥳";
    }
    NotificationMessage notification = LocalNotifications::GetTextNotificationMessage(DELAY, title, text);
    notification.BigIconName = entry.localNotificationIconName;
    const int id = LocalNotifications::Instance()->Schedule(notification);
    store.SetInt(LocalNotifications::PP_KEY_IMMEDIATE_NOTI, id);
    if (id == LocalNotifications::NONE)
        return; // what nobody will see doesn't count
    store.SetInt(PP_KEY_NOTI_NUM, ImmediateNotificationNumber() + 1);
    ZibLocalNotificationManager::Instance()->SaveNotificationLocal(id, title, text, DELAY, false);
}

} // namespace orbrush
