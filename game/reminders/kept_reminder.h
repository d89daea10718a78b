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
///         LocalNotifications::Instance()->ScheduleSeasonPass(SecondsLeft());
///     }};
///     ...
///     reminder.KeepFor(*this); // in Init
class KeptReminder {
public:
    KeptReminder(const char* key, std::function<int()> schedule) : key(key), schedule(std::move(schedule)) {}

    void KeepFor(Component& feature);
    bool IsPending() const;
    /// In place of any earlier one.
    void Schedule() const;
    void Cancel() const;

private:
    int Id() const;
    void SetId(int id) const;

    const char* key; // of its number, in the player's saves
    std::function<int()> schedule;
};

} // namespace orbrush
