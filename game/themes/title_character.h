#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

namespace orbrush {

class Animator;

/// Somebody who drops in on the title screen when the player lingers there, and does something now and then.
class TitleCharacterAnimHandler final : public Component {
public:
    static constexpr const char *APPEAR_ANIM = "Appear", *IDLE_ACTION1_ANIM = "IdleAction1";

    Ref<Object> character;
    Ref<Animator> animator;            // on it
    float enableTime = 4;              // seconds
    int waitingTimeForActionAnim = 10; // seconds

    void OnEnabled() override { StartRoutine(Visit()); } // the title is hidden once more while all is loaded
    static void Describe(Members& members);

private:
    Routine Visit();
};

} // namespace orbrush
