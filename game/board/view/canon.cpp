/*
 * Turns the barrel, kicks it back and brings it upright, all in game time. ResetCanon() starts a
 * wait, after which OnStep() turns the barrel; RotateCanon() calls that off. The recoil runs
 * beside this and only moves the barrel's place.
 */
#include "game/board/view/canon.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {
const ComponentName<Canon> CANON("Canon");
constexpr float UPRIGHT_TIME = 0.25f;
constexpr float RECOIL_WAY = 0.14f; // world units
} // namespace

void Canon::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("ResetCanon", &Canon::ResetCanon);
    m.Operation("Recoil", &Canon::Recoil);
}

void Canon::OnStarted() {
    place = GetObject().LocalPosition();
}

void Canon::RotateCanon(float angle) {
    isResting = false;
    GetObject().SetAngle(angle - 90);
}

void Canon::ResetCanon(float delay) {
    delayDuration = delay;
    startTime = App().clock.gameTime;
    isResting = inDelay = true;
}

void Canon::OnStep() {
    if (recoil > 0) {
        recoil = std::max(recoil - App().clock.GameStep() * 5, 0.0f);
        // Measured from the resting place, so that errors don't add up. The kick lasts 0.2 s;
        // halfway it is 0.14 * 0.25 = 0.035 units.
        GetObject().SetLocalPosition(place - Vec3(GetObject().Up() * (RECOIL_WAY * recoil * recoil)));
    }
    if (!isResting)
        return;
    const float passed = float(App().clock.gameTime - startTime);
    if (inDelay) {
        if (passed >= delayDuration) {
            // From here the clock counts the turning, no longer the wait.
            startTime = App().clock.gameTime;
            inDelay = false;
        }
        return;
    }
    const float part = Clamp(passed, 0, UPRIGHT_TIME);
    GetObject().SetUp(Lerp(GetObject().Up(), Vec2{0, 1}, part));
    if (part == UPRIGHT_TIME)
        GetObject().SetLocalAngles({});
}

} // namespace orbrush
