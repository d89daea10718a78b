#include "game/reminders/kept_reminder.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/preferences.h"
#include "game/reminders/local_notifications.h"
#include "platform/notifications/notifications.h"

namespace orbrush {
namespace {

DateTime DueTimeOf(int id) {
    NotificationList list = App().Service<Notifications>().File().Read();
    const Notification* found = list.Find(id);
    return found ? DateTime::FromUnix(found->fireTime) : DateTime();
}

} // namespace

int KeptReminder::Id() const {
    return App().obscuredStore->GetInt(key, LocalNotifications::NONE);
}

void KeptReminder::SetId(int id) const {
    if (Id() != id)
        App().obscuredStore->SetInt(key, id);
}

bool KeptReminder::IsPending() const {
    return Id() != LocalNotifications::NONE;
}

/// When it hears that all are taken back, they are about to go. Most features begin after that.
void KeptReminder::KeepFor(Component& feature) {
    const auto renew = [this, &feature] {
        SetId(LocalNotifications::NONE);
        feature.Delay(1, [this] { Renew(); });
    };
    LocalNotifications::NotificationCancel.Add(&feature, renew);
    if (LocalNotifications::HasInstance() &&
        LocalNotifications::Instance()->IsNotificationInitializeInThisSession)
        renew();
}

void KeptReminder::Schedule() const {
    Cancel();
    SetId(schedule());
    if (moment == AFTER_A_VISIT)
        ZibObscuredPrefs::SetDate(DueKey(), DueTimeOf(Id()));
}

void KeptReminder::Renew() const {
    if (!HasCome())
        Schedule();
}

std::string KeptReminder::DueKey() const {
    return std::string(key) + ".Due";
}

/// The desktop's list doesn't tell: at the start all are taken from it, also what has been seen.
bool KeptReminder::HasCome() const {
    const DateTime due = moment == AFTER_A_VISIT ? ZibObscuredPrefs::GetDate(DueKey()) : DateTime();
    return due != DateTime() && due.ToUnix() <= App().Service<Notifications>().Now();
}

void KeptReminder::Cancel() const {
    if (IsPending())
        LocalNotifications::Instance()->CancelLocalNotification(Id());
    SetId(LocalNotifications::NONE);
}

} // namespace orbrush
