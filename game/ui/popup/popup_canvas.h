#pragma once

#include "engine/reflect/describe.h"
#include "game/core/extensions.h"
#include "game/core/singleton.h"
#include "game/ui/input/button.h"

namespace orbrush {

/// A pop-up that every scene shares.
class SharedPopup : public Component {
public:
    virtual void Show(ZibPivot pivot) = 0;
    virtual void Close() = 0;
    virtual void Disable() = 0; // at once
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
    Ref<Object> GeneralPopUpParent; // where other screens put copies of theirs
    Ref<Object> storeParent;        // where the shop opens; null as long as the game has none

    static bool HasStore() { return HasInstance() && Instance()->storeParent; }

    /// `source` tells who asks.
    void Show(PopupType popup, const std::string& source, ZibPivot pivot = ZibPivot::None);
    void HideAll();
    void DisableAll(); // at once

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void OnSceneLoaded(Scene&, bool) { DisableAll(); }
};

/// `<PopupTypeButton popupType="SETTING"/>` beside any button.
class PopupTypeButton final : public ZibButtonInteractable {
public:
    PopupType popupType = PopupType::SETTING;

    void OnClick() override;
    static void Describe(Members& members);
};

} // namespace orbrush
