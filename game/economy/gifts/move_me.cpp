#include "game/economy/gifts/move_me.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "game/ui/text/zib_text.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<MoveMe> MOVE_ME("MoveMe");
} // namespace

void SpawnEffect(const ObjectTemplate& effect, const Object& place, float seconds) {
    if (Ref<Object> copy = effect.Copy(place.GetParent())) {
        copy->SetPosition(place.Position());
        copy->Destroy(seconds);
    }
}

void MoveMe::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, MoveMe, destination, maxSize, minSize, delay, travelTime, counter, toSpawn, moveType,
                    autoShow, showTime);
}

void MoveMe::OnCreated() {
    cg = GetObject().Get<CanvasGroup>();
    GetObject().SetLocalScale(minSize);
}

void MoveMe::OnEnabled() {
    if (autoShow)
        Show("0", nullptr, false);
}

void MoveMe::OnDisabled() {
    App().tweens.Cancel(GetObject());
}

void MoveMe::SetPicture(const Picture& picture) {
    if (const Ref<Object> shown = GetObject().FindBelow("Picture"))
        shown->Get<Image>()->sprite = picture;
}

void MoveMe::Show(const std::string& countStr, Action award, bool unscaledTime) {
    SetupItem(countStr, std::move(award));
    MoveItemToDestination(unscaledTime);
}

void MoveMe::Show(const std::string& countStr, Vec3 secondaryPoint, float secondDuration,
                  Action onReachSecond, Action award, bool unscaledTime) {
    SetupItem(countStr, std::move(award));
    MoveItemToSecondaryPoint(secondaryPoint, secondDuration, unscaledTime, [=, this] {
        if (onReachSecond)
            onReachSecond();
        MoveItemToDestination(unscaledTime);
    });
}

void MoveMe::SetupItem(const std::string& countStr, Action award) {
    GetObject().SetActive(true);
    toAward = std::move(award);
    if (counter)
        counter->Set(countStr);
}

void MoveMe::SetupItemInBurst(const std::string& countStr, Action award, bool unscaledTime, Action callback) {
    SetupItem(countStr, std::move(award));
    cg->alpha = 0;
    Tween(this).Alpha(1, showTime).SetRealTime(unscaledTime).OnComplete(std::move(callback));
}

Vec3 MoveMe::ToParent(Vec3 place) const {
    const Object* parent = GetObject().GetParent();
    const Vec2 local = parent ? parent->ToLocal({place.x, place.y}) : Vec2(place.x, place.y);
    return {local.x, local.y, GetObject().LocalPosition().z};
}

void MoveMe::MoveItemToSecondaryPoint(Vec3 point, float duration, bool unscaledTime, Action callback,
                                      const Curve& ease) {
    Tween(this)
        .MoveLocal(ToParent(point), duration)
        .SetEase(ease)
        .SetRealTime(unscaledTime)
        .OnComplete(std::move(callback));
}

void MoveMe::MoveItemToDestination(bool unscaledTime) {
    Tween(this).Scale(maxSize, GROW_TIME).SetRealTime(unscaledTime).OnComplete([=, this] {
        Tween(this).Scale(minSize, travelTime).SetDelay(delay).SetRealTime(unscaledTime);
        // The destination may still be sliding in, and the camera may move.
        const Vec3 from = GetObject().LocalPosition();
        Tween(this)
            .Value(0, 1, travelTime,
                   [=, this](float part) {
                       if (destination)
                           GetObject().SetLocalPosition(Lerp(from, ToParent(destination->Position()), part));
                   })
            .SetEase(moveType)
            .SetDelay(delay)
            .SetRealTime(unscaledTime)
            .OnComplete([this] { Arrive(); });
    });
}

void MoveMe::Arrive() {
    if (Action award = std::exchange(toAward, nullptr))
        award();
    SpawnEffect(toSpawn, GetObject(), EFFECT_TIME);
    GetObject().Destroy();
}

} // namespace orbrush
