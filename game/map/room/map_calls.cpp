#include "game/map/room/map_calls.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/object/component_type.h"
#include "engine/ui/press_check.h"
#include "game/map/level_select_controller.h"
#include "game/map/show_ad_popup.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<MapCalls> MAP_CALLS("MapCalls");

constexpr float HOP_TIME = 0.14f, HOP_HEIGHT = 12; // up, and as long down
constexpr int HOPS = 3;
constexpr float RING_TIME = 1.2f;
constexpr float GLANCE = 0.25f; // how often it looks whether anybody wants to call

} // namespace

void MapCalls::Offer(MapCall call, Ref<Object> thing, std::function<bool()> wants) {
    const auto after = std::upper_bound(callers.begin(), callers.end(), call,
                                        [](MapCall a, const Caller& b) { return a < b.call; });
    callers.insert(after, {call, thing, std::move(wants)});
}

void MapCalls::Rest(float seconds) {
    restsUntil = std::max(restsUntil, App().clock.realTime + seconds);
}

void MapCalls::OnStarted() {
    Rest(PAUSE);
    StartRoutine(TakeTurns());
}

bool MapCalls::Caller::IsReady() const {
    return calls < TIMES && thing && thing->IsActiveInTree() && wants() && CanPress(*thing);
}

bool MapCalls::IsQuiet() {
    return !ShowAdPopup::IsPopUpOpen() && LevelSelectController::NewUnlockedLevel() == -1;
}

Routine MapCalls::TakeTurns() {
    for (;;) {
        co_await RealSeconds(GLANCE);
        if (App().clock.realTime < restsUntil || !IsQuiet())
            continue;
        const auto next =
            std::find_if(callers.begin(), callers.end(), [](const Caller& c) { return c.IsReady(); });
        if (next == callers.end())
            continue;
        ++next->calls;
        Call(*next->thing);
        Rest(PAUSE);
    }
}

void MapCalls::Call(Object& thing) {
    const Ref<Object> ring = App().templates.Make("map/CallRing", thing.GetParent());
    ring->SetSiblingIndex(thing.SiblingIndex());
    ring->SetPosition(thing.Position());
    ring->Destroy(RING_TIME);
    const float rest = thing.AnchoredPosition().y;
    Tween(thing)
        .MoveAnchored(Axis::Y, rest + HOP_HEIGHT, HOP_TIME)
        .SetEase(Ease::OutQuad)
        .SetPingPong(HOPS)
        .SetRealTime();
}

} // namespace orbrush
