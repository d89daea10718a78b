#include "game/clans/clan_ui_controller.h"

#include "engine/object/object.h"
#include "game/backend/zibas.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/chat/chat_ui.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_reports.h"
#include "game/clans/entry/clan_button.h"
#include "game/clans/entry/clan_popups.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/net/reachability.h"
#include "game/map/map_ui.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr const char *BUTTON_TUTORIAL = "ClanButtonTutorial[OFF]", *TUTORIAL = "ClanTutorialPopup[OFF]",
                     *NO_INTERNET = "ClanNoInternetPopup[OFF]", *MESSAGE = "ClanMessageInfoPopup[OFF]",
                     *CHAT = "ClanChatPopup";

struct Screens {
    std::map<std::string, Ref<Object>> made; // by their templates
    Ref<Object> canvas;                      // of the pop-ups
};
Screens& Made() {
    return App().Service<Screens>();
}

Ref<Object> Copy(const std::string& name, Object* parent) {
    return ZibAssetBundleManager::Instance()->GetClanPopUp(name).Copy(parent);
}

Object* PopUpCanvas() {
    Ref<Object>& canvas = Made().canvas;
    if (!canvas && MapUI::HasInstance())
        canvas = Copy("ClanCanvas", nullptr);
    return canvas.Get();
}

void Show(const Ref<Object>& popUp) {
    if (!popUp)
        return;
    popUp->SetAsLastSibling();
    popUp->Get<PlaneTweener>()->Show();
}
void Hide(const std::string& name) {
    if (const Ref<Object> popUp = ClanUIController::MadePage(name); popUp && popUp->IsActive())
        popUp->Get<PlaneTweener>()->CloseDisable();
}

} // namespace

// --- Making them

Ref<Object> ClanUIController::Page(const std::string& name) {
    Ref<Object>& page = Made().made[name];
    const Ref<ClanButton> button = App().world.Find<ClanButton>();
    if (!page && button)
        page = Copy(name, &*button->page);
    return page;
}
Ref<Object> ClanUIController::MadePage(const std::string& name) {
    const auto found = Made().made.find(name);
    return found == Made().made.end() ? nullptr : found->second;
}
Ref<Object> ClanUIController::KeptPopUp(const std::string& name) {
    Ref<Object>& popUp = Made().made[name];
    if (!popUp && PopUpCanvas())
        popUp = Copy(name, PopUpCanvas());
    return popUp;
}
Ref<Object> ClanUIController::NewPopUp(const std::string& name) {
    return PopUpCanvas() ? Copy(name, PopUpCanvas()) : nullptr;
}

// --- The way in

void ClanUIController::Open() {
    const ClanManager& clans = *ClanManager::Instance();
    if (!ClanManager::IsUnlocked()) {
        ShowMessagePopup(TextStrings::Get(rowIds::ID_UNLOCK_TEXT) + " " +
                         std::to_string(ClanConstants::CLAN_UNLOCK_LEVEL));
    } else if (!ZibReachability::Instance()->IsReachable() || Zibas::IsOutOfReach() ||
               Zibas::IsAskingForAccount()) {
        ShowNoInternetPopup();
    } else if (!Zibas::IsUserAuthorized()) {
        ShowMessagePopup(TextStrings::Get(rowIds::ID_INTERNAL_ERROR));
    } else if (clans.AmIPartOfClan()) {
        ClanManager::SetClanTutorialShown();
        ShowChatUI();
        HideClanOptionsUI();
    } else if (ClanManager::IsClanTutorialShown()) {
        ShowClanOptionsUI();
    } else {
        TapOnTutorial();
    }
}

void ClanUIController::ShowTutorial() {
    Show(KeptPopUp(BUTTON_TUTORIAL));
}
void ClanUIController::TapOnTutorial() {
    SendFtueClanEvent("Clan_FTUT_Start");
    Hide(BUTTON_TUTORIAL);
    ShowTutorialPopup();
}
void ClanUIController::ShowTutorialPopup() {
    Show(KeptPopUp(TUTORIAL));
}
void ClanUIController::HideTutorialPopup() {
    Hide(TUTORIAL);
    if (ZibReachability::Instance()->IsReachable())
        ShowClanOptionsUI();
    else
        ShowNoInternetPopup();
}
bool ClanUIController::IsTutorialOpen() {
    for (const char* each : {BUTTON_TUTORIAL, TUTORIAL})
        if (const Ref<Object> popUp = MadePage(each); popUp && popUp->IsActive())
            return true;
    return false;
}
void ClanUIController::ShowNoInternetPopup() {
    Show(KeptPopUp(NO_INTERNET));
}
void ClanUIController::HideNoInternetPopup() {
    Hide(NO_INTERNET);
}
void ClanUIController::ShowMessagePopup(const std::string& text) {
    if (const Ref<Object> popUp = KeptPopUp(MESSAGE))
        popUp->Get<ClanMessageInfoPopup>()->UpdateMessage(text);
}
void ClanUIController::HideMessagePopup() {
    Hide(MESSAGE);
}

// --- The chat

void ClanUIController::ShowChatUI() {
    const Ref<Object> chat = Page(CHAT);
    if (!chat)
        return;
    if (MapUI::Instance()->selectedScreen != MapScreen::EVENT)
        MapUI::Instance()->ShowPanel(MapScreen::EVENT);
    chat->Get<ChatUI>()->Show();
}
void ClanUIController::HideChatUI() {
    Hide(CHAT);
}

void ClanUIController::OnClanCreatedSuccessfully(const ClanInfo& mClanInfo) {
    HideClanOptionsUI();
    ShowChatUI();
    ShowClanInfoUI(mClanInfo);
}

} // namespace orbrush
