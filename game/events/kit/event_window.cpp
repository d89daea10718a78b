#include "game/events/kit/event_window.h"

#include "game/core/time/unbiased_time.h"

namespace orbrush {

bool EventWindow::IsLive() const {
    return IsLiveAt(ZibUnbiasedTime::UtcNow());
}

/// No event is planned ahead: its start lies there when a fast clock was set right since. Then it goes on,
/// unless that clock was wrong by more than the event takes.
bool EventWindow::IsLiveAt(DateTime time) const {
    const TimeSpan length = end - start;
    return start - length <= time && time < end;
}

} // namespace orbrush
