/*
 * Lays a button over an object elsewhere on the screen and moves to that object's position on each
 * ZibUpdate. Show sets the destination, the material, the click action and the hand, and turns the
 * dark background button off. Reset undoes these and clears the destination, which ends the
 * following. A press runs the caller's action first and then clicks the dark background.
 */
#include "game/spare/ui/input/overlay_button.h"

#include "engine/draw/image.h"
#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"
#include "game/ui/input/button.h"

namespace orbrush {

static const ComponentName<OverlayButtonController> OVERLAY_BUTTON_CONTROLLER("OverlayButtonController");

void OverlayButtonController::Describe(Members& members) {
    ZibUpdater::Describe(members);
    ORBRUSH_REQUIRED(members, OverlayButtonController, overlayBg, darkBGOverlay);
    members.Add("cutoutMaterial", &OverlayButtonController::cutoutMaterial);
    members.Add("overlayButton", &OverlayButtonController::overlayButton).Required();
    ORBRUSH_MEMBERS(members, OverlayButtonController, pointingHand, pointingHand2, pointingHand3, anim);
}

void OverlayButtonController::ShowOverlayButton(const Object& dialog, Ref<Object> destination,
                                                std::function<void()> onClick, int pointerNum) {
    // A dialog with no such controller below it is left as it is, and `onClick` is dropped without
    // being called.
    if (const Ref<OverlayButtonController> overlay = dialog.GetBelow<OverlayButtonController>(true))
        overlay->Show(destination, std::move(onClick), pointerNum);
}

void OverlayButtonController::Show(Ref<Object> newDestination, std::function<void()> onClick,
                                   int pointerNum) {
    destination = newDestination;
    SetEnabled(false); // the new interval counts from the next time
    SetUpdateConfig(0, true);
    SetEnabled(true);
    // Moves there at once, so the button is in place before it is made visible below.
    ZibUpdate();
    overlayBg->material = cutoutMaterial;
    // Show may be called again without a Reset between. Removing the former action first keeps one
    // press from running both callers' actions.
    overlayButton->RemoveOnClick(clickAction);
    clickAction = overlayButton->AddOnClick([this, onClick = std::move(onClick)] {
        if (onClick)
            onClick();
        darkBGOverlay->Click();
    });
    overlayButton->GetObject().SetActive(true);
    ShowHand(pointerNum);
    darkBGOverlay->SetEnabled(false);
    if (anim)
        anim->SetEnabled(true);
}

// Shows the hand with this number and hides the others. A number outside 0 to 2, such as the -1
// from Reset, hides them all. Hands that were not set are skipped.
void OverlayButtonController::ShowHand(int number) {
    const Ref<Object> hands[] = {pointingHand, pointingHand2, pointingHand3};
    for (int i = 0; i < 3; ++i)
        if (hands[i])
            hands[i]->SetActive(i == number);
}

void OverlayButtonController::Reset() {
    overlayButton->RemoveOnClick(clickAction);
    overlayButton->GetObject().SetActive(false);
    ShowHand(-1);
    darkBGOverlay->SetEnabled(true);
    overlayBg->material = nullptr;
    destination = nullptr;
}

void OverlayButtonController::ZibUpdate() {
    if (destination)
        GetObject().SetPosition(destination->Position());
}

} // namespace orbrush
