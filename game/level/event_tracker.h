#pragma once

#include "game/progress/level_kind.h"

#include <functional>

namespace orbrush {

/// Live events measure how long the player is in levels while they run. Each joins in once, when its manager
/// begins, for one kind of level. Levels of the bonus world count for none:
///
///     EventTracker::Follow(LevelKind::USUAL, {.isLive = [this] { return IsEventLive(); },
///                                                .startSessionTimer = [this] { StartSessionTimer(); },
///                                                .stopSessionTimer = [this] { StopSessionTimer(); }});
class EventTracker {
public:
    struct Event {
        std::function<bool()> isLive; // asked at the start and at the end of a level
        std::function<void()> startSessionTimer, stopSessionTimer;
    };
    static void Follow(const std::string& levelKind, Event event);

    // For whoever watches the levels.
    static void OnLevelStart();
    static void OnLevelEnd();

private:
    static void TellAll(std::function<void()> Event::*operation);
};

} // namespace orbrush
