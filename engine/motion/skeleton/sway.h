#pragma once

#include "engine/motion/skeleton/figure.h"

#include <vector>

namespace orbrush {

/// Lets ears, tails and scarves lag behind what carries them and swing out. Nobody has to draw that by hand,
/// and it joins one animation to the next.
class Sway {
public:
    explicit Sway(const Figure& figure);
    /// Turns the swaying bones of a pose.
    void Step(float seconds, Pose& pose, Placement& placement);

private:
    /// The end of a bone, which would like to be where the pose puts it.
    struct End {
        int bone;
        Vec2 atRest; // from the joint
        Vec2 place, speed;
    };
    std::vector<End> ends;
    bool isNew = true;
};

} // namespace orbrush
