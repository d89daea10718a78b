#include "tools/driver/gallery/tutorial_page.h"

#include "engine/object/component_type.h"
#include "game/ui/input/button.h"
#include "game/ui/tutorial/tutorial_overlay.h"

namespace orbrush {

static const ComponentName<TutorialPage> TUTORIAL_PAGE("TutorialPage");

void TutorialPage::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, TutorialPage, small, large);
    members.Operation("PointAtSmall", &TutorialPage::PointAtSmall);
    members.Operation("PointAtLarge", &TutorialPage::PointAtLarge);
}

void TutorialPage::PointAtSmall() {
    TutorialOverlay::Instance()->Show(
        {.position = small->GetObject().Position(), .button = small, .autoFire = true});
}

void TutorialPage::PointAtLarge() {
    TutorialOverlay::Instance()->Show({.position = large->GetObject().Position(),
                                       .button = large,
                                       .large = true,
                                       .fullScreenButton = true});
}

} // namespace orbrush
