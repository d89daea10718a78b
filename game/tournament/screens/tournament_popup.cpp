#include "game/tournament/screens/tournament_popup.h"

#include "engine/draw/image.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/ui/scroll_view.h"
#include "game/backend/zibas.h"
#include "game/core/store/setting.h"
#include "game/core/string_lib.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_pop_ups.h"
#include "game/map/map_ui.h"
#include "game/map/pages/scroll_controller.h"
#include "game/services/reports/analytics.h"
#include "game/tournament/screens/tourney_item_view.h"
#include "game/tournament/screens/tourney_popup_manager.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<TournamentPopup> TOURNAMENT_POPUP("TournamentPopup");

constexpr float ROW_HEIGHT = 80, TOP = 10, BOTTOM = 24; // above the first row, and below the last

/// Where the player stood in the league when the page was last seen.
struct LastSeen {
    std::string tourney;
    int rank = 0;
};

} // namespace

void TournamentPopup::Describe(Members& m) {
    Component::Describe(m);
    m.Add("TourneyPopupContent", &TournamentPopup::TourneyPopupContent).Required();
    m.Add("ResponseErrorInfoPopup", &TournamentPopup::ResponseErrorInfoPopup).Required();
    m.Add("RegisterForTourneyPopup", &TournamentPopup::RegisterForTourneyPopup).Required();
    m.Add("LoadingPopup", &TournamentPopup::LoadingPopup).Required();
    m.Add("VIPObj", &TournamentPopup::VIPObj).Required();
    m.Add("TotalStars", &TournamentPopup::TotalStars).Required();
    m.Add("tourneyRankTxt", &TournamentPopup::tourneyRankTxt).Required();
    m.Add("cup", &TournamentPopup::cup).Required();
    m.Add("cups", &TournamentPopup::cups).Required();
    m.Add("lbScrollRect", &TournamentPopup::lbScrollRect).Required();
    m.Add("leaderboardRowRef", &TournamentPopup::leaderboardRowRef).Required();
    m.Add("leagueChosen", &TournamentPopup::leagueChosen).Required();
    m.Add("globalChosen", &TournamentPopup::globalChosen).Required();
    m.Operation("OnLeagueButtonClick", &TournamentPopup::OnLeagueButtonClick);
    m.Operation("OnGlobalButtonClick", &TournamentPopup::OnGlobalButtonClick);
    m.Operation("OnPlayBtnClicked", &TournamentPopup::OnPlayBtnClicked);
    m.Operation("OnInfoClick", &TournamentPopup::OnInfoClick);
    m.Operation("OnVipButtonClicked", &TournamentPopup::OnVipButtonClicked);
}

/// The player's own row shows at once what they have changed about themselves.
void TournamentPopup::OnStarted() {
    const auto refresh = [this](const auto&) {
        if (TourneyPopupContent->IsActive())
            SetLeaderBoard();
    };
    const Ref<ZibSetting> settings = ZibSetting::Instance();
    settings->OnAvtaarIconIdUpdate.Add(this, refresh);
    settings->OnAvtaarNameUpdate.Add(this, refresh);
    settings->OnFlagUpdate.Add(this, refresh);
}

// --- Coming and going

void TournamentPopup::Show() {
    ZibasTournamentManager::OnPrizeAvailable.Add(this, &TournamentPopup::OnPrizeAvailable);
    ZibasTournamentManager::OnLeaderboardRefresh.Add(this, &TournamentPopup::SetLeaderBoard);
    TourneyPopupContent->SetActive(true);
    VIPObj->SetActive(UnlockManager::IsSubscriptionUnlocked());
    selectedTab = TourneyType::Global; // so that the other one is chosen anew
    OnLeagueButtonClick();
}

void TournamentPopup::HideUI() {
    ZibasTournamentManager::OnPrizeAvailable.Remove(this, &TournamentPopup::OnPrizeAvailable);
    ZibasTournamentManager::OnLeaderboardRefresh.Remove(this, &TournamentPopup::SetLeaderBoard);
    TourneyPopUpManager::GiveTourneyReward();
    TourneyPopUpManager::HideAll();
}

void TournamentPopup::Hide() {
    filling.Stop();
    TourneyPopupContent->SetActive(false);
}

void TournamentPopup::OnDestroyed() {
    TourneyPopUpManager::HideAll();
}

void TournamentPopup::OnPrizeAvailable() {
    TourneyPopUpManager::ShowRewardPopUp();
}

// --- The boards

void TournamentPopup::Choose(TourneyType board) {
    if (selectedTab != board && BaseManager::HasInstance())
        BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.swap, 0.9f);
    selectedTab = board;
    climbing.Cancel();
    const bool isLeague = board == TourneyType::League;
    leagueChosen->SetActive(isLeague);
    globalChosen->SetActive(!isLeague);
    lbScrollRect->StopMovement();
    lbScrollRect->SetNormalizedPosition({0, 1});
    SetLeaderBoard();
    ZibFirebaseAnalytics::SendButtonHit(isLeague ? "TourneyLeague" : "TourneyGlobal", "MapButton");
}

void TournamentPopup::SetLeaderBoard() {
    ShowStanding();
    filling.Stop();
    filling = StartRoutine(FillRows());
}

