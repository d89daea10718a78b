#include "game/ui/popup/popup_canvas.h"

#include "game/core/asset_bundle_manager.h"
#include "game/core/log.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"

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
    m.Add("purchaseFailedPopup", &PopupCanvas::purchaseFailedPopup).Required();
    m.Add("GeneralPopUpParent", &PopupCanvas::GeneralPopUpParent);
    m.Add("storeParent", &PopupCanvas::storeParent).Required();
}

void PopupCanvas::OnStarted() {
    DisableAll();
    App().scenes.Loaded.Add(this, &PopupCanvas::OnSceneLoaded);
}

void PopupCanvas::Show(PopupType popup, const std::string& source, ZibPivot pivot) {
    if (popup == PopupType::SETTING)
        settingUI->Show(pivot);
    else if (popup == PopupType::DIAMOND_SHOP)
        storePage ? storePage->open(source) : ShowStoreUI(source);
    else
        ZibLog::Error("Invalid popup:" + TypeOf<PopupType>().Format(&popup));
}

void PopupCanvas::ShowStoreUI(const std::string& source, Ref<Object> parent) {
    if (!storePanel) {
        const Ref<Object> shop = ZibAssetBundleManager::Instance()->GetStorePopUp("ShopUI").Copy(
            &*(parent ? parent : storeParent));
        storePanel = shop ? shop->Get<StorePanel>() : nullptr;
    }
    if (!storePanel)
        return ZibLog::Error("The shop can't be opened: it has no template.");
    storePanel->GetObject().SetActive(true);
    storePanel->Show(source, ZibPivot::None);
}

void PopupCanvas::HideStoreUI() {
    if (const Ref<StorePanel> shop = std::exchange(storePanel, nullptr))
        shop->Close();
}

void PopupCanvas::ShowFbConnectUIPopUp() {
    PopUps::Show(PopUpAssetLoader::GetFBConnectUIPopUp());
}

void PopupCanvas::ShowPurchaseFailPopup(std::function<void()> onClosed) {
    purchaseFailedPopup->GetObject().SetAsLastSibling(); // above the offer that was refused
    purchaseFailedPopup->Show(std::move(onClosed));
}

/// What was open over the last scene went with it. A world of the map is added to what is there.
void PopupCanvas::OnSceneLoaded(Scene&, bool isAdded) {
    DisableAll();
    if (!isAdded)
        HideStoreUI();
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
