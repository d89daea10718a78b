#include "game/reminders/kept_reminder.h"

#include "engine/store/obscured_store.h"
#include "game/reminders/local_notifications.h"

namespace orbrush {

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
        feature.Delay(1, [this] { Schedule(); });
    };
    LocalNotifications::NotificationCancel.Add(&feature, renew);
    if (LocalNotifications::HasInstance() &&
        LocalNotifications::Instance()->IsNotificationInitializeInThisSession)
        renew();
}

void KeptReminder::Schedule() const {
    Cancel();
    SetId(schedule());
}

void KeptReminder::Cancel() const {
    if (IsPending())
        LocalNotifications::Instance()->CancelLocalNotification(Id());
    SetId(LocalNotifications::NONE);
}

} // namespace orbrush
