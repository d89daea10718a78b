#include "game/accounts/games/achievements_ui.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/accounts/games/game_service_manager.h"
#include "game/accounts/games/game_services_ids.h"
#include "game/accounts/leaderboard/score_manager.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<AchievementMedal> MEDAL("AchievementMedal");
const ComponentName<AchievementsUI> UI("AchievementsUI");
const ComponentName<AchievementsButton> BUTTON("AchievementsButton");
} // namespace

void AchievementMedal::Describe(Members& m) {
    Component::Describe(m);
    m.Add("picture", &AchievementMedal::picture).Required();
    m.Add("level", &AchievementMedal::level).Required();
    m.Add("done", &AchievementMedal::done).Required();
}

void AchievementsUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("tweener", &AchievementsUI::tweener).Required();
    m.Add("medal", &AchievementsUI::medal).Required();
    m.Operation("Close", &AchievementsUI::Close);
}

void AchievementsUI::Open() {
    const Ref<Object> canvas = App().templates.Make("accounts/AchievementsSheet");
    const Ref<AchievementsUI> ui = canvas->GetBelow<AchievementsUI>(true);
    ui->canvas = canvas;
    ui->AddMedals();
    ui->tweener->Show();
}

void AchievementsUI::AddMedals() {
    const int64_t best = ScoreManager::Instance()->HighScore();
    for (const GameServiceManager::World& world : GameServiceManager::WORLDS) {
        Object& copy = *medal->GetObject().Copy(medal->GetObject().GetParent());
        const Ref<AchievementMedal> mine = copy.Get<AchievementMedal>();
        const bool isReached = best >= world.AchievementValue;
        mine->picture->sprite = App().pictures->Find(
            "medals/" + ZibGameServicesIdWrapper::Instance().GetAchievementId(world.AchievementId));
        if (isReached)
            mine->picture->material = {};
        mine->level->Set(TextStrings::Get(rowIds::ID_LEVEL) + " " + std::to_string(world.AchievementValue));
        mine->done->SetActive(isReached);
        copy.SetActive(true);
    }
}

void AchievementsUI::Close() {
    tweener->Close([canvas = canvas] { canvas->Destroy(); });
}

void AchievementsButton::OnClick() {
    ZibButtonBase::OnClick();
    SocialLoginManager::Instance()->ShowAchievementsUI();
}

} // namespace orbrush
