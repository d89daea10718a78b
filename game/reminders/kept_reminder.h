#pragma once

#include "game/core/singleton.h"

#include <functional>
#include <optional>

namespace orbrush {

/// To join: the calendar, with a reminder on the desktop.
/// The one reminder of its kind that waits for a feature. Its number outlives the game, and when all were
/// taken back, as at each start, it comes anew. The feature says how it is scheduled, and
/// LocalNotifications::NONE when there is nothing to remind of now:
///
///     KeptReminder reminder{"PassManager.NotificationId", [this] {
///         return IsOver() ? LocalNotifications::NONE :
///         LocalNotifications::Instance()->ScheduleReminder("SeasonPass", SecondsLeft());
///     }};
///     ...
///     reminder.KeepFor(*this); // in Init
class KeptReminder {
public:
    enum Moment {
        ON_A_DATE,    // which stays the same, however often it is scheduled
        AFTER_A_VISIT // each puts it off, and once it has come, the next visit doesn't bring it again
    };
    KeptReminder(const char* key, std::function<int()> schedule, Moment moment = ON_A_DATE)
        : key(key), schedule(std::move(schedule)), moment(moment) {}

    void KeepFor(Component& feature);
    bool IsPending() const;
    /// In place of any earlier one.
    void Schedule() const;
    /// The same one, by how things stand now.
    void Renew() const;
    void Cancel() const;

private:
    int Id() const;
    void SetId(int id) const;
    std::string DueKey() const;
    bool HasCome() const;

    const char* key; // of its number, in the player's saves
    std::function<int()> schedule;
    Moment moment;
};

} // namespace orbrush
