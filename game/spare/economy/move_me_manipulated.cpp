#include "game/spare/economy/move_me_manipulated.h"

#include "engine/draw/canvas.h"
#include "engine/motion/path.h"
#include "engine/motion/tween.h"
#include "game/core/audio_source.h"
#include "game/economy/gifts/move_me.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<MoveMeManipulated> MOVE_ME_MANIPULATED("MoveMeManipulated");
} // namespace

void MoveMeManipulated::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, MoveMeManipulated, destination, travelTime, delay, toSpawn, audioSource, manipulate,
                    showTime, closeTime, destroyOnReach, autoShow);
}

void MoveMeManipulated::OnCreated() {
    cg = GetObject().Get<CanvasGroup>();
}

void MoveMeManipulated::OnEnabled() {
    if (autoShow)
        Show(nullptr);
}

void MoveMeManipulated::OnDisabled() {
    App().tweens.Cancel(GetObject());
    Complete();
}

void MoveMeManipulated::Show(Vec3 destinationPos, Action onComplete) {
    if (onComplete)
        OnReachDestination = std::move(onComplete);
    cg->alpha = 0;
    if (!GetObject().IsActive()) {
        autoShow = false; // being shown here would fly it twice
        GetObject().SetActive(true);
    }
    Tween(this).Alpha(1, showTime).SetDelay(delay).OnComplete([=, this] { Fly(destinationPos); });
}

void MoveMeManipulated::Fly(Vec3 destinationPos) {
    const Path way =
        Path::Bezier(GetObject().Position(), destinationPos + manipulate, destinationPos, destinationPos);
    Tween(this).Move(way, travelTime).OnComplete([this] { Arrive(); });
}

void MoveMeManipulated::Arrive() {
    if (audioSource)
        audioSource->Play();
    SpawnEffect(toSpawn, GetObject(), MoveMe::EFFECT_TIME);
    if (destroyOnReach)
        Tween(this).Alpha(0, closeTime).OnComplete([this] { GetObject().Destroy(); });
    Complete();
}

void MoveMeManipulated::Complete() {
    if (Action complete = std::exchange(OnReachDestination, nullptr))
        complete();
}

} // namespace orbrush
