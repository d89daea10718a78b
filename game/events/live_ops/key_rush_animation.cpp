#include "game/events/live_ops/key_rush_animation.h"

#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/events/live_ops/live_ops_view.h"

namespace orbrush {
namespace {
const ComponentName<KeyRushAnimation> KEY_RUSH_ANIMATION("KeyRushAnimation");
constexpr float ENTRY_TIME = 0.7f, OPEN_TIME = 3.2f, BEFORE_OPENED = 0.8f, OPENED_TIME = 3;
} // namespace

void KeyRushAnimation::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, KeyRushAnimation, skeleton, treasure);
}

Routine KeyRushAnimation::Show() {
    skeleton->Play("Entry");
    co_await Seconds(ENTRY_TIME);
    skeleton->Play("Open");
    co_await Seconds(OPEN_TIME);
    if (liveOpsView)
        liveOpsView->OpenKeyEventChest(treasure->Position());
    co_await Seconds(BEFORE_OPENED);
    skeleton->Play("Opened");
    co_await Seconds(OPENED_TIME);
    GetObject().Destroy();
}

} // namespace orbrush
