#pragma once

#include "engine/base/date_time.h"

namespace orbrush {

/// To join: the calendar, with the time in which an event is live.
/// When an event runs. It is live from its first moment on, and no longer when its end is now. An EventRecord
/// sees to that by itself; one that adds something says so:
///
///     bool IsLive() const { return IsEventStartNotified && EventWindow{StartTime, EndTime}.IsLive(); }
struct EventWindow {
    DateTime start, end;

    bool IsLive() const; // on the trusted clock
    bool IsLiveAt(DateTime time) const;
};

} // namespace orbrush
