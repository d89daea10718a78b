#pragma once

#include "engine/object/notice.h"
#include "game/map/room/map_event_button.h"

namespace orbrush {

/// Where tasks for VIPs would join the game: it has none yet. Templates know the components by name.
struct VipTasks {
    static constexpr Notice<> OnVIPTaskCompleted;
    static constexpr Notice<> VIPNewTaskBegin;

private:
};

class SubscriptionVIPTaskButton final : public MapEventButton {};
class SubscriptionVIPTaskPopUp final : public Component {};
class SubscriptionVIPTaskUI final : public Component {}; // one task in it

} // namespace orbrush
