#include "engine/motion/skeleton/sway.h"

#include "engine/motion/smoothing.h"

namespace orbrush {
namespace {

constexpr float LENGTH = 60;          // of every swaying bone, in the figure's units
constexpr float WIDEST = 35;          // degrees
constexpr float LONGEST_STEP = 0.05f; // beyond that the springs would burst; all is put at rest

} // namespace

Sway::Sway(const Figure& figure) {
    const Rig& rig = *figure.rig;
    for (int i : rig.Order()) {
        const Bone& bone = rig.bones[size_t(i)];
        if (bone.sway <= 0)
            continue;
        // It points to what hangs on it, or else away from what it hangs on.
        Vec2 way = bone.parent < 0 ? Vec2{0, 1} : bone.joint - rig.bones[size_t(bone.parent)].joint;
        for (const Bone& other : rig.bones)
            if (other.parent == i)
                way = other.joint - bone.joint;
        ends.push_back({i, way.Length() == 0 ? Vec2{0, LENGTH} : way * (LENGTH / way.Length()), {}, {}});
    }
}

void Sway::Step(float seconds, Pose& pose, Placement& placement) {
    if (ends.empty())
        return;
    placement.Update(pose);
    for (End& end : ends) {
        const Bone& bone = placement.GetFigure().rig->bones[size_t(end.bone)];
        const Matrix& place = placement.Of(end.bone);
        const Vec2 joint = place.Apply({}), wanted = joint + place.ApplyDirection(end.atRest);
        if (isNew || seconds > LONGEST_STEP) {
            end.place = wanted;
            end.speed = {};
        }
        end.speed += ((wanted - end.place) * bone.stiffness - end.speed * bone.damping) * seconds;
        end.place += end.speed * seconds;

        const Vec2 straight = wanted - joint, swung = end.place - joint;
        const float turn = AngleBetween(std::atan2(straight.y, straight.x) / DEGREES,
                                        std::atan2(swung.y, swung.x) / DEGREES);
        pose.bones[size_t(end.bone)][BoneValue::Angle] += Clamp(turn * bone.sway, -WIDEST, WIDEST);
    }
    isNew = false;
}

} // namespace orbrush
