#include "game/level/ending/level_victory.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/time_scalor.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/level/aim/level_aim.h"
#include "game/level/cannon/cannon_manager.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/characters/dragon_item.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/ending/gold_pin_rush_banner_info.h"
#include "game/level/ending/pending_win.h"
#include "game/level/ending/touch_detector.h"
#include "game/level/ending/win_menu.h"
#include "game/level/ending/win_shots.h"
#include "game/level/extra_shots.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/level_hud.h"
#include "game/level/hud/text_effects.h"
#include "game/level/level_news.h"
#include "game/level/level_play_monitor.h"
#include "game/progress/global_data.h"
#include "game/progress/gold_pin_rush_handler.h"
#include "game/progress/level_up_monitor.h"
#include "game/progress/map_messages.h"
#include "game/progress/skill_profiler.h"
#include "game/services/config/fire_config.h"
#include "game/text/row_ids.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/sound/bg_music_manager.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <memory>

namespace orbrush {
namespace {

const ComponentName<LevelVictory> LEVEL_VICTORY("LevelVictory");

constexpr float PACKING_TIME = 0.35f; // until the cannon's bubbles are in its barrel
constexpr double LONGEST_WORDS = 3.8; // after which the card comes, though they have begun late
constexpr double LONGEST_FIGHT = 8;   // after the last shot has burst
constexpr float LONGEST_SHOW = 8;     // that another feature has before the win screen

} // namespace

void LevelVictory::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelVictory, winShots, winMenu);
}

bool LevelVictory::IsInHurry() const {
    return Level().canSkipStarAnimation;
}

// --- Nothing lost

/// The rules know of a victory long before the player has seen it.
void LevelVictory::OnStep() {
    if (!isKept && Level().HasPlay() && Level().Play().Get().levelCleared)
        Keep();
}

void LevelVictory::Keep() {
    isKept = true;
    Level().gameSceneController->EnableBottomPanel(false);
    const LevelPlay& play = Level().Play();
    won.level = GlobalData::Level();
    won.score = play.ScoreWithShotsLeft() * Level().scoreMultiplier;
    won.stars = play.StarsFor(won.score);
    won.playCount = LevelUpMonitor::Instance()->GetPlayCount(won.level);
    won.isNewest = Level().IsPlayingMaxUnlockedLevel();
    App().obscuredStore->Together([&] {
        PlayedLevel::End(LevelEnd::Won);
        ExtraShots::UseUp(); // the score has them
        if (!PlayedLevel::Now().Kind().IsOnTheWay())
            return;
        LevelNews::Kept(play, won);
        PendingWin::Store(won);
        GradeSkill();
        // While the level still is the newest one.
        freeBooster = LevelPlayMonitor::Instance()->GiveFreeBooster();
    });
}

/// A help by which the level was won says nothing about the player.
void LevelVictory::GradeSkill() const {
    const BoostType opened = UnlockManager::Instance()->ToUnlockBoost(won.level, true);
    if (!Extensions::IsGameplayBoost(opened) && !MapMessages::UsingLevelUp() && !Level().usedLevelUp)
        ZibSkillProfiler::Instance()->ReportLevelCompleted(won.level, Level().Play().UsedBalls());
}

void LevelVictory::Save() {
    const std::optional<WonLevel> saved = PendingWin::Complete();
    if (!saved)
        return;
    won = *saved;
    Level().canPlayNextLevel = won.opensNext;
    MapMessages::NeedShowLevelsComplete() = won.level + 1 > GlobalData::MAX_LEVEL;
}

// --- The sequence

void LevelVictory::AnnounceVictory() {
    StartRoutine(Celebrate());
}

Routine LevelVictory::Celebrate() {
    const LevelKind& kind = PlayedLevel::Now().Kind();
    TimeScalor::Instance()->IstimeScalingEnable = true; // from now on a tap hurries
    Level().aim->CancelAim();
    Level().gameEnded = true;
    RoutineHandle winText = StartRoutine(ShowWinText());
    const double latest = App().clock.gameTime + LONGEST_WORDS;
    if (GlobalData::IsDragonLevel())
        co_await Seconds(1);
    Level().GameEnded(true);
    if (kind.IsReported())
        Report();

    co_await PackUp();
    App().obscuredStore->Secure(); // no power cut takes a win that the player has seen counted
    co_await winShots->FireAll();
    co_await SeeEnemyOff();
    Level().textEffects->HideTapToSkip();
    co_await Seconds(IsInHurry() ? 1 : 0.25);
    ClearSceneForWinMenu();
    if (kind.IsOnTheWay())
        co_await ShowOtherFeatures();
    BaseManager::Instance()->PlayVictory();
    co_await Seconds(1); // the cheer, before the card and its own music
    co_await DoubleScore();
    Save();
    co_await Until([&winText, latest] { return !winText.IsRunning() || App().clock.gameTime > latest; });
    winText.Stop();
    Level().textEffects->winUIEffect->SetActive(false);
    co_await ShowResult();
}

