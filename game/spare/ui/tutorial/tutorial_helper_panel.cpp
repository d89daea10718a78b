/*
 * Shows a tutorial panel by activating its object. Dismissing it activates the object passed in
 * when it was enabled and then hides the panel, so that steps can be chained.
 */
#include "game/spare/ui/tutorial/tutorial_helper_panel.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<TutorialHelperPanel> HELPER_PANEL("TutorialHelperPanel");

} // namespace

void TutorialHelperPanel::Describe(Members& members) {
    Component::Describe(members);
    members.Add("NextHighlight", &TutorialHelperPanel::NextHighlight);
    members.Operation("DisableHighlighting", &TutorialHelperPanel::DisableHighlighting);
}

void TutorialHelperPanel::EnableTutorial(Ref<Object> nextHighlight) {
    NextHighlight = nextHighlight;
    GetObject().SetActive(true);
}

void TutorialHelperPanel::DisableHighlighting() {
    // The last step passes an empty reference, and then the panel just hides itself.
    if (NextHighlight)
        NextHighlight->SetActive(true);
    GetObject().SetActive(false);
}

} // namespace orbrush
