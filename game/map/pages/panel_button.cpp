#include "game/map/pages/panel_button.h"

#include "engine/draw/image.h"
#include "engine/motion/animator/animator.h"
#include "engine/ui/layout_element.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_ui.h"
#include "game/map/pages/icon_attention_grabber_handler.h"
#include "game/map/pages/map_page.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/services/reports/analytics.h"

namespace orbrush {
namespace {

const ComponentName<PanelButton> PANEL_BUTTON("PanelButton");

} // namespace

EnumNames NamesOf(MapScreen) {
    return {{"STORE", 0}, {"GIFT", 1}, {"MAP", 2}, {"TOURNEY", 3}, {"EVENT", 4}};
}

void PanelButton::Describe(Members& members) {
    ZibButtonBase::Describe(members);
    ORBRUSH_MEMBERS(members, PanelButton, BtnType, iconRectTransform, layoutElement, iconImg, textObj,
                    selectedEffect, attentionObject, normalIcon, selectedIcon, forceHighlight);
}

void PanelButton::OnCreated() {
    ZibButtonBase::OnCreated();
    if (!iconRectTransform && iconImg)
        iconRectTransform = &iconImg->GetObject();
    if (!layoutElement)
        layoutElement = GetObject().Get<LayoutElement>();
    SetAlert(false);
    if (textObj)
        textObj->SetActive(false);
    GetObject().SetActive(MapPage::IsOpen(BtnType));
}

void PanelButton::OnClick() {
    if (!IsTapAllowed)
        return;
    ZibButtonBase::OnClick();
    DisableBtn(true);
    DeactivateAttentionEffects();
    if (MapUI::Instance()->IsMapUIActive()) // from another page he comes back to what has waited
        LevelSelectController::CancelAutoPlay();
    MapUI::Instance()->scrollButtonGroup->OnPanelButtonClicked(*this, true);
    ZibFirebaseAnalytics::SendButtonHit("Tab", "MapButton", NameOf(BtnType));
}

void PanelButton::DisableBtn(bool disable) {
    button->SetInteractable(!disable);
}

void PanelButton::SetSelected(bool isSelected, float duration) {
    if (!isSelected)
        effectTween.Cancel();
    Selected = isSelected;
    TweenSelected(duration);
    if (!forceHighlight)
        SetAlert(false);
    if (isSelected)
        DeactivateAttentionEffects();
}

void PanelButton::TweenSelected(float duration) {
    if (duration <= 0)
        return SetSelectedEffect(Selected ? 1 : 0);
    effectTween.Cancel();
    effectTween = Tween(this).Value(Selected ? 0.0f : 1.0f, Selected ? 1.0f : 0.0f, duration,
                                    [this](float val) { SetSelectedEffect(val); });
}

void PanelButton::SetSelectedEffect(float val) {
    const ScrollButtonGroup& bar = *MapUI::Instance()->scrollButtonGroup;
    const float part = Clamp(val, 0, 1);
    const bool isWhole = part == 1;
    if (iconRectTransform) {
        iconRectTransform->SetSize(Lerp(bar.normalIconSize, bar.selecteIconSize, part));
        iconRectTransform->SetAnchoredPosition(Lerp(bar.normalIconPos, bar.selecteIconPos, part));
    }
    const float extent = Lerp(bar.NormalItemWidth(), bar.SelectedItemWidth(), part);
    (bar.heightReplacesWidth ? layoutElement->preferredHeight : layoutElement->preferredWidth) = extent;
    if (textObj)
        textObj->SetActive(isWhole);
    if (selectedEffect)
        selectedEffect->SetActive(isWhole);
    if (const Picture& icon = isWhole ? selectedIcon : normalIcon)
        iconImg->sprite = icon;
    DisableBtn(isWhole); // it leads nowhere else
}

void PanelButton::SetAlert(bool alert) {
    if (const Ref<Animator> animator = GetObject().Get<Animator>())
        animator->SetBool("notify", alert);
}

void PanelButton::HighLight() {
    SetAlert(true);
    if (!Selected)
        ActivateAttentionEffects();
}

void PanelButton::UnHighLight() {
    SetAlert(false);
    DeactivateAttentionEffects();
}

void PanelButton::ActivateAttentionEffects() {
    if (!attentionObject)
        return;
    attentionObject->SetActive(true);
    iconImg->GetObject().SetActive(false);
}

void PanelButton::DeactivateAttentionEffects() {
    if (!attentionObject || !attentionObject->IsActive())
        return;
    attentionObject->SetActive(false);
    iconImg->GetObject().SetActive(true);
    IconAttentionGrabberHandler::SetAlertToInactive(BtnType);
}

} // namespace orbrush
