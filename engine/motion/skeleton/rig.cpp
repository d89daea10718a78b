/*
 * Looks up the parts of a rig by name, orders its bones and computes poses. Animation::Apply
 * writes a pose for one time, and Mix blends two of them. Poses hold plain values by bone and look
 * index, so they fit only the rig they were made for.
 */
#include "engine/motion/skeleton/rig.h"

#include "engine/base/find_named.h"

namespace orbrush {

int Look::FindState(std::string_view wanted) const {
    return FindNamed(states, wanted);
}
int Rig::FindBone(std::string_view wanted) const {
    return FindNamed(bones, wanted);
}
int Rig::FindLook(std::string_view wanted) const {
    return FindNamed(looks, wanted);
}

const Animation* Rig::FindAnimation(std::string_view wanted) const {
    auto found = animations.find(wanted);
    return found == animations.end() ? nullptr : &found->second;
}

// Sweeps until all bones are placed, leaving `bones` in drawing order. If bone 0 hangs on 1 and 1
// on 2, three sweeps give 2, 1, 0. To be called again whenever bones or parents change.
void Rig::MakeOrder() {
    order.clear();
    std::vector<bool> placed(bones.size());
    while (order.size() < bones.size()) {
        const size_t before = order.size();
        for (size_t i = 0; i < bones.size(); ++i)
            if (!placed[i] && (bones[i].parent < 0 || placed[size_t(bones[i].parent)])) {
                placed[i] = true;
                order.push_back(int(i));
            }
        // Without this, two bones that are each other's parent would keep the loop running for
        // ever.
        if (order.size() == before) // a ring of parents: one of them has to be the first
            for (size_t i = 0; i < bones.size(); ++i)
                if (!placed[i]) {
                    bones[i].parent = -1;
                    break;
                }
    }
}

Pose Rig::Rest() const {
    return {std::vector<BonePose>(bones.size()), std::vector<int>(looks.size())};
}

// Angles are blended as plain numbers: halfway from 350 to 10 is 180, not 0.
void Mix(const Pose& from, const Pose& to, float part, Pose& result) {
    result.looks = part < 0.5f ? from.looks : to.looks;
    result.bones.resize(to.bones.size());
    for (size_t i = 0; i < to.bones.size(); ++i)
        for (size_t value = 0; value < BONE_VALUES; ++value)
            result.bones[i].values[value] =
                Lerp(from.bones[i].values[value], to.bones[i].values[value], part);
}

void Animation::Apply(float time, Pose& pose) const {
    // Clears what an earlier time or animation left. The pose must already have the rig's size, as
    // Rest gives it.
    std::fill(pose.bones.begin(), pose.bones.end(), BonePose());
    std::fill(pose.looks.begin(), pose.looks.end(), 0);
    for (const Track& track : tracks)
        pose.bones[size_t(track.bone)][track.value] = track.curve.At(time);
    // The last state that has begun wins, so states must stand in order of time; before the first
    // one the look stays at state 0.
    for (const LookTrack& look : looks)
        for (auto& [from, state] : look.states)
            if (from <= time)
                pose.looks[size_t(look.look)] = state;
}

} // namespace orbrush
