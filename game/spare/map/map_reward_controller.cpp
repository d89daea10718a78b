#include "game/spare/map/map_reward_controller.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/motion/path.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/object/routine.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<MapRewardController> MAP_REWARD_CONTROLLER("MapRewardController");
} // namespace

void MapRewardController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, MapRewardController, destination, item, sprite, gap, effectDuration, spread, lastAbove,
                    waitSecBeforeMove, moveType, othertoSpawn);
    m.Operation("Show", &MapRewardController::ShowSome);
}

void MapRewardController::Show(int newCount, std::function<void()> onComplete,
                               const Ref<Object>& newDestination) {
    if (newCount <= 0)
        return;
    if (newDestination)
        destination = newDestination;
    count = newCount;
    sharedDuration = effectDuration / float(count);
    OnComplete = std::move(onComplete);
    StartRoutine(Burst());
}

Routine MapRewardController::Burst() {
    constexpr float DEPTH_STEP = 0.05f;
    instancesQueue.clear();
    for (int i = 0; i < count; ++i)
        if (const Ref<Object> copy = item.Copy(&GetObject())) {
            copy->SetActive(false);
            copy->GetBelow<Image>(true)->sprite = sprite;
            instancesQueue.push_back(copy);
        }
    const std::vector<Ref<Object>> burst = instancesQueue; // another may begin meanwhile
    for (size_t i = 0; i < burst.size(); ++i) {
        const float aside = App().random.Range(-spread, spread);
        burst[i]->SetPosition(GetObject().Position() +
                              Vec3(aside, 0, (lastAbove ? -DEPTH_STEP : DEPTH_STEP) * float(i)));
        MoveItemToDestination(burst[i], effectDuration, false, i + 1 == burst.size());
        co_await Seconds(gap);
    }
}

void MapRewardController::MoveItemToDestination(const Ref<Object>& shown, float travelTime, bool unscaledTime,
                                                bool last) {
    constexpr float POP_TIME = 0.4f;
    shown->SetActive(true);
    shown->SetLocalAngles({});
    Tween(shown).Scale(1, POP_TIME).SetEase(Ease::InBack).SetRealTime(unscaledTime);
    Tween(shown).After(waitSecBeforeMove, [=, this] {
        if (destination)
            Fly(shown, travelTime, unscaledTime, last);
    });
}

void MapRewardController::Fly(const Ref<Object>& shown, float travelTime, bool unscaledTime, bool last) {
    const Vec3 from = shown->Position(), to = destination->Position(), here = GetObject().Position();
    const float bend = to.x <= here.x && to.y > here.y ? -1.0f : 1.0f;
    Tween(shown)
        .Move(Path::Bezier(from, to + Vec3(bend, 0), to, to), travelTime)
        .SetEase(moveType)
        .SetRealTime(unscaledTime)
        .OnComplete([=, this] { Arrive(shown, last); });
}

void MapRewardController::Arrive(const Ref<Object>& shown, bool last) {
    constexpr float EFFECT_TIME = 3;
    if (last) {
        if (const auto complete = std::exchange(OnComplete, nullptr))
            complete();
        if (const Ref<Object> effect = othertoSpawn.Copy(GetObject().GetParent())) {
            effect->SetPosition(shown->Position());
            effect->Destroy(EFFECT_TIME);
        }
    }
    shown->Destroy();
}

} // namespace orbrush
