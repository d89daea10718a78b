/*
 * Keeps one tab of the map's bar chosen and tells others about the change. ShowPanel and the
 * overload for a button both end in the index overload of OnPanelButtonClicked, which restyles the
 * tabs, stores currentActiveIndex and, if asked, raises onSelectedButtonChange, the event
 * ScrollController listens to. The width methods divide the bar's length among the tabs whose
 * objects are active.
 */
#include "game/map/pages/scroll_button_group.h"

#include "engine/draw/canvas.h"
#include "engine/object/component_type.h"
#include "game/map/pages/panel_button.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<ScrollButtonGroup> SCROLL_BUTTON_GROUP("ScrollButtonGroup");
constexpr float NORMAL_PART = 0.875f; // of an even share of the bar; the chosen one has what is left
} // namespace

void ScrollButtonGroup::Describe(Members& members) {
    Component::Describe(members);
    members.Add("panelButtons", &ScrollButtonGroup::panelButtons).Required();
    ORBRUSH_MEMBERS(members, ScrollButtonGroup, normalIconSize, selecteIconSize, normalIconPos,
                    selecteIconPos, heightReplacesWidth, selectedDuration, deselectedDuration,
                    onButtonClicked, onSelectedButtonChange);
}

float ScrollButtonGroup::Share() const {
    const Vec2 size = GetObject().LocalRect().Size();
    const auto count = std::ranges::count_if(
        panelButtons, [](const Ref<PanelButton>& button) { return button->GetObject().IsActive(); });
    return (heightReplacesWidth ? size.y : size.x) / float(count);
}

float ScrollButtonGroup::NormalItemWidth() const {
    return NORMAL_PART * Share();
}

// The chosen tab gets what the others leave: whole / Share() is the number of active tabs. With
// 800 units and four tabs a share is 200, a normal tab 175, and the chosen one 800 - 3 * 175 =
// 275.
float ScrollButtonGroup::SelectedItemWidth() const {
    const Vec2 size = GetObject().LocalRect().Size();
    const float whole = heightReplacesWidth ? size.y : size.x;
    return whole - NormalItemWidth() * (whole / Share() - 1);
}

void ScrollButtonGroup::ShowPanel(MapScreen screen) {
    OnPanelButtonClicked(*panelButtons.at(size_t(screen)), true);
}

void ScrollButtonGroup::OnPanelButtonClicked(const PanelButton& button, bool invoke) {
    const auto found = std::find(panelButtons.begin(), panelButtons.end(),
                                 Ref<PanelButton>(const_cast<PanelButton*>(&button)));
    OnPanelButtonClicked(int(found - panelButtons.begin()), invoke);
}

void ScrollButtonGroup::OnPanelButtonClicked(int index, bool invoke) {
    if (index == currentActiveIndex)
        return;
    // Listeners of this event still find the former tab in currentActiveIndex; those of the two
    // events below find the new one.
    onButtonClicked(index);
    for (const Ref<PanelButton>& button : panelButtons)
        button->SetSelected(false, deselectedDuration);
    currentActiveIndex = index;
    panelButtons.at(size_t(index))->SetSelected(true, selectedDuration);
    // Without invoke the bar only follows: the tab changes, but the pager isn't sent there.
    if (invoke)
        onSelectedButtonChange(index);
    PanelButton::onPageChange(MapScreen(index));
}

void ScrollButtonGroup::HighLightButton(int index, bool highlight) {
    // Unlike at() in ShowPanel, an index outside the list is ignored.
    if (index < 0 || index >= int(panelButtons.size()))
        return;
    highlight ? panelButtons[size_t(index)]->HighLight() : panelButtons[size_t(index)]->UnHighLight();
}

void ScrollButtonGroup::EnableButton(bool enable) {
    if (const Ref<CanvasGroup> group = GetObject().Get<CanvasGroup>())
        group->blocksTouches = enable;
    for (const Ref<PanelButton>& button : panelButtons)
        button->EnableTap(enable);
}

} // namespace orbrush
