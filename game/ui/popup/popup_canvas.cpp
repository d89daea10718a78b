#include "game/ui/popup/popup_canvas.h"

#include "game/core/log.h"

namespace orbrush {
namespace {
const ComponentName<PopupCanvas> POPUP_CANVAS("PopupCanvas");
const ComponentName<PopupTypeButton> POPUP_TYPE_BUTTON("PopupTypeButton");
} // namespace

EnumNames NamesOf(PopupType) {
    return {
        {"DIAMOND_SHOP", 0}, {"LIFE_SHOP", 1}, {"SETTING", 2}, {"ZIBAS_LEADERBOARD", 3}, {"HOW_TO_PLAY", 4}};
}

void PopupCanvas::Describe(Members& m) {
    Component::Describe(m);
    m.Add("settingUI", &PopupCanvas::settingUI).Required();
    m.Add("GeneralPopUpParent", &PopupCanvas::GeneralPopUpParent);
    m.Add("storeParent", &PopupCanvas::storeParent);
}

void PopupCanvas::OnStarted() {
    DisableAll();
    App().scenes.Loaded.Add(this, &PopupCanvas::OnSceneLoaded);
}

void PopupCanvas::Show(PopupType popup, const std::string&, ZibPivot pivot) {
    if (popup == PopupType::SETTING)
        settingUI->Show(pivot);
    else if (popup != PopupType::DIAMOND_SHOP) // a toast tells who lacks coins
        ZibLog::Error("Invalid popup:" + TypeOf<PopupType>().Format(&popup));
}

void PopupCanvas::HideAll() {
    if (settingUI)
        settingUI->Close();
}

void PopupCanvas::DisableAll() {
    if (settingUI)
        settingUI->Disable();
}

void PopupTypeButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("popupType", &PopupTypeButton::popupType);
}

void PopupTypeButton::OnClick() {
    ZibButtonInteractable::OnClick();
    PopupCanvas::Instance()->Show(popupType, "");
}

} // namespace orbrush