/// In the league, or else in the world.
void TournamentPopup::ShowStanding() {
    const ZibasTournamentManager& tournament = Tournament();
    const int stars = tournament.IsLeagueLbValid() ? tournament.GetStarOfPlayer() : 0;
    int rank = tournament.IsLeagueLbValid() ? tournament.leagueLb->Rank : 0;
    if (rank == 0 && tournament.IsLeagueLbValid() && tournament.globalLb)
        rank = tournament.globalLb->Rank;
    TotalStars->Set(stars > 0 ? ZibStringLib::getNumberString(stars) : "-");
    tourneyRankTxt->Set(rank > 0 ? ZibStringLib::getNumberString(rank) : "-");
    cup->sprite = cups.at(size_t(std::clamp(rank > 0 ? rank : int(cups.size()), 1, int(cups.size())) - 1));
}

const TourneyLeaderboard* TournamentPopup::Board() const {
    const ZibasTournamentManager& tournament = Tournament();
    if (selectedTab == TourneyType::Global)
        return tournament.globalLb ? &*tournament.globalLb : nullptr;
    return tournament.leagueLb ? &*tournament.leagueLb : nullptr;
}

void TournamentPopup::OnStep() {
    if (TourneyPopupContent->IsActive())
        ExplainEmptyList();
}

void TournamentPopup::ExplainEmptyList() {
    const bool isEmpty = !Board() || Board()->IsTableEmpty(), isLoading = Tournament().IsFetching();
    const bool isWorld = selectedTab == TourneyType::Global; // somebody always plays there
    const bool hasNoAnswer = !Zibas::IsReachable() || ((isWorld || !Tournament().Tourney()) && !isLoading);
    ResponseErrorInfoPopup->SetActive(isEmpty && hasNoAnswer);
    LoadingPopup->SetActive(isEmpty && !hasNoAnswer && isLoading);
    RegisterForTourneyPopup->SetActive(isEmpty && !hasNoAnswer && !isLoading);
}

/// New rows come one a frame, those that are there are filled again at once.
Routine TournamentPopup::FillRows() {
    const std::vector<TourneyLeaderboardItem> table =
        Board() ? Board()->Table : std::vector<TourneyLeaderboardItem>();
    const int count = std::min(int(table.size()), MOST_ROWS);
    lbScrollRect->content->SetSize({0, TOP + ROW_HEIGHT * float(count) + BOTTOM});
    for (int i = count; i < int(leaderboardView.size()); ++i)
        leaderboardView[size_t(i)]->GetObject().SetActive(false);
    const TournamentRewards& rewards = TournamentRewards::Instance();
    for (int i = 0; i < count; ++i) {
        const bool isNew = i == int(leaderboardView.size());
        if (isNew)
            leaderboardView.push_back(
                leaderboardRowRef->GetObject().Copy(&*lbScrollRect->content)->Get<TourneyItemView>());
        leaderboardView[size_t(i)]->Show(table[size_t(i)], i + 1,
                                         selectedTab == TourneyType::League ? rewards.GetLeaguePrize(i + 1)
                                                                            : rewards.GetGlobalPrize(i + 1));
        leaderboardView[size_t(i)]->GetObject().SetActive(true);
        if (!climbing.IsRunning())
            PlaceRow(i, float(i));
        if (isNew)
            co_await NextFrame();
    }
    if (selectedTab == TourneyType::League && count > 0)
        Climb();
}

void TournamentPopup::PlaceRow(int row, float place) {
    leaderboardView[size_t(row)]->GetObject().SetAnchoredPosition({0, -TOP - ROW_HEIGHT * place});
}

/// Who has got past others since the page was last seen, does so before the player's eyes.
void TournamentPopup::Climb() {
    constexpr float TIME_OF_A_PLACE = 0.25f, LONGEST = 1.4f; // seconds
    const TourneyLeagueLeaderboard& board = *Tournament().leagueLb;
    const LastSeen before = std::exchange(App().Service<LastSeen>(), {board.TourneyId, board.Rank});
    const int to = board.Rank - 1, from = std::min(before.rank, int(board.Table.size())) - 1;
    if (before.tourney != board.TourneyId || to < 0 || from <= to)
        return;
    leaderboardView[size_t(to)]->GetObject().SetAsLastSibling();
    const auto stand = [this, from, to](float place) {
        for (int row = to + 1; row <= from; ++row) // each makes room as the player passes
            PlaceRow(row, float(row) - std::clamp(place - float(row) + 1, 0.0f, 1.0f));
        PlaceRow(to, place);
    };
    stand(float(from));
    climbing =
        Tween(this)
            .Value(float(from), float(to), std::min(LONGEST, TIME_OF_A_PLACE * float(from - to)), stand)
            .SetDelay(ScrollController::MOVE_TIME)
            .SetEase(Ease::InOutSine);
}

// --- Buttons

void TournamentPopup::OnPlayBtnClicked() {
    MapUI::Instance()->OnMap(LevelSelectController::OpenLatestLevel);
}

void TournamentPopup::OnInfoClick() {
    TourneyPopUpManager::ShowHelpPopUp();
}

void TournamentPopup::OnVipButtonClicked() {
    TourneyPopUpManager::Show(PopUpAssetLoader::GetSubscriptionPopUp("TourneyVipInfoPopup"));
}

} // namespace orbrush
