#include "game/level/backdrop/drift.h"

#include "engine/app/application.h"
#include "engine/draw/graphic.h"
#include "engine/object/component_type.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<Drift> DRIFT("Drift");

float Wave(double time, float seconds, float shift = 0) {
    return std::sin(float(std::fmod(time / seconds, 1)) * 2 * PI + shift);
}

} // namespace

void Drift::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, Drift, way, seconds, back, turns, rest, start, bob, bobSeconds, rock, rockSeconds,
                    spin, flap, flapSeconds);
}

void Drift::OnEnabled() {
    if (!std::exchange(isPlaced, true)) {
        place = GetObject().LocalPosition();
        angles = GetObject().LocalAngles();
        scale = GetObject().LocalScale();
    }
    OnStep();
}

void Drift::OnStep() {
    const float pass = seconds * (back ? 2.0f : 1.0f), whole = pass + rest;
    const double time = App().clock.gameTime + double(start) * whole;
    const float now = float(std::fmod(time, whole));
    if (rest > 0)
        if (const Ref<Graphic> graphic = GetObject().Get<Graphic>())
            graphic->SetEnabled(now < pass);
    if (now >= pass)
        return;
    const bool returns = back && now > seconds;
    // Who comes back slows down before turning.
    const float part = back ? 0.5f - 0.5f * std::cos(now / seconds * PI) : now / seconds;
    const Vec2 sway{bob.x * Wave(time, bobSeconds * 1.7f), bob.y * Wave(time, bobSeconds)};
    GetObject().SetLocalPosition(place + Vec3(way * part + sway));
    const float turn = rock * Wave(time, rockSeconds, 1) +
                       spin * float(std::fmod(time, spin == 0 ? 1 : 360 / std::abs(spin)));
    if (rock != 0 || spin != 0)
        GetObject().SetLocalAngles({angles.x, angles.y, angles.z + turn});
    if (flap < 1 || turns) {
        const float width = flap < 1 ? Lerp(flap, 1, std::abs(Wave(time, 2 * flapSeconds))) : 1;
        GetObject().SetLocalScale({scale.x * width * (turns && returns ? -1.0f : 1.0f), scale.y, scale.z});
    }
}

} // namespace orbrush
