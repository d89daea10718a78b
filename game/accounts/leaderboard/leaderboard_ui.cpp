#include "game/accounts/leaderboard/leaderboard_ui.h"

#include "engine/object/routine.h"
#include "engine/ui/scroll_view.h"
#include "game/accounts/leaderboard/score_manager.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/backend/zibas.h"
#include "game/core/store/setting.h"
#include "game/text/row_ids.h"
#include "game/ui/images/avatar_setter.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<LeaderboardRow> ROW("LeaderboardRow");
const ComponentName<LeaderboardUI> UI("LeaderboardUI");
const ComponentName<LeaderboardButton> BUTTON("LeaderboardButton");
} // namespace

void LeaderboardRow::Describe(Members& m) {
    Component::Describe(m);
    m.Add("rank", &LeaderboardRow::rank).Required();
    m.Add("name", &LeaderboardRow::name).Required();
    m.Add("score", &LeaderboardRow::score).Required();
    m.Add("face", &LeaderboardRow::face).Required();
    m.Add("own", &LeaderboardRow::own).Required();
}

void LeaderboardUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("tweener", &LeaderboardUI::tweener).Required();
    m.Add("row", &LeaderboardUI::row).Required();
    m.Add("wait", &LeaderboardUI::wait).Required();
    m.Add("join", &LeaderboardUI::join).Required();
    m.Add("change", &LeaderboardUI::change).Required();
    m.Operation("Close", &LeaderboardUI::Close);
    m.Operation("SignIn", &LeaderboardUI::SignIn);
}

void LeaderboardUI::Open(const SocialLogin& service) {
    const Ref<Object> canvas = App().templates.Make("accounts/LeaderboardSheet");
    const Ref<LeaderboardUI> ui = canvas->GetBelow<LeaderboardUI>(true);
    ui->canvas = canvas;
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
    for (const Ref<Object>& old : std::exchange(rows, {}))
        old->Destroy();
    int rank = 0;
    for (const Leaderboard::Row& each : board->Table) {
        ++rank;
        AddRow(rank, each, rank == board->Rank);
    }
    const bool isWithoutScore = board->Rank == 0 && !player.empty();
    if (board->Rank > rank || isWithoutScore)
        AddRow(board->Rank, {player, board->Score}, true);
    StartRoutine(ShowOwn());
}

Routine LeaderboardUI::ShowOwn() {
    co_await NextFrame(); // in which the list takes its size
    for (const Ref<Object>& each : rows)
        if (each->Get<LeaderboardRow>()->own->IsActive())
            each->GetAbove<ScrollView>()->Reveal(*each);
}

void LeaderboardUI::AddRow(int rank, const Leaderboard::Row& player, bool isOwn) {
    const Ref<LeaderboardRow> copy =
        row->GetObject().Copy(row->GetObject().GetParent())->Get<LeaderboardRow>();
    copy->rank->Set(rank > 0 ? std::to_string(rank) : "-");
    copy->name->Set(player.Name);
    copy->score->Set(std::to_string(player.Score));
    copy->face->SetIconFromId(isOwn ? ZibSetting::Instance()->userSetting.AvtaarId : player.Face);
    copy->own->SetActive(isOwn);
    copy->GetObject().SetActive(true);
    rows.push_back(&copy->GetObject());
}

void LeaderboardButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (Zibas::IsReachable())
        SocialLoginManager::Instance()->ShowLeaderBoardsUI();
    else
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_NO_INTERNET));
}

} // namespace orbrush
