#pragma once

#include "engine/base/date_time.h"

namespace orbrush {

/// To join: the calendar, with the time in which an event is live.
/// When an event runs. It is live from its first moment on, and no longer when its end is now. Records keep
/// the two dates by names of their own:
///
///     bool IsLive() const { return EventWindow{StartTime, EndTime}.IsLive(); }
struct EventWindow {
    DateTime start, end;

    bool IsLive() const; // on the trusted clock
    bool IsLiveAt(DateTime time) const;
};

} // namespace orbrush
