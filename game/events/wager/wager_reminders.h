#pragma once

#include "game/core/singleton.h"
#include "game/reminders/kept_reminder.h"
#include "game/text/localization.h"

namespace orbrush {

/// That the weekend's wager has begun, is almost over, and is over.
class WagerReminders : public ZibSingleton<WagerReminders> {
public:
    WagerReminders();
    /// An event has begun, is paid for, or is settled.
    void Renew();
    void Init() override;

private:
    static int Remind(DateTime when, int leastSeconds, rowIds message);
    KeptReminder start, almostOver, end;
};

} // namespace orbrush
