#include "game/tournament/screens/tourney_button.h"

#include "engine/draw/pictures.h"
#include "engine/store/obscured_store.h"
#include "game/backend/zibas.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/net/reachability.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/map_ui.h"
#include "game/map/pages/icon_attention_grabber_handler.h"
#include "game/map/pages/map_page.h"
#include "game/map/pages/scroll_controller.h"
#include "game/map/show_ad_popup.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/tournament/screens/tournament_popup.h"
#include "game/tournament/screens/tourney_popup_manager.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

const ComponentName<TourneyButton> TOURNEY_BUTTON("TourneyButton");

bool IsThere() {
    return ZibasTournamentManager::CanShowTourneyUI() || UnlockManager::IsTourneyUnlocked();
}

ShowAdPopup::Wait PayOut() {
    if (!ZibasTournamentManager::IsTourneyEnable() || !ZibasTournamentManager::IsRewardPending())
        return ShowAdPopup::NOTHING;
    MapUI::Instance()->ShowPanel(MapScreen::TOURNEY);
    return ShowAdPopup::UntilClosed(TourneyPopUpManager::ShowRewardPopUp());
}

ShowAdPopup::Wait Welcome() {
    if (!ZibasTournamentManager::IsTourneyEnable() || ZibasTournamentManager::GetIsTourneyUnlocked() ||
        !UnlockManager::IsTourneyUnlocked() || !Zibas::IsReachable())
        return ShowAdPopup::NOTHING;
    MapUI::Instance()->ShowPanel(MapScreen::TOURNEY);
    return ShowAdPopup::UntilClosed(TourneyPopUpManager::ShowWelcomePopUp());
}

void AddToFirstTry(std::vector<Picture>& rewards) {
    if (ZibasTournamentManager::GetIsTourneyUnlocked() && Tournament().IsLeagueLbValid())
        rewards.push_back(App().pictures->Find("icons/trophy"));
}

/// The win card tells what the level has brought for the tournament.
void AddToWinCard(const WonLevel& won, std::vector<WinReward>& rewards) {
    if (won.newStars > 0 && ZibasTournamentManager::CanShowTourneyUI())
        rewards.push_back({.picture = App().pictures->Find("icons/trophy"),
                           .count = "+" + std::to_string(won.newStars),
                           .name = TextStrings::Get(rowIds::ID_TOURNEY)});
}

void AddToNewStar(Object& star) {
    if (ZibasTournamentManager::CanShowTourneyUI())
        App().templates.Make("tournament/StarTrophyEffect", &star);
}

/// The tab tells of a new week, until the player has been there.
void AnnounceNewWeek() {
    constexpr const char* PP_ANNOUNCED = "Tourney.Announced";
    const auto& tourney = Tournament().Tourney();
    if (!tourney || App().obscuredStore->GetText(PP_ANNOUNCED) == tourney->TourneyId)
        return;
    App().obscuredStore->SetText(PP_ANNOUNCED, tourney->TourneyId);
    if (!MapUI::HasInstance() || !MapUI::Instance()->IsTourneyUIActive())
        IconAttentionGrabberHandler::Announce(MapScreen::TOURNEY);
}

} // namespace

void TourneyButton::JoinMap() {
    MapPage::OpenWhen(MapScreen::TOURNEY, IsThere);
    MapPage::Join(MapScreen::TOURNEY, {"tournament/TournamentPage"});
    IconAttentionGrabberHandler::Join(MapScreen::TOURNEY, ZibasTournamentManager::CanShowTourneyUI);
    ShowAdPopup::Ask(MapStep::TourneyPrize, PayOut);
    ShowAdPopup::Ask(MapStep::TourneyWelcome, Welcome);
    ZibasTournamentManager::OnLeaderboardRefresh.Add(AnnounceNewWeek);
    ZibasTournamentManager::OnPrizeAvailable.Add([] { ShowAdPopup::AskAgain(MapStep::TourneyPrize); });
    PreLevelPopUp::FirstTryRewards.Add(AddToFirstTry);
    LevelNews::Rewards.Add(AddToWinCard);
    LevelNews::NewStarLanded.Add(AddToNewStar);
}

void TourneyButton::Describe(Members& m) {
    Component::Describe(m);
    m.Add("page", &TourneyButton::page).Required();
    m.Add("locked", &TourneyButton::locked).Required();
}

void TourneyButton::OnStarted() {
    MapUI::OnScreenChange.Add(this, &TourneyButton::OnScreenChange);
    ZibReachability::InternetAvailable.Add(this, &TourneyButton::OnOnline);
    MapUI::Instance()->scrollController->onRechedNewPanel.Add(this, &TourneyButton::OnReached);
    if (MapUI::Instance()->selectedScreen == MapScreen::TOURNEY) // it wasn't there before
        Open();
}

void TourneyButton::OnScreenChange(MapScreen screen) {
    if (screen == MapScreen::TOURNEY)
        Open();
    else
        page->HideUI();
}

/// It is seen until it has slid away.
void TourneyButton::OnReached(int, int reached) {
    if (MapScreen(reached) != MapScreen::TOURNEY)
        page->Hide();
}

void TourneyButton::Open() {
    locked->SetActive(!IsThere());
    if (locked->IsActive())
        return;
    if (!ZibasTournamentManager::IsTourneyEnable())
        return TourneyPopUpManager::ShowTourneyMessageUI(TextStrings::Get(rowIds::ID_TOURNEY_CHECK_BACK));
    page->Show();
    isCutOff = !Zibas::IsReachable() && !ZibasTournamentManager::IsRewardPending();
    if (isCutOff)
        return TourneyPopUpManager::ShowNoNetworkPopUp();
    Tournament().OnTourneyButtonTapped();
    ZibFirebaseAnalytics::SendButtonHit("MapTourney", "MapButton");
    if (!ZibasTournamentManager::GetIsTourneyUnlocked())
        TourneyPopUpManager::ShowWelcomePopUp();
}

void TourneyButton::OnOnline() {
    if (isCutOff && MapUI::Instance()->selectedScreen == MapScreen::TOURNEY)
        Open();
}

} // namespace orbrush
