#pragma once

#include "engine/store/obscured_store.h"
#include "game/reminders/local_notifications.h"

namespace orbrush {

/// The one reminder of a full piggy bank, whose number outlives the game.
class PiggyReminder {
public:
    explicit PiggyReminder(const char* key) : key(key) {}

    bool IsPending() const { return Id() != LocalNotifications::NONE; }
    /// In place of any earlier one.
    void Schedule(int seconds) const {
        Cancel();
        SetId(LocalNotifications::Instance()->SchedulePiggyBank(seconds));
    }
    void Cancel() const {
        if (IsPending())
            LocalNotifications::Instance()->CancelLocalNotification(Id());
        Forget();
    }
    /// It was taken back with all others.
    void Forget() const {
        if (IsPending())
            SetId(LocalNotifications::NONE);
    }

private:
    int Id() const { return App().obscuredStore->GetInt(key, LocalNotifications::NONE); }
    void SetId(int id) const { App().obscuredStore->SetInt(key, id); }

    const char* key;
};

} // namespace orbrush
