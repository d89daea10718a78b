#pragma once

#include "game/progress/level_kind.h"

#include <functional>
#include <string>
#include <utility>

namespace orbrush {

/// To join: the calendar, with the time that is spent in levels while an event runs.
/// Measures how long the player is in levels while a live event runs. Each joins in once, when its manager
/// begins, for one kind of level. Levels of the bonus world count for none:
///
///     EventTracker::Follow(LevelKind::USUAL, record, [this] { return IsEventLive(); });
class EventTracker {
public:
    struct Event {
        std::function<bool()> isLive; // asked at the start and at the end of a level
        std::function<void(int seconds)> addTime;
    };
    static void Follow(const std::string& levelKind, Event event);
    /// The same for an event that keeps an EventRecord while it runs. Its manager outlives all levels.
    template <class Record>
    static void Follow(const std::string& levelKind, Record& record, std::function<bool()> isLive) {
        const auto addTime = [&record](int seconds) {
            if (!record)
                return;
            record->TimeSpentInSec += seconds;
            record.Save();
        };
        Follow(levelKind, {std::move(isLive), addTime});
    }

    // For whoever watches the levels.
    static void OnLevelStart();
    static void OnLevelEnd();
};

} // namespace orbrush
