#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

namespace orbrush {

class Animator;
class ZibText;

/// The card that teaches to aim. Its second lesson is how to call a shot off.
class TutorialAnimController final : public Component {
public:
    static constexpr const char* AnimPlayBool = "Play_Tutorial";
    static constexpr const char* AnimTutorialIndex = "Tutorial_Index";

    Ref<Animator> animCtrl;
    Ref<ZibText> headerTxt, descriptionTxt;

    /// Goes on to the lesson on how to cancel a shot.
    void ChangedTutorial();
    static void Describe(Members& members);

private:
    Routine ShowCancelLesson();
};

} // namespace orbrush
