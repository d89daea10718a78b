/*
 * Shows and closes a pop-up through its PlaneTweener, and registers both steps as operations under
 * their names.
 */
#include "game/spare/themes/bubble_theme_ui.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
const ComponentName<BubbleThemeUI> BUBBLE_THEME_UI("BubbleThemeUI");
const ComponentName<BubbleThemeItem> BUBBLE_THEME_ITEM("BubbleThemeItem");
} // namespace

void BubbleThemeUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("myTweener", &BubbleThemeUI::myTweener).Required();
    m.Operation("Show", &BubbleThemeUI::Show);
    m.Operation("Close", &BubbleThemeUI::Close);
}

void BubbleThemeUI::Show() {
    // The object is switched on before its tweener is started.
    GetObject().SetActive(true);
    myTweener->Show();
}

void BubbleThemeUI::Close() {
    // Nothing is switched off here: the end of the pop-up is left to the tweener.
    myTweener->CloseDisable();
}

} // namespace orbrush
