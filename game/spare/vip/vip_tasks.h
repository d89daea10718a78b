#pragma once

#include "game/map/room/map_event_button.h"

namespace orbrush {

/// Where tasks for VIPs would join the game: it has none yet. Templates know the components by name.
struct VipTasks {
    static Signal<>& OnVIPTaskCompleted() { return News().completed; }
    static Signal<>& VIPNewTaskBegin() { return News().begun; }

private:
    struct Announcements {
        Signal<> completed, begun;
    };
    static Announcements& News() { return App().Service<Announcements>(); }
};

class SubscriptionVIPTaskButton final : public MapEventButton {};
class SubscriptionVIPTaskPopUp final : public Component {};
class SubscriptionVIPTaskUI final : public Component {}; // one task in it

} // namespace orbrush
