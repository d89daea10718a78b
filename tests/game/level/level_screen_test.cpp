#include "engine/draw/text.h"
#include "game/board/view/canon.h"
#include "game/core/store/setting.h"
#include "game/core/update_manager.h"
#include "game/level/creatures/flying_bird.h"
#include "game/level/creatures/game_scene_loader.h"
#include "game/level/hud/bonus_bubble_effect.h"
#include "game/level/hud/score_board.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/spare/board/spare_board.h"
#include "game/ui/settings/aim_setting.h"
#include "game/ui/settings/color_blind.h"
#include "game/ui/text/text_strings.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class LevelScreen : public ScreenTest {
protected:
    LevelScreen() {
        app->templates.Make("start/Sounds");
        app->templates.Make("start/Bubbles");
        ZibUpdateManager::Instance();
        ZibSetting::Instance();
        TextStrings::Instance();
        GlobalData::Level() = 1;
    }
    ZibSetting::UserSetting& Setting() { return ZibSetting::Instance()->userSetting; }
};

TEST_F(LevelScreen, TheScoreFillsTheBarAndLightsTheStarsThatItReaches) {
    GameplayScoreBoard& board = *app->templates.Make("level/ScoreBar", &canvas)->Get<GameplayScoreBoard>();
    board.Initialize({1000, 2000, 4000}, 0);
    EXPECT_EQ(board.StarTargetFlags[0]->GetObject().AnchoredPosition(), Vec2(103, -3.7f));
    EXPECT_EQ(board.StarTargetFlags[2]->GetObject().AnchoredPosition(), Vec2(412, -3.7f));
    const auto lit = [&](int score) {
        board.currentScore = score;
        StepSeconds(0.2);
        return int(board.IsUnlocked(0)) + board.IsUnlocked(1) + board.IsUnlocked(2);
    };
    app->clock.timeScale = 0; // it follows while the game stands
    EXPECT_EQ(lit(999), 0);
    EXPECT_EQ(lit(1000), 1) << "what earns a star lights it";
    EXPECT_EQ(lit(5000), 3);
    EXPECT_EQ(board.scoreText->text, "5,000");
    EXPECT_EQ(lit(10), 3) << "they stay lit";
    board.Initialize({1000, 2000, 4000}, 2500);
    EXPECT_TRUE(board.IsUnlocked(1));
    EXPECT_FALSE(board.IsUnlocked(2));

    board.Initialize({380, 870, 880}, 0);
    const auto place = [&](int star) {
        return board.StarTargetFlags[star]->GetObject().AnchoredPosition().x;
    };
    EXPECT_EQ(place(2), 412);
    EXPECT_EQ(place(1), 412 - GameplayScoreBoard::STAR_WIDTH) << "it hides none";
    EXPECT_FLOAT_EQ(place(0), 412 * 380 / 880.0f);
}

TEST_F(LevelScreen, TheBonusBirdIsHitOnceALevel) {
    app->templates.Make("start/Creatures");
    GameSceneLoader& loader = *GameSceneLoader::Instance();
    FlyingBird& bird = *app->world.Find<FlyingBird>(true);
    bird.chance = 1;
    loader.SetActive(true);
    ASSERT_TRUE(bird.IsAlive());
    StepSeconds(1.5);
    const Vec2 at = bird.GetObject().Child(0).Position().XY();
    EXPECT_TRUE(bird.IsHitByBubble(at + Vec2{0.29f, 0}));
    EXPECT_FALSE(bird.IsHitByBubble(at + Vec2{0.31f, 0}));

    int paid = 0;
    FlyingBird::BirdIsDead.Add([&](Vec2) { ++paid; });
    bird.ShowBirdBrust();
    bird.ShowBirdBrust();
    EXPECT_FALSE(bird.IsHitByBubble(at));
    StepSeconds(1);
    EXPECT_EQ(paid, 1);
    loader.SetActive(false);
    loader.SetActive(true);
    EXPECT_FALSE(bird.IsAlive());
    GlobalData::Level() = 2;
    loader.SetActive(false);
    loader.SetActive(true);
    EXPECT_TRUE(bird.IsAlive());
    GlobalData::Level() = 1;
    Restart();
    app->templates.Make("start/Creatures");
    EXPECT_TRUE(GameSceneLoader::Instance()->IsBirdHit(1));
}

TEST_F(LevelScreen, NoCreatureComesWhenThePlayerWantsNone) {
    Setting().animalOn = false;
    app->templates.Make("start/Creatures");
    app->world.Find<FlyingBird>(true)->chance = 1;
    GameSceneLoader::Instance()->SetActive(true);
    EXPECT_FALSE(app->world.Find<FlyingBird>());
    EXPECT_FALSE(app->world.Find<AnimalWalk>());
}

