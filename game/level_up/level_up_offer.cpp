#include "game/level_up/level_up_offer.h"

#include "game/board/level_play.h"
#include "game/economy/unlock_manager.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/level_up/level_up_tutorial.h"
#include "game/progress/global_data.h"
#include "game/progress/level_up_monitor.h"
#include "game/progress/map_messages.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<LevelUpBoostVisibility> LEVEL_UP_BOOST_VISIBILITY("LevelUpBoostVisibility");
constexpr int MAX_LEVEL_CAP_FREE_LEVELUP = 160; // up to which it is shown

} // namespace

void LevelUpBoostVisibility::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelUpBoostVisibility, content, LevelHelpScreen);
}

/// It can't be bought, so it comes only as long as the free one is left.
bool LevelUpBoostVisibility::IsFreeLevelUpLeft() {
    return !UnlockManager::GetLevelUpStatus() && !MapMessages::UsingLevelUp() &&
           !GlobalData::IsPayWallLevel() && GlobalData::Level() <= MAX_LEVEL_CAP_FREE_LEVELUP;
}

void LevelUpBoostVisibility::JoinLevels() {
    LevelNews::Begins.Add([](LevelPlay&) {
        if (IsFreeLevelUpLeft())
            App().templates.Make("level_up/LevelUp");
    });
    // Who leaves the level, or begins it anew, has had nothing of it.
    LevelNews::Kept.Add([](const LevelPlay&, WonLevel&) {
        if (MapMessages::UsingLevelUp())
            UnlockManager::SetLevelUpStatus(true);
    });
}

void LevelUpBoostVisibility::OnStarted() {
    canShowLevelUp = LevelUpMonitor::Instance()->CheckLevelUpPopup(GlobalData::Level());
    origBubble = Level().Play().ShotsLeft();
}

bool LevelUpBoostVisibility::IsBallsBelowCertainLevel() const {
    return float(origBubble) / 3 > float(Level().Play().ShotsLeft());
}

void LevelUpBoostVisibility::OnStep() {
    if (!GameplayController::HasInstance() || !Level().HasPlay())
        return;
    if (isBoosterActivated && !Level().IsGameActive())
        return Hide();
    const bool goesBadly = canShowLevelUp || Level().IsMinBallsArePlayed();
    if (!isBoosterActivated && goesBadly && Level().IsGameTouchable() && Level().cannon->HasLoadedBubble() &&
        IsFreeLevelUpLeft() && IsBallsBelowCertainLevel())
        Show();
}

void LevelUpBoostVisibility::Show() {
    isBoosterActivated = true;
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxBoosts.levelUpActive, 1);
    content->GetObject().SetActive(true);
    content->Show();
    Level().LockTouch(TouchLock::Offer);
    LevelHelpScreen->GetLevelUpData([] { Level().UnlockTouch(TouchLock::Offer); });
}

void LevelUpBoostVisibility::Hide() {
    isBoosterActivated = false;
    content->CloseDisable();
    LevelHelpScreen->GetObject().SetActive(false);
    LevelHelpScreen->LevelUpBtnTutorial->SetActive(false);
    Level().UnlockTouch(TouchLock::Offer);
}

} // namespace orbrush
