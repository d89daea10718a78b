#include "game/accounts/games/achievements_ui.h"

#include "game/accounts/leaderboard/score_manager.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/players/medals.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
const ComponentName<AchievementsUI> UI("AchievementsUI");
const ComponentName<AchievementsButton> BUTTON("AchievementsButton");
} // namespace

void AchievementsUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, AchievementsUI, tweener, medals);
    m.Operation("Close", &AchievementsUI::Close);
}

void AchievementsUI::Open() {
    const Ref<Object> canvas = App().templates.Make("accounts/AchievementsSheet");
    const Ref<AchievementsUI> ui = canvas->GetBelow<AchievementsUI>(true);
    ui->canvas = canvas;
    ui->medals->Show(ScoreManager::Instance()->HighScore());
    ui->tweener->Show();
}

void AchievementsUI::Close() {
    tweener->Close([canvas = canvas] { canvas->Destroy(); });
}

void AchievementsButton::OnClick() {
    ZibButtonBase::OnClick();
    SocialLoginManager::Instance()->ShowAchievementsUI();
}

} // namespace orbrush
