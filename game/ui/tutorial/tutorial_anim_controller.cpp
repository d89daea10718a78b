/*
 * Takes the tutorial card to its lesson on cancelling, spread over frames: the animation is
 * stopped and the texts are changed first, then the lesson is chosen and played.
 */
#include "game/ui/tutorial/tutorial_anim_controller.h"

#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<TutorialAnimController> ANIM_CONTROLLER("TutorialAnimController");
constexpr int CANCEL_LESSON = 10;
} // namespace

void TutorialAnimController::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, TutorialAnimController, animCtrl, headerTxt, descriptionTxt);
    members.Operation("ChangedTutorial", &TutorialAnimController::ChangedTutorial);
}

void TutorialAnimController::ChangedTutorial() {
    // Returns before the card has changed, as the routine begins by waiting for a frame.
    StartRoutine(ShowCancelLesson());
}

Routine TutorialAnimController::ShowCancelLesson() {
    co_await NextFrame();
    animCtrl->SetBool(AnimPlayBool, false);
    headerTxt->Set(TextStrings::Get(rowIds::ID_CANCEL_AIM_TITLE));
    descriptionTxt->Set(TextStrings::Get(rowIds::ID_CANCEL_AIM_DESCRIPTION));
    // Leaves the play flag false for a frame. Without this wait, false and true would be set in
    // the same frame and the animator could miss the stop.
    co_await NextFrame();
    animCtrl->SetInt(AnimTutorialIndex, CANCEL_LESSON);
    animCtrl->SetBool(AnimPlayBool, true);
}

} // namespace orbrush
