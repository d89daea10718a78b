#include "game/level/ending/level_defeat.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/core/string_lib.h"
#include "game/economy/app_config.h"
#include "game/economy/unlock_manager.h"
#include "game/level/aim/level_aim.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/ending/gold_pin_rush_banner_info.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/text_effects.h"
#include "game/level/level_news.h"
#include "game/level/level_play_monitor.h"
#include "game/progress/global_data.h"
#include "game/progress/gold_pin_rush_handler.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/reports/analytics.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/sound/bg_music_manager.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<LevelDefeat> LEVEL_DEFEAT("LevelDefeat");

const char* CategoryOf(ContinueWay way) {
    return way == ContinueWay::Video      ? "ContinueVideo"
           : way == ContinueWay::Purchase ? "ContinueBilling"
                                          : "ContinuePurchased";
}

} // namespace

void LevelDefeat::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelDefeat, txtScoreLosePopup, lostStreak);
}

void LevelDefeat::AnnounceDefeated() {
    StartRoutine(Lose());
}

Routine LevelDefeat::Lose() {
    Level().gameSceneController->EnableBottomPanel(false);
    co_await Seconds(1);
    if (Level().Play().ShotsLeft() > 0) { // one has come after all
        Level().Play().GameContinued();
        Level().gameSceneController->EnableBottomPanel(true);
        GameplayController::onWinLosePopUpShown(false);
        co_return;
    }
    Level().aim->CancelAim();
    Level().GameEnded(false);
    GameplayAnimReporter::Instance()->Lose();
    BgMusicManager::Instance()->ReduceInGameSound();
    co_await Seconds(0.5);
    Level().gameSceneController->ShowContinueMenu(true);
    co_await Seconds(0.5);
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.loseClip, 1);
    GameplayController::onWinLosePopUpShown(false);
}

// --- The player goes on

void LevelDefeat::GameContinued(ContinueWay way, int price, bool wasItClose) {
    LevelPlay& play = Level().Play();
    Level().gameEnded = Level().gamePaused = false;
    play.GameContinued();
    Level().gameSceneController->EnableBottomPanel(true);
    Level().gameSceneController->ShowContinueMenu(false);
    if (way == ContinueWay::Purchase)
        Level().boosters->AwardBoost(BoostType::Bomb, false, false);
    else if (way != ContinueWay::Video && continueCount > 0 &&
             UnlockManager::MaxLevelUnlocked() > CONTINUE_BOOSTER_PACK_LEVEL)
        StartRoutine(GiveBoosters(continueCount - 1));
    GameplayAnimReporter::Instance()->Continue();
    BgMusicManager::Instance()->RaiseInGameSound();
    BaseManager::Instance()->PlayVictory();
    if (way != ContinueWay::Video)
        continueCount = std::min(continueCount + 1, int(AppConfig::ContinueBoosterPacks.size()) - 1);
    ZibFirebaseAnalytics::SendContinueEvent(CategoryOf(way), "none", price, wasItClose,
                                            int(play.board.getBubbleList().size()),
                                            play.board.GetNumberOfRemainingRows());
    GameplayController::onGameContinue();
}

/// Lightning strikes the board; the others come into the cannon, each with a shot of its own.
Routine LevelDefeat::GiveBoosters(int pack) {
    Level().LockTouch(TouchLock::Boosters);
    co_await Seconds(0.25);
    for (const AppConfig::BoosterPack& entry : AppConfig::ContinueBoosterPacks[size_t(pack)])
        for (int i = 0; i < entry.count; ++i) {
            Level().boosters->AwardBoost(entry.boost, false, false);
            if (entry.boost != BoostType::ThunderBubble)
                Level().cannon->AddMoreBall(1, false);
            co_await Seconds(0.5);
        }
    Level().UnlockTouch(TouchLock::Boosters);
}

// --- The player gives up

void LevelDefeat::GameOverAfterContinue() {
    PlayedLevel::End(LevelEnd::Lost);
    Level().cannon->GetObject().SetActive(false);
    Level().gameSceneController->ShowContinueMenu(false);
    GameplayAnimReporter::Instance()->GameOver();
    Level().textEffects->GameOver([this] { End(); });
}

void LevelDefeat::End() {
    const int level = GlobalData::Level();
    LevelPlayMonitor::Instance()->LevelFinished(false, false, Level().Play().Get().currentScore);
    const LevelKind& kind = PlayedLevel::Now().Kind();
    if (kind.ShowResult(false))
        return;
    if (!kind.IsOnTheWay())
        return Level().gameSceneController->GoToHomeScene();
    LevelNews::Lost(level);
    LoseGoldPinStreak();
    LevelPlayerPrefs::SetCurrentWinStreakToZero();
    txtScoreLosePopup->Set(
        ZibStringLib::getNumberString(Level().Play().Get().currentScore * Level().scoreMultiplier));
    Level().gameSceneController->ShowLoseMenu(true);
}

void LevelDefeat::LoseGoldPinStreak() {
    const std::optional<int> streak = GoldPinRushBannerInfo::StreakAtStake();
    lostStreak->GetObject().GetParent()->SetActive(streak.has_value());
    if (streak)
        lostStreak->sprite = GoldPinRushBannerInfo::Shield(*streak);
    if (Level().IsPlayingMaxUnlockedLevel())
        GoldPinRushHandler::ResetGoldPinRush();
}

} // namespace orbrush
