#pragma once

#include "engine/motion/skeleton/skeleton.h"

namespace orbrush {

/// Asks after animations of a character that may not be there.
class AnimCtrl {
public:
    static bool IsValidAnimation(const Ref<Skeleton>& skeleton, const std::string& animationName) {
        return skeleton && skeleton->HasAnimation(animationName);
    }
    /// How many seconds an animation takes; 0 when there is none.
    static float GetAnimationDuration(const Ref<Skeleton>& skeleton, const std::string& animationName) {
        return skeleton ? skeleton->DurationOf(animationName) : 0;
    }
};

} // namespace orbrush