TEST_F(LevelScreen, TheLevelThatOpensACreatureShowsIt) {
    LevelPlayerPrefs::SetUnlock(22);
    GlobalData::Level() = 22;
    app->templates.Make("start/Creatures");
    GameSceneLoader::Instance()->SetActive(true);
    AnimalWalk& walk = *app->world.Find<AnimalWalk>();
    EXPECT_EQ(walk.Walking(), Animals::Bg_Creature_3);
    GlobalData::Level() = 1;
    for (const char* when : {"in the first level", "once more in it", "in the next level"}) {
        double waited = 0;
        for (; waited < 61 && !app->world.Find<AnimalAnimator>(); waited += 0.5)
            StepSeconds(0.5);
        EXPECT_LT(waited, 61) << when;
        StepSeconds(25); // until it is gone
        EXPECT_FALSE(app->world.Find<AnimalAnimator>()) << when;
        if (when == std::string("once more in it")) {
            walk.GameOver();
            GameSceneLoader::Instance()->SetActive(false);
            GameSceneLoader::Instance()->SetActive(true);
        }
    }
}

TEST_F(LevelScreen, NewShotsArriveOneAfterAnother) {
    BonusBubbleEffect& effect = scene.Add("Shots").Add<BonusBubbleEffect>();
    effect.startPosition = &scene.Add("From");
    effect.endPosition = &scene.Add("To");
    effect.bubbleTemplate = ObjectTemplate("board/BonusBubble");
    effect.particleEffect = ObjectTemplate("board/BonusArrival");
    int arrived = 0, finished = 0;
    effect.ShowEffect(
        false, 3, 2, [&] { ++arrived; }, [&] { ++finished; });
    StepSeconds(effect.min_delay + 0.6);
    EXPECT_EQ(arrived, 0);
    StepSeconds(0.1);
    EXPECT_EQ(arrived, 1);
    StepSeconds(2 * effect.min_delay);
    EXPECT_EQ(arrived, 3);
    EXPECT_EQ(finished, 1);
    effect.ShowEffect(false, 0, 2, nullptr, [&] { ++finished; });
    EXPECT_EQ(finished, 2);
}

TEST_F(LevelScreen, TheBarrelTurnsWithinItsLimitsAndStandsUpAgain) {
    Object& barrel = scene.Add("Barrel");
    Canon& canon = barrel.Add<Canon>();
    Step();
    SpareBoard::RotateCanon(canon, Vec2{3, -2}, false);
    EXPECT_NEAR(barrel.Angle(), -58, 0.01f);
    SpareBoard::RotateCanon(canon, Vec2{3, 0.1f}, true); // meant is the mirrored point
    EXPECT_NEAR(barrel.Angle(), 58, 0.01f);
    canon.ResetCanon(0.5f);
    StepSeconds(0.4);
    EXPECT_NEAR(barrel.Angle(), 58, 0.01f);
    StepSeconds(0.5);
    EXPECT_NEAR(barrel.Angle(), 0, 0.01f);
}

TEST_F(LevelScreen, TheWayToShootIsChosenInItsPopUp) {
    Object& object = AddImage(canvas, "AimButton", 0, 0, 100, 100);
    object.Add<Button>();
    AimSettingButton& button = object.Add<AimSettingButton>();
    button.parent = &canvas;
    button.onBtnObj = &canvas.AddChild("Mark");
    int told = 0;
    AimingController::OnAimSettingUpdate.Add([&] { ++told; });
    button.OnClick();
    StepSeconds(1);
    ASSERT_TRUE(AimingController::Instance());
    EXPECT_TRUE(canvas.Find("Aim-Selection[Off]")->IsActive());
    AimingController::Instance()->OnClick(false);
    EXPECT_FALSE(Setting().tapToShoot);
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(canvas.Find("Mark")->IsActive());
}

TEST_F(LevelScreen, ColorsAreChangedForTheEyesOfThePlayer) {
    app->templates.Make("start/ColorBlind");
    ColorBlindUI::Instance()->Show();
    StepSeconds(0.5);
    ColorBlindUIContent& content = *ColorBlindUI::Instance()->Content();
    content.ChangeEffect(-1);
    content.ChangeEffect(-1); // while the first slides: nothing
    StepSeconds(0.5);
    EXPECT_EQ(Setting().colorBlindMode, 8);
    EXPECT_EQ(content.infoText->text, "Blue-Yellow");
    Ref<ColorGrading> grading = camera.Get<ColorGrading>();
    ASSERT_TRUE(grading);
    EXPECT_TRUE(grading->IsEnabled() && grading->lookup);
    content.ChangeEffect(1);
    StepSeconds(0.5);
    EXPECT_EQ(Setting().colorBlindMode, 0);
    EXPECT_FALSE(grading->IsEnabled());

    Setting().colorBlindMode = 3;
    camera.Destroy();
    app->scenes.Load("Playground");
    Step(3);
    EXPECT_TRUE(Camera::Main()->GetObject().Get<ColorGrading>()) << "the next scene's camera has it, too";
}

} // namespace
} // namespace orbrush
