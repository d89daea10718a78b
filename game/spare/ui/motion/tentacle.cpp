/*
 * Draws a line of points that trails behind a root. Each step wiggles, pins the first point to the
 * root, and then eases the others from front to back towards goals that the subclasses choose. A
 * point's goal rests on the one before it, which has already moved in the same step.
 */
#include "game/spare/ui/motion/tentacle.h"

#include "engine/app/application.h"
#include "engine/draw/line_renderer.h"
#include "engine/motion/smoothing.h"
#include "engine/object/component_type.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<Tentacle> TENTACLE("Tentacle");
const ComponentName<Tentacle2> TENTACLE_2("Tentacle2");
constexpr float NO_WAY = 0.00001f;
} // namespace

void TentacleLine::Describe(Members& members) {
    Component::Describe(members);
    members.Add("length", &TentacleLine::length);
    ORBRUSH_REQUIRED(members, TentacleLine, lineRend, targetDir);
    ORBRUSH_MEMBERS(members, TentacleLine, targetDist, smoothSpeed, wiggleSpeed, wiggleMagnitude);
    members.Add("wiggleDir", &TentacleLine::wiggleDir).Required();
}

void TentacleLine::OnStarted() {
    // At least one point is made even for a length of 0, because OnStep writes to the first.
    for (int i = 0; i < std::max(1, length); ++i)
        segmentPoses.push_back(targetDir->Position().XY() + targetDir->Right() * (targetDist * float(i)));
    // SmoothDamp keeps a speed for each point from step to step, so this list must stay as long as
    // the points.
    segmentV.resize(segmentPoses.size());
}

void TentacleLine::OnStep() {
    const float seconds = App().clock.GameStep();
    // The sine swings between -1 and 1, so a magnitude of 20 gives -20 to 20 degrees; at speed 4
    // one swing lasts about 1.57 s.
    wiggleDir->SetLocalAngles({0, 0, wiggleMagnitude * float(std::sin(App().clock.gameTime * wiggleSpeed))});
    segmentPoses[0] = targetDir->Position().XY();
    for (size_t i = 1; i < segmentPoses.size(); ++i)
        segmentPoses[i] = SmoothDamp(segmentPoses[i], GoalOf(i), segmentV[i], SmoothTimeOf(i), seconds);
    lineRend->points = segmentPoses;
}

void Tentacle::Describe(Members& members) {
    TentacleLine::Describe(members);
    members.Add("trailSpeed", &Tentacle::trailSpeed);
}

Vec2 Tentacle::GoalOf(size_t point) const {
    return segmentPoses[point - 1] + targetDir->Right() * targetDist;
}
// With the default values point 7 lags 0.05 + 7 / 350 = 0.07 s.
float Tentacle::SmoothTimeOf(size_t point) const {
    return smoothSpeed + float(point) / trailSpeed;
}

// Keeps the direction in which the point lies and corrects its distance: 0.5 away with a
// targetDist of 0.1, the way is scaled by 0.2. Points that coincide have no direction, so the goal
// is then the point before.
Vec2 Tentacle2::GoalOf(size_t point) const {
    const Vec2 before = segmentPoses[point - 1], way = segmentPoses[point] - before;
    const float distance = way.Length();
    return distance > NO_WAY ? before + way * (targetDist / distance) : before;
}

} // namespace orbrush
