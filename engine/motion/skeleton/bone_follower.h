#pragma once

#include "engine/motion/skeleton/skeleton.h"

namespace orbrush {

/// Keeps its object on a bone, as what a character holds in its hand: `<BoneFollower bone="hand_r"/>`.
class BoneFollower final : public Component {
public:
    Ref<Skeleton> skeleton; // none: the nearest above
    std::string bone;
    Vec2 offset;        // from the joint, in the figure's units
    bool turns = false; // with the bone

    void OnLateStep() override;
    static void Describe(Members& members);
};

} // namespace orbrush
