#include "game/accounts/leaderboard/leaderboard_ui.h"

#include "engine/object/routine.h"
#include "engine/ui/scroll_view.h"
#include "game/accounts/leaderboard/score_manager.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/backend/zibas.h"
#include "game/core/string_lib.h"
#include "game/players/player_row.h"
#include "game/players/profile_handler.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<LeaderboardUI> UI("LeaderboardUI");
const ComponentName<LeaderboardButton> BUTTON("LeaderboardButton");
} // namespace

void LeaderboardUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LeaderboardUI, tweener, row, wait, join, change);
    m.Operation("Close", &LeaderboardUI::Close);
    m.Operation("SignIn", &LeaderboardUI::SignIn);
}

void LeaderboardUI::Open(const SocialLogin& service) {
    const Ref<Object> canvas = App().templates.Make("accounts/LeaderboardSheet");
    const Ref<LeaderboardUI> ui = canvas->GetBelow<LeaderboardUI>(true);
    ui->canvas = ZibToast::Instance()->sheet = canvas;
    ui->service = &service;
    ui->tweener->Show();
    SocialLoginManager::OnPlayGamesLogin().Add(&*ui, &LeaderboardUI::Ask);
    ui->Ask();
}

void LeaderboardUI::Ask() {
    join->SetActive(!service->IsConnected());
    change->SetActive(service->IsConnected());
    const int64_t best = service->IsConnected() ? ScoreManager::Instance()->HighScore() : 0;
    service->AskLeaderboard(
        ScoreManager::LEADERBOARD, best,
        [ui = Ref<LeaderboardUI>(this), player = service->PlayerName()](const auto& board) {
            if (ui)
                ui->Show(board, player);
        });
}

void LeaderboardUI::SignIn() {
    SocialLoginManager::Instance()->SignInToPlayGames();
}

void LeaderboardUI::Close() {
    tweener->Close([canvas = canvas] { canvas->Destroy(); });
}

void LeaderboardUI::Show(const std::optional<Leaderboard>& board, const std::string& player) {
    wait->SetActive(false);
    if (!board) {
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_TRY_AGAIN));
        return Close();
    }
    for (const Ref<PlayerRow>& old : std::exchange(rows, {}))
        old->GetObject().Destroy();
    int rank = 0;
    for (const Leaderboard::Row& each : board->Table)
        ++rank == board->Rank ? AddOwnRow(rank, each.Score)
                              : AddRow(rank, {.name = each.Name, .face = each.Face}, each.Score);
    const bool isWithoutScore = board->Rank == 0 && !player.empty();
    if (board->Rank > rank || isWithoutScore)
        AddOwnRow(board->Rank, board->Score);
}

void LeaderboardUI::AddRow(int rank, const PlayerCard& player, int64_t score) {
    rows.push_back(row->AddCopy(player));
    rows.back()->ShowPlace(rank);
    rows.back()->score->Set(ZibStringLib::getNumberString(score));
}

/// As the player has chosen to look, whatever the account is called.
void LeaderboardUI::AddOwnRow(int rank, int64_t score) {
    AddRow(rank, ProfileHandler::Instance()->GetCard(), score);
    rows.back()->MarkAsOwn();
    StartRoutine(Reveal(rows.back()));
}

Routine LeaderboardUI::Reveal(Ref<PlayerRow> own) {
    co_await NextFrame(); // in which the list takes its size
    if (own)
        own->GetObject().GetAbove<ScrollView>()->Reveal(own->GetObject());
}

void LeaderboardButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (Zibas::IsReachable())
        SocialLoginManager::Instance()->ShowLeaderBoardsUI();
    else
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_NO_INTERNET));
}

} // namespace orbrush
