#pragma once

#include "game/tournament/tourney_records.h"

namespace orbrush {

class Component;

/// Which reminders wait for a tournament. The names are those of the saved record.
struct TourneyNotification {
    static constexpr int NONE = -1;
    std::string TourneyId;
    DateTime EndDate;
    int TourneyEndWarningNotificationId = NONE, TourneyStartNotificationId = NONE,
        TourneyEndNotificationId = NONE;
    static void Describe(Members& members);
};

/// Three reminders for each tournament: a day before its end, at its end for the prizes, and on the morning
/// after for the next one.
class TourneyReminders {
public:
    static constexpr const char* PP_KEY = "TournamentManger.Notification";

    /// For the manager, when it begins.
    void KeepFor(Component& manager);
    /// Schedules them once.
    void Schedule(const TourneyInfo& tourney);

private:
    void Renew(Component& manager);
    void ScheduleAll();
    void Cancel();

    TourneyNotification notification;
};

} // namespace orbrush
