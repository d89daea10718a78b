#pragma once

#include "game/progress/level_kind.h"

#include <functional>
#include <string>

namespace orbrush {

/// Measures how long the player is in levels while a live event runs. Each joins in once, when its manager
/// begins, for one kind of level. Levels of the bonus world count for none:
///
///     EventTracker::Follow(LevelKind::USUAL, {.isLive = [this] { return IsEventLive(); },
///                                             .addTime = [this](int seconds) {
///                                                 record.TimeSpentInSec += seconds;
///                                                 Save();
///                                             }});
class EventTracker {
public:
    struct Event {
        std::function<bool()> isLive; // asked at the start and at the end of a level
        std::function<void(int seconds)> addTime;
    };
    static void Follow(const std::string& levelKind, Event event);

    // For whoever watches the levels.
    static void OnLevelStart();
    static void OnLevelEnd();
};

} // namespace orbrush
