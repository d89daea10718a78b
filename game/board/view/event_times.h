#pragma once

#include "game/board/board_event.h"

#include <vector>

namespace orbrush {

/// When the player sees what the rules tell. They resolve a chain of explosions in a few frames and let fall
/// what hung on it at once. For the eye each blast waits until the bubble that sets it off bursts, and
/// bubbles fall when their hold is gone.
class EventTimes {
public:
    /// Of all events of one step, in game time.
    std::vector<double> Of(const std::vector<BoardEvent>& events, double time);
    double LastPop() const { return lastPop; }

private:
    double TimeOf(const BoardEvent& event, const std::vector<BoardEvent>& events) const;
    double TimeOfPop(const BoardEvent& event) const;
    double TimeOfFall(const BoardEvent& event) const;

    double now = 0;
    double lastPop = 0;
    double lastBlast = 0; // a bolt or an explosion
    Vec2 blastFrom;
};

} // namespace orbrush
