#include "game/clans/entry/clan_button.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/backend/zibas.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/clan_assets_handler.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "game/core/net/reachability.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_ui.h"
#include "game/map/pages/icon_attention_grabber_handler.h"
#include "game/map/pages/map_page.h"
#include "game/map/show_ad_popup.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ClanButton> BUTTON("ClanButton");
constexpr double PATIENCE = 4; // seconds

/// The player is led to another page by it, and comes back to the map when it suits.
ShowAdPopup::Wait ShowTutorial() {
    if (!ClanManager::Instance()->IsTutorialAvailable() || !ZibReachability::Instance()->IsReachable())
        return ShowAdPopup::NOTHING;
    ClanUIController::ShowTutorial();
    return [] { return !ClanUIController::IsTutorialOpen() && MapUI::Instance()->IsMapUIActive(); };
}

} // namespace

void ClanButton::JoinMap() {
    MapPage::Join(MapScreen::EVENT, {.card = "clan/ClanCard", .order = -1});
    IconAttentionGrabberHandler::Join(MapScreen::EVENT, [] { return ChatManager::Instance()->HasTask(); });
    ShowAdPopup::Ask(MapStep::ClanTutorial, ShowTutorial);
}

void ClanButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, ClanButton, alertIcon, waiting, emblem, lock, clanName);
}

void ClanButton::OnStarted() {
    page = &GetObject().GetAbove<MapPage>()->GetObject();
    PanelButton::onPageChange.Add(this, &ClanButton::OnScreenChanged);
    ChatManager::OnMessages.Add(this, &ClanButton::TellOfTasks);
    StartRoutine(KeepUpToDate());
}

// --- What it tells

/// The page's tab calls who is on the map.
void ClanButton::TellOfTasks() {
    if (ChatManager::Instance()->HasTask() && MapUI::Instance()->selectedScreen != MapScreen::EVENT)
        IconAttentionGrabberHandler::Announce(MapScreen::EVENT);
}

Routine ClanButton::KeepUpToDate() {
    constexpr float PAUSE = 0.5f;
    for (;;) {
        const ChatManager& chat = *ChatManager::Instance();
        EnableAlertIcon(ClanManager::Instance()->AmIPartOfClan() && (chat.HasNews() || chat.HasTask()));
        ShowClan();
        co_await RealSeconds(PAUSE);
    }
}

void ClanButton::EnableAlertIcon(bool enable) {
    alertIcon->SetActive(enable);
}

void ClanButton::ShowClan() {
    const ClanManager& clans = *ClanManager::Instance();
    const bool isLocked = !ClanManager::IsUnlocked(), isMember = clans.AmIPartOfClan() && clans.mClanInfo;
    lock->SetActive(isLocked);
    emblem->GetObject().SetActive(isMember);
    if (isMember)
        emblem->sprite = ClanAssetsHandler::GetClanIconSpriteID(clans.MyClanIconId());
    const std::string words = isLocked   ? UnlockManager::TellUnlockLevel(ClanConstants::CLAN_UNLOCK_LEVEL)
                              : isMember ? clans.MyClanName()
                                         : "";
    if (clanName->Get() != words)
        clanName->Set(words);
}

// --- What it opens

/// Whether the player has a clan is looked up first: he may have been let in meanwhile, or the last answer
/// was lost. Who hasn't had a network since the first start gets his account only now.
void ClanButton::OnClick() {
    ZibButtonInteractable::OnClick();
    Zibas::AskForAccount();
    ClanManager& clans = *ClanManager::Instance();
    if (!clans.AmIPartOfClan() && !clans.IsAsking())
        clans.FetchMyClanData();
    StartRoutine(OpenWhenKnown());
}

Routine ClanButton::OpenWhenKnown() {
    const double patience = App().clock.realTime + PATIENCE;
    const auto isKnown = [=] {
        const ClanManager& clans = *ClanManager::Instance();
        const bool isAsking = clans.IsAsking() || !Zibas::IsUserAuthorized();
        return clans.AmIPartOfClan() || !isAsking || !ClanManager::IsUnlocked() ||
               ZibReachability::Instance()->IsOffline() || Zibas::IsOutOfReach() ||
               App().clock.realTime > patience;
    };
    waiting->SetActive(!isKnown());
    co_await Until(isKnown);
    waiting->SetActive(false);
    if (MapUI::Instance()->selectedScreen == MapScreen::EVENT) // the player may have gone on
        ClanUIController::Open();
}

void ClanButton::OnScreenChanged(MapScreen screen) {
    if (screen != MapScreen::EVENT && IsClanTabVisited) {
        ClanUIController::HideMessagePopup();
        ClanUIController::HideNoInternetPopup();
        ClanUIController::HideChatUI();
    }
    IsClanTabVisited = screen == MapScreen::EVENT;
}

} // namespace orbrush
