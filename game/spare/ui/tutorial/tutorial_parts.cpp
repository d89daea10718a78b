/*
 * Places the moving parts of a tutorial: one component keeps its object on a marker, one hands out
 * a position shared through an application service, and one sets its object on a circle around a
 * centre, turned towards it.
 */
#include "game/spare/ui/tutorial/tutorial_parts.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<TutorialPostionSetter> POSITION_SETTER("TutorialPostionSetter");
const ComponentName<TutorialOverlayPositioner> OVERLAY_POSITIONER("TutorialOverlayPositioner");
const ComponentName<PointingHand> POINTING_HAND("PointingHand");

constexpr float SAME_PLACE = 1e-5f;

struct LastPlace {
    Vec3 position;
};

} // namespace

// --- TutorialPostionSetter, TutorialOverlayPositioner

void TutorialPostionSetter::Describe(Members& members) {
    Component::Describe(members);
    members.Add("newPos", &TutorialPostionSetter::newPos);
}

void TutorialPostionSetter::OnStep() {
    const Vec3 place = newPos->Position();
    // Differences below 0.00001 are ignored, so an object already in place is not moved again on
    // every step.
    if ((place - GetObject().Position()).Length() >= SAME_PLACE)
        GetObject().SetPosition(place);
}

void TutorialOverlayPositioner::Describe(Members& members) {
    Component::Describe(members);
    members.Add("winePower", &TutorialOverlayPositioner::winePower);
}

Vec3& TutorialOverlayPositioner::position() {
    // This refers to the shared value itself, so assigning to the result changes it for every
    // caller.
    return App().Service<LastPlace>().position;
}

// --- PointingHand

void PointingHand::Describe(Members& members) {
    Component::Describe(members);
    members.Add("center", &PointingHand::center);
}

void PointingHand::Set(float angle, float radius) {
    StartRoutine(Place(angle, radius));
}

Routine PointingHand::Place(float angle, float radius) {
    co_await EndOfFrame();
    co_await EndOfFrame();
    // Read after both waits, so a centre that the layout moved in the meantime counts with its new
    // place.
    const Vec2 middle = center->Position().XY();
    // An angle of 90 and a radius of 2 give about (0, 2): the object stands 2 above the centre,
    // and its up axis, set to the opposite, points down at it.
    const Vec2 way = Vec2{std::cos(angle * DEGREES), std::sin(angle * DEGREES)} * radius;
    GetObject().SetPosition(Vec3(middle + way, GetObject().Position().z));
    // A radius of 0 leaves no direction to turn to, so the rotation stays as it was.
    if (radius != 0)
        GetObject().SetUp(-way);
}

} // namespace orbrush
