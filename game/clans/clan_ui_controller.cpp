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
#include "game/economy/unlock_manager.h"
#include "game/map/map_ui.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr const char *BUTTON_TUTORIAL = "ClanButtonTutorial[OFF]", *TUTORIAL = "ClanTutorialPopup[OFF]",
                     *NO_INTERNET = "ClanNoInternetPopup[OFF]", *MESSAGE = "ClanMessageInfoPopup[OFF]";

struct Screens {
    Ref<Object> chat;
    Ref<Object> canvas; // of the pop-ups
};
Screens& Made() {
    return App().Service<Screens>();
}

ObjectTemplate TemplateOf(const std::string& name) {
    return ZibAssetBundleManager::Instance()->GetClanPopUp(name);
}

void Hide(const std::string& name) {
    if (const Ref<Object> popUp = ClanUIController::FindOpen(name))
        popUp->Get<PlaneTweener>()->CloseDisable();
}

} // namespace

// --- The pop-ups

Ref<Object> ClanUIController::ShowPopUp(const std::string& name) {
    Ref<Object>& canvas = Made().canvas;
    if (!canvas && MapUI::HasInstance())
        canvas = TemplateOf("ClanCanvas").Copy();
    return canvas ? PopUps::Show(TemplateOf(name), *canvas) : nullptr;
}
Ref<Object> ClanUIController::FindOpen(const std::string& name) {
    return PopUps::FindOpen(ObjectTemplate("clan/" + name));
}

// --- The way in

void ClanUIController::Open() {
    const ClanManager& clans = *ClanManager::Instance();
    if (!ClanManager::IsUnlocked()) {
        ShowMessagePopup(UnlockManager::TellUnlockLevel(ClanConstants::CLAN_UNLOCK_LEVEL));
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
    ShowPopUp(BUTTON_TUTORIAL);
}
void ClanUIController::TapOnTutorial() {
    SendFtueClanEvent("Clan_FTUT_Start");
    Hide(BUTTON_TUTORIAL);
    ShowTutorialPopup();
}
void ClanUIController::ShowTutorialPopup() {
    ShowPopUp(TUTORIAL);
}
void ClanUIController::HideTutorialPopup() {
    Hide(TUTORIAL);
    if (ZibReachability::Instance()->IsReachable())
        ShowClanOptionsUI();
    else
        ShowNoInternetPopup();
}
bool ClanUIController::IsTutorialOpen() {
    return FindOpen(BUTTON_TUTORIAL) || FindOpen(TUTORIAL);
}
void ClanUIController::ShowNoInternetPopup() {
    ShowPopUp(NO_INTERNET);
}
void ClanUIController::HideNoInternetPopup() {
    Hide(NO_INTERNET);
}
void ClanUIController::ShowMessagePopup(const std::string& text) {
    if (const Ref<Object> popUp = ShowPopUp(MESSAGE))
        popUp->Get<ClanMessageInfoPopup>()->UpdateMessage(text);
}
void ClanUIController::HideMessagePopup() {
    Hide(MESSAGE);
}

// --- The chat

void ClanUIController::ShowChatUI() {
    Ref<Object>& chat = Made().chat;
    if (const Ref<ClanButton> button = App().world.Find<ClanButton>(); !chat && button)
        chat = TemplateOf("ClanChatPopup").Copy(&*button->page);
    if (!chat)
        return;
    if (MapUI::Instance()->selectedScreen != MapScreen::EVENT)
        MapUI::Instance()->ShowPanel(MapScreen::EVENT);
    chat->Get<ChatUI>()->Show();
}
void ClanUIController::HideChatUI() {
    if (const Ref<Object>& chat = Made().chat; chat && chat->IsActive())
        chat->Get<PlaneTweener>()->CloseDisable();
}

void ClanUIController::OnClanCreatedSuccessfully(const ClanInfo& mClanInfo) {
    HideClanOptionsUI();
    ShowChatUI();
    ShowClanInfoUI(mClanInfo);
}

} // namespace orbrush
