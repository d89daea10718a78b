#pragma once

#include <functional>

namespace orbrush {

/// Live events measure how long the player is in levels while they run. Each joins in once, when its manager
/// begins:
///
///     EventTracker::Follow(EventTracker::Usual, {.isLive = [this] { return IsEventLive(); },
///                                                .startSessionTimer = [this] { StartSessionTimer(); },
///                                                .stopSessionTimer = [this] { StopSessionTimer(); }});
class EventTracker {
public:
    enum Levels { Usual, LoveTale, Wager }; // levels of the bonus world count for none
    struct Event {
        std::function<bool()> isLive; // asked at the start and at the end of a level
        std::function<void()> startSessionTimer, stopSessionTimer;
    };
    static void Follow(Levels levels, Event event);

    // For whoever watches the levels.
    static void OnLevelStart();
    static void OnLevelEnd();

private:
    static void TellAll(std::function<void()> Event::*operation);
};

} // namespace orbrush
