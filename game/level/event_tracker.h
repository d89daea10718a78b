#pragma once

#include "game/progress/level_kind.h"

#include <functional>
#include <optional>
#include <string>
#include <utility>

namespace orbrush {

/// To join: the calendar, with the time that is spent in levels while an event runs.
/// Measures how long the player is in levels while a live event runs. Each joins in once, when its manager
/// begins, for one kind of level. Levels of the bonus world count for none:
///
///     EventTracker::Follow(LevelKind::USUAL, record, [this] { return IsEventLive(); }, [this] { Save(); });
class EventTracker {
public:
    struct Event {
        std::function<bool()> isLive; // asked at the start and at the end of a level
        std::function<void(int seconds)> addTime;
    };
    static void Follow(const std::string& levelKind, Event event);
    /// The same for an event that keeps a record while it runs. Its manager outlives all levels.
    template <class Record>
    static void Follow(const std::string& levelKind, std::optional<Record>& record,
                       std::function<bool()> isLive, std::function<void()> save) {
        const auto addTime = [&record, save = std::move(save)](int seconds) {
            if (!record)
                return;
            record->TimeSpentInSec += seconds;
            save();
        };
        Follow(levelKind, {std::move(isLive), addTime});
    }

    // For whoever watches the levels.
    static void OnLevelStart();
    static void OnLevelEnd();
};

} // namespace orbrush
