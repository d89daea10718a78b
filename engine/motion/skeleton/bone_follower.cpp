/*
 * Puts its object on a point of a bone in each late step, and turns it along if wanted.
 */
#include "engine/motion/skeleton/bone_follower.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

namespace orbrush {
namespace {
const ComponentName<BoneFollower> BONE_FOLLOWER("BoneFollower");
} // namespace

void BoneFollower::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, BoneFollower, skeleton, bone, offset, turns);
}

void BoneFollower::OnLateStep() {
    // Looked for until one is found, then kept in the public member.
    if (!skeleton)
        skeleton = GetObject().GetAbove<Skeleton>();
    if (!skeleton)
        return;
    const Matrix place = skeleton->BoneToWorld(bone);
    const Vec2 point = place.Apply(offset);
    GetObject().SetPosition({point.x, point.y, GetObject().Position().z});
    // `a` and `b` are where the bone's x axis points.
    if (turns)
        GetObject().SetAngle(std::atan2(place.b, place.a) / DEGREES);
}

} // namespace orbrush
