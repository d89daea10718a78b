#pragma once

#include "engine/reflect/describe.h"
#include "game/core/extensions.h"
#include "game/core/singleton.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/purchase_failed.h"

#include <functional>
#include <optional>
#include <string>

namespace orbrush {

/// A pop-up that every scene shares.
class SharedPopup : public Component {
public:
    virtual void Show(ZibPivot pivot) = 0;
    virtual void Close() = 0;
    virtual void Disable() = 0; // at once
};

/// The shop, which the template "shop/ShopUI" brings.
class StorePanel : public Component {
public:
    /// `source` tells who has sent the player there.
    virtual void Show(const std::string& source, ZibPivot pivot) = 0;
    virtual void Close() = 0; // for good
};

/// What a PopupCanvas can open.
enum class PopupType { DIAMOND_SHOP, LIFE_SHOP, SETTING, ZIBAS_LEADERBOARD, HOW_TO_PLAY };
EnumNames NamesOf(PopupType);

/// The canvas of the pop-ups that every scene shares. Its child "iPhoneXContainer" keeps them away from the
/// rounded corners of tall phones.
class PopupCanvas : public ZibSingletonSafe<PopupCanvas> {
public:
    static constexpr const char* CONTAINER = "iPhoneXContainer";

    Ref<SharedPopup> settingUI;
    Ref<PurchaseFailedUI> purchaseFailedPopup;
    Ref<Object> GeneralPopUpParent; // where other screens put copies of theirs
    Ref<Object> storeParent;        // where the shop stands, unless somebody has another place for it

    /// `source` tells who asks.
    void Show(PopupType popup, const std::string& source, ZibPivot pivot = ZibPivot::None);
    void DisableAll(); // at once

    /// The map has a page of its own for the shop. Whoever needs coins is led there, and back.
    struct StorePage {
        std::function<void(const std::string& source)> open;
        std::function<void()> leave;
    };
    std::optional<StorePage> storePage;
    void ShowStoreUI(const std::string& source, Ref<Object> parent = nullptr);
    void HideStoreUI(); // at once
    Signal<> StoreLeft; // the player is back at what lies below it
    bool IsStoreOpen() const { return storePanel && storePanel->GetObject().IsActiveInTree(); }
    /// Where the player connects the game to an account.
    void ShowFbConnectUIPopUp();
    void ShowPurchaseFailPopup(std::function<void()> onClosed);

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void OnSceneLoaded(Scene&, bool isAdded);

    Ref<StorePanel> storePanel;
};

/// `<PopupTypeButton popupType="SETTING"/>` beside any button.
class PopupTypeButton final : public ZibButtonInteractable {
public:
    PopupType popupType = PopupType::SETTING;

    void OnClick() override;
    static void Describe(Members& members);
};

} // namespace orbrush
