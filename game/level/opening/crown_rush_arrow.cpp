#include "game/level/opening/crown_rush_arrow.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/store/obscured_store.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/tutorial/tutorial_overlay.h"
#include "game/ui/widgets/countdown_timer.h"

namespace orbrush {

static const ComponentName<CrownRushArrow> CROWN_RUSH_ARROW("CrownRushArrow");

void CrownRushArrow::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CrownRushArrow, tweener, closeButton, tutorialPosition, counterObj,
                     cancelButtonTimer);
    m.Add("Counter", &CrownRushArrow::Counter);
    m.Operation("Show", &CrownRushArrow::Show);
    m.Operation("Close", &CrownRushArrow::Close);
}

bool CrownRushArrow::IsGoldPinRushTutorialAtOpen() {
    return App().obscuredStore->GetBool(IS_TUTORIAL_DUE, true);
}

void CrownRushArrow::Show() {
    if (!PlaneTweener::CanOpenOn(*GetObject().GetParent()))
        return;
    tweener->Show();
    LetClose(!IsGoldPinRushTutorialAtOpen());
    if (IsGoldPinRushTutorialAtOpen())
        cancelButtonTimer->StartTimer(Counter, [this] { PointAtButton(); });
}

void CrownRushArrow::LetClose(bool may) {
    closeButton->GetObject().SetActive(may);
    counterObj->SetActive(!may);
}

void CrownRushArrow::PointAtButton() {
    LetClose(true);
    if (TutorialOverlay::Instance())
        TutorialOverlay::Instance()->Show({.position = tutorialPosition->Position(), .button = closeButton});
}

void CrownRushArrow::Close() {
    App().obscuredStore->SetBool(IS_TUTORIAL_DUE, false);
    tweener->Close();
}

/// However the player leaves: the hand points at nothing that is gone.
void CrownRushArrow::OnDisabled() {
    if (TutorialOverlay::Instance())
        TutorialOverlay::Instance()->Hide();
}

} // namespace orbrush