/// After what is praised already.
Routine LevelVictory::ShowWinText() {
    TextEffects& words = *Level().textEffects;
    co_await Seconds((words.IsComboEffectVisible() ? 2.6 : 0.6) + words.IsAlmostThereVisible());
    if (Level().Play().ShotsLeft() > 0)
        words.ShowTapToSkip(); // the fireworks, that is
    const auto isOver = std::make_shared<bool>(false);
    words.Win([isOver] { *isOver = true; });
    co_await Until([isOver] { return *isOver; });
}

/// What those hear who count levels.
void LevelVictory::Report() const {
    LevelPlayMonitor::Instance()->LevelFinished(true, Level().usedLevelUp, Level().Play().Get().currentScore);
    if (!PlayedLevel::Now().Kind().IsOnTheWay())
        return;
    LevelNews::Won(WinStep::Over)(won);
}

/// The cannon makes itself ready for the fireworks, and everybody cheers.
Routine LevelVictory::PackUp() {
    Level().view->PackCannon();
    Level().cannon->effects->UpdateCannonPFX(0);
    Level().cannon->SetEnableSpritePip(false);
    co_await Seconds(PACKING_TIME);
    GameplayAnimReporter::Instance()->Win();
    BgMusicManager::Instance()->ReduceInGameSound();
    co_await Seconds(1.2);
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.winClip, 1);
    if (!ZibFireConfig::ENABLE_ANIMATIONS)
        TouchDetector::instance()->SkipAnimation();
}

/// The last birds may still be on their way to him.
Routine LevelVictory::SeeEnemyOff() {
    const Ref<DragonItem> enemy = LevelCharacterManager::Instance()->selectedDragon;
    const double latest = App().clock.gameTime + LONGEST_FIGHT;
    co_await Until(
        [=, this] { return !enemy || enemy->IsGone() || IsInHurry() || App().clock.gameTime > latest; });
}

void LevelVictory::ClearSceneForWinMenu() {
    Level().cannon->GetObject().SetActive(false);
    Level().gameSceneController->ShowTopPanel(false, true);
    Level().gameSceneController->ShowBottomPanel(false, true);
}

Routine LevelVictory::ShowOtherFeatures() {
    const auto shows = std::make_shared<LevelNews::Shows>();
    LevelNews::BeforeWinScreen(won, *shows);
    if (!shows->empty())
        Level().textEffects->winUIEffect->SetActive(false); // two at once are too many to look at
    const double latest = App().clock.gameTime + LONGEST_SHOW;
    co_await Until([=, this] {
        return IsInHurry() || App().clock.gameTime > latest ||
               std::ranges::all_of(*shows, [](const std::function<bool()>& isOver) { return isOver(); });
    });
}

/// In ten steps, which the score bar follows.
Routine LevelVictory::DoubleScore() {
    constexpr int STEPS = 10;
    const int times = Level().scoreMultiplier, single = Level().Play().Get().currentScore;
    if (times < 2)
        co_return;
    for (int i = 0; i < STEPS; ++i) {
        Level().hud->AddScore(single * (times - 1) / STEPS);
        co_await Seconds(0.1);
    }
    Level().hud->AddScore(won.score - Level().hud->ShownScore());
}

Routine LevelVictory::ShowResult() {
    TimeScalor::Instance()->SetAnimationSpeed(1);
    TimeScalor::Instance()->IstimeScalingEnable = false;
    const LevelKind& kind = PlayedLevel::Now().Kind();
    const bool hasStars = kind.IsOnTheWay();
    if (!kind.ShowResult(true)) {
        winMenu->Fill(won, hasStars, Rewards(), Level().showUIWithoutAnimation);
        Level().gameSceneController->ShowWinMenu(true);
        BgMusicManager::Instance()->PlayWinClip();
    }
    GameplayAnimReporter::Instance()->WinOver();
    if (hasStars) {
        LevelNews::WinShown(won);
        co_await winMenu->LandStars(won.stars, won.newStars);
    }
    GameplayController::onWinLosePopUpShown(true);
}

std::vector<WinReward> LevelVictory::Rewards() const {
    std::vector<WinReward> rewards;
    const int streak = GoldPinRushHandler::GetCurrentLevel();
    const std::string pin = TextStrings::Get(rowIds::ID_ONE_GOLD_PIN);
    const bool isGold = won.hasGoldPin && streak == GoldPinRushHandler::GOLD_RUSH_MAX_STREAK;
    if (won.isNewest && won.level >= UnlockManager::GOLD_PIN_RUSH_UNLOCK_LEVEL)
        rewards.push_back({GoldPinRushBannerInfo::Shield(streak), won.hasGoldPin ? "+1" : "",
                           isGold ? pin : GoldPinRushBannerInfo::GetName(streak)});
    else if (won.hasGoldPin)
        rewards.push_back({App().pictures->Find("stakes/gold_pin"), "+1", pin});
    if (freeBooster != BoostType::None)
        rewards.push_back({SpriteLoader::Instance()->GetBoostIconSprite(freeBooster),
                           "+" + std::to_string(BoostManager::FREE_INGAME_BOOST_COUNT),
                           Extensions::GetName(freeBooster)});
    if (PlayedLevel::Now().Kind().IsOnTheWay())
        LevelNews::Rewards(won, rewards);
    return rewards;
}

} // namespace orbrush
