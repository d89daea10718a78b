#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

/// Opens the home screen in full at the start of the game, and shortly when the player comes from the map.
class SetAnimationTrigger : public Component {
public:
    std::string fromStartTrigger = "full", fromMapTrigger = "short";
    void AnimationEnded(); // then is the time to tell of a newer version
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
