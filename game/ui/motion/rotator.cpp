#include "game/ui/motion/rotator.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<Rotator> ROTATOR("Rotator");

} // namespace

void Rotator::Describe(Members& members) {
    Component::Describe(members);
    members.Add("speed", &Rotator::speed);
}

void Rotator::OnStep() {
    const Vec3 angles = GetObject().LocalAngles();
    GetObject().SetLocalAngles(
        {angles.x, angles.y, std::fmod(angles.z + speed * App().clock.GameStep(), 360.0f)});
}

} // namespace orbrush
