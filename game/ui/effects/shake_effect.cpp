/*
 * Moves a set of objects together by one random offset a frame, then returns them to their places.
 * The routine fills the list of places, and PutBack empties it, at the end or on disabling.
 */
#include "game/ui/effects/shake_effect.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<ShakeEffect> SHAKE_EFFECT("ShakeEffect");
} // namespace

void ShakeEffect::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ShakeEffect, duration, magnitude, shakeObj);
    members.Operation("Shake", &ShakeEffect::ShakePlain);
}

void ShakeEffect::Shake() {
    if (!shaking)
        StartRoutine(Shake(shakeObj, duration, magnitude));
}

// The list is taken by value because the routine outlives the call that starts it.
Routine ShakeEffect::Shake(std::vector<Ref<Object>> gos, float seconds, float mag) {
    shaking = true;
    places.clear();
    for (const Ref<Object>& go : gos)
        if (go)
            places.emplace_back(go, go->LocalPosition());
    for (float elapsed = 0; elapsed < seconds; elapsed += App().clock.GameStep()) {
        const Vec2 offset{App().random.Range(-1.0f, 1.0f), App().random.Range(-1.0f, 1.0f)};
        // With mag 0.1, x and y each lie between -0.1 and 0.1; only z comes from the old place.
        for (auto& [go, place] : places)
            if (go)
                go->SetLocalPosition({offset.x * mag, offset.y * mag, place.z});
        co_await NextFrame();
    }
    PutBack();
}

void ShakeEffect::PutBack() {
    // Emptied while it is read, so a further call moves nothing.
    for (auto& [go, place] : std::exchange(places, {}))
        if (go)
            go->SetLocalPosition(place);
    shaking = false;
}

} // namespace orbrush
