#pragma once

#include "engine/object/component.h"

#include <utility>

namespace orbrush {

/// A component that listens only while the game is in front: AddEvents and RemoveEvents always alternate,
/// beginning with AddEvents on its first frame.
class ZibEventsBehaviour : public Component {
public:
    virtual void RemoveEvents() {}
    virtual void AddEvents() {}

    void OnStarted() override { AddEventsInternal(); }
    void OnDestroyed() override { RemoveEventsInternal(); }
    void OnQuit() override { RemoveEventsInternal(); }
    void OnPause(bool paused) override { paused ? RemoveEventsInternal() : AddEventsInternal(); }

    void AddEventsInternal() {
        if (!std::exchange(eventsAdded, true))
            AddEvents();
    }
    void EnsureAdd() { AddEventsInternal(); }
    void RemoveEventsInternal() {
        if (std::exchange(eventsAdded, false))
            RemoveEvents();
    }

private:
    bool eventsAdded = false;
};

} // namespace orbrush
