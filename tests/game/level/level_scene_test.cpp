#include "engine/draw/camera.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "engine/ui/press_check.h"
#include "engine/ui/touch_area.h"
#include "game/board/level_play.h"
#include "game/board/view/arrow_controller.h"
#include "game/board/view/board_camera.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/store/setting.h"
#include "game/level/aim/level_aim.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/characters/character_item.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/level/help/new_ball_helper.h"
#include "game/level/hud/level_hud.h"
#include "game/level/hud/text_effects.h"
#include "game/level/opening/level_opening.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/ui/layout/viewport.h"
#include "game/ui/settings/aim_setting.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {
namespace {

TEST_F(LevelScene, TheBoardFillsTheWidthOfTallWindows) {
    ViewPortRectManager::Instance();
    Load(PLAIN_LEVEL);
    for (const PictureSize size :
         {PictureSize{720, 1280}, {500, 1080}, {400, 1200}}) { // the last one has bars
        app->Resize(size);
        Step(2);
        EXPECT_NEAR(Camera::Main()->ViewSize().x, 2 * BoardCamera::HALF_WIDTH, 0.02f) << size.width;
    }
}

/// The cannon stands lower in tall windows, and all bubbles that come into it know.
TEST_F(LevelScene, AWindowOfAnotherShapeStopsNoLevel) {
    ViewPortRectManager::Instance();
    Start(PLAIN_LEVEL);
    for (const PictureSize size : {PictureSize{720, 1600}, {720, 960}, {720, 1280}}) {
        app->Resize(size);
        Step(2);
        Down(Towards(80));
        Up(Towards(80));
        EXPECT_TRUE(HasShot()) << size.height;
        Rest();
        Level().cannon->SwapCannonBubbles();
        Rest();
    }
}

/// Nothing else leads on from there.
TEST_F(LevelScene, TheSwapLessonPointsAtTheBubbleInWindowsOfAnyShape) {
    app->Resize({500, 1200});
    Load(4);
    ASSERT_TRUE(WaitFor([&] { return app->world.Find<NewBallHelper>()->IsShowing(); }));
    app->Resize({720, 1280});
    Step(2);
    EXPECT_LT(
        (FindObject("Pointer")->Position() - Level().cannon->swapBubbleArea->GetObject().Position()).Length(),
        0.01f);
}

TEST_F(LevelScene, EveryWayThroughTheOpeningEndsWithALevelThatCanBePlayed) {
    Load(20); // high enough for the camera to come down
    const Object& camera = Camera::Main()->GetObject();
    const float top = camera.Position().y;
    EXPECT_GT(top, 1);
    EXPECT_FALSE(Level().IsGameTouchable());
    StepSeconds(1);
    EXPECT_LT(camera.Position().y, top);
    const double touchedAt = app->clock.gameTime;
    Down({0, 0});
    Up({0, 0});
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
    EXPECT_LT(app->clock.gameTime - touchedAt, 8);
    EXPECT_EQ(camera.Position().y, 0);

    int withoutBirds = 1;
    while (GlobalData::GetLevelConfig(withoutBirds)->SquirrelBirds > 0)
        ++withoutBirds;
    for (int level : {1, 4, 5, 7, 12, withoutBirds, PLAIN_LEVEL}) {
        LevelPlayerPrefs::SetMaxUnlockedLevel(level);
        Load(level);
        ASSERT_TRUE(WaitFor([&] { return Level().gameStarted && Level().view->IsCannonReady(); })) << level;
        StepSeconds(4); // until a lesson can be closed
        NewBallHelper& help = *app->world.Find<NewBallHelper>();
        EXPECT_EQ(help.IsShowing(), level != PLAIN_LEVEL) << level;
        EXPECT_EQ(app->clock.timeScale, help.IsShowing() ? 0 : 1) << level;
        if (level == 4) { // ends by doing what it asks for
            const int waiting = Play().board.Get(Play().WaitingBubble()).ID;
            Down(Level().view->WaitingPosition());
            Up(Level().view->WaitingPosition());
            EXPECT_EQ(Play().board.Get(Play().LoadedBubble()).ID, waiting);
        } else if (help.IsShowing()) {
            Ref<Object> button;
            for (const Ref<Button>& each : help.GetObject().GetAllBelow<Button>())
                if (each->GetObject().name == "GotIt")
                    button = &each->GetObject();
            ASSERT_TRUE(button) << level;
            for (int press = level == 1 ? 2 : 1; press > 0; --press) { // the first one has two lessons
                EXPECT_TRUE(help.IsShowing()) << level;
                app->input.TouchDown(0, MiddleOf(*button));
                Step(2);
                app->input.TouchUp(0, MiddleOf(*button));
                StepSeconds(0.6);
            }
        }
        ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }, 2)) << level;
        EXPECT_EQ(app->clock.timeScale, 1) << level;
    }
}

TEST_F(LevelScene, ALiftedFingerShootsWhereTheDotsPoint) {
    Start(PLAIN_LEVEL);
    for (float degrees : {95.0f, 50.0f}) { // the second one comes off a wall
        Down(Towards(80));
        EXPECT_TRUE(IsAimShown()) << "in the very step of the touch";
        Move(Towards(degrees));
        const BubbleBoard::Landing landing = Play().PredictLanding(Level().aim->shootArrow->Angle());
        const BubbleRef shot = Play().LoadedBubble();
        Up(Towards(degrees));
        EXPECT_TRUE(HasShot()) << "in the very step in which the finger lifts";
        EXPECT_FALSE(IsAimShown());
        Vec2 landed;
        Level().view->Seen.Add([&](const BoardEvent& event) {
            if (event.kind == BoardEvent::ShotAttached && event.bubble == shot)
                landed = event.position;
        });
        Rest();
        EXPECT_LT((landed - landing.position).Length(), 0.01f) << degrees;
        Level().view->Seen = {};
    }
}

TEST_F(LevelScene, AFingerThatWentDownOnAButtonNeverAims) {
    Start(31);
    for (const bool tapToShoot : {true, false}) {
        AimingController::ChangeGameType(tapToShoot);
        for (const char* button : {"BoosterBag", "PauseButton"}) {
            const Ref<Object> pressed = FindObject(button);
            ASSERT_TRUE(WaitFor([&] { return bool(CanPress(*pressed)); }, 2)) << button;
            const float angle = Level().aim->shootArrow->Angle();
            app->input.TouchDown(0, MiddleOf(*pressed));
            Step();
            Move(Towards(60));
            Move(Towards(75));
            EXPECT_EQ(IsAimShown(), !tapToShoot) << button;
            EXPECT_EQ(Level().aim->shootArrow->Angle(), angle) << button;
            Up(Towards(75));
            EXPECT_FALSE(HasShot()) << button;
        }
    }
    AimingController::ChangeGameType(true);
    Down(Towards(75)); // the finger is free again
    Up(Towards(75));
    EXPECT_TRUE(HasShot());
}

/// Rows that hang behind the header are aimed at, too.
TEST_F(LevelScene, AFingerThatAimsMayLiftOverAButton) {
    Start(PLAIN_LEVEL);
    for (const char* thing : {"ScoreBar", "PauseButton"}) {
        Down(Towards(130));
        const Vec2 place = Camera::Main()->PixelsToWorld(MiddleOf(*FindObject(thing)));
        Move(place);
        EXPECT_NEAR(Level().aim->shootArrow->Angle(), Play().GetAngle(place), 0.1f) << thing;
        Up(place);
        EXPECT_TRUE(HasShot()) << thing;
        EXPECT_FALSE(Level().gamePaused) << thing;
        Rest();
    }
}

TEST_F(LevelScene, SlidingDownToTheCannonCancelsTheAim) {
    Start(PLAIN_LEVEL);
    Down(Towards(80));
    Move(Cannon() - Vec2{0.5f, 0.6f});
    EXPECT_FALSE(IsAimShown());
    Up(Cannon() - Vec2{0.5f, 0.6f});
    EXPECT_FALSE(HasShot());

    // Below the cannon a finger must rest before it aims, and then the other way.
    const Vec2 below = Cannon() + Vec2{-0.6f, -0.5f};
    Down(below);
    StepSeconds(0.6);
    EXPECT_FALSE(IsAimShown());
    Up(below);
    EXPECT_FALSE(HasShot());
    Down(below);
    StepSeconds(0.7);
    EXPECT_TRUE(IsAimShown());
    EXPECT_LT(Level().aim->shootArrow->Angle(), 90) << "to the right, from a finger on the left";
    Up(below);
    EXPECT_TRUE(HasShot());
}

TEST_F(LevelScene, TheNextBubbleIsSwappedByATap) {
    Start(PLAIN_LEVEL);
    const int loaded = Play().LoadedBubble(), shots = Play().ShotsLeft();
    Down(Level().view->WaitingPosition());
    Up(Level().view->WaitingPosition());
    EXPECT_EQ(Play().WaitingBubble(), loaded);
    EXPECT_FALSE(HasShot());
    Down(Level().view->WaitingPosition()); // still on its way
    Up(Level().view->WaitingPosition());
    EXPECT_EQ(Play().WaitingBubble(), loaded);
    StepSeconds(1);
    Down(Level().view->WaitingPosition());
    for (int i = 0; i < 100; ++i) {
        Move(Level().view->WaitingPosition() + Vec2{0.01f * float(i % 2), 0});
        EXPECT_EQ(Play().LoadedBubble(), loaded) << "once, however long the finger trembles there";
    }
    Move(Towards(80)); // nor does it aim
    Up(Towards(80));
    EXPECT_FALSE(HasShot());
    EXPECT_EQ(Play().ShotsLeft(), shots);
}

TEST_F(LevelScene, WithTheOtherAimTheLineStaysAndAShortTapShoots) {
    AimingController::ChangeGameType(false);
    Start(PLAIN_LEVEL);
    EXPECT_TRUE(IsAimShown());
    EXPECT_EQ(Level().aim->shootArrow->Angle(), 90);
    Down(Towards(90));
    Move(Towards(70));
    Step(20);
    Up(Towards(70));
    EXPECT_FALSE(HasShot()) << "it only turned the line";
    EXPECT_NEAR(Level().aim->shootArrow->Angle(), 70, 0.5f);
    Level().gameSceneController->PauseGame(true);
    Level().gameSceneController->PauseGame(false);
    Step();
    EXPECT_TRUE(IsAimShown()) << "after a pause, too";
    EXPECT_NEAR(Level().aim->shootArrow->Angle(), 70, 0.5f);
    Down(Towards(120)); // a tap anywhere shoots along it
    Up(Towards(120));
    ASSERT_TRUE(HasShot());
    EXPECT_GT(Play().board.Get(Play().board.FlyingBubbles()[0]).velocity.x, 0);
    Rest();
    Step();
    EXPECT_TRUE(IsAimShown()) << "for the next bubble";
    AimingController::ChangeGameType(true);
    EXPECT_FALSE(IsAimShown());
}

TEST_F(LevelScene, AFingerThatWaitsForTheBubbleAimsAsSoonAsItIsThere) {
    Start(PLAIN_LEVEL);
    Down(Towards(85));
    Up(Towards(85));
    ASSERT_TRUE(HasShot());
    Down(Towards(100));
    EXPECT_FALSE(IsAimShown());
    EXPECT_TRUE(WaitFor([&] { return IsAimShown(); }, 3));
    Up(Towards(100));
    EXPECT_TRUE(HasShot());
}

TEST_F(LevelScene, BigWordsTakeTurns) {
    Start(PLAIN_LEVEL);
    Down(Towards(80));
    Up(Towards(80)); // a board that begins small is no merit
    Rest();
    TextEffects& words = *Level().textEffects;
    words.Combo(12);
    Level().view->Seen({.kind = BoardEvent::AlmostThere});
    StepSeconds(1);
    EXPECT_TRUE(words.IsComboEffectVisible());
    EXPECT_FALSE(words.IsAlmostThereVisible());
    EXPECT_TRUE(WaitFor([&] { return words.IsAlmostThereVisible(); }, 4));
    EXPECT_FALSE(words.IsComboEffectVisible());
}

TEST_F(LevelScene, FewShotsAlarmNobodyOnceTheLevelIsWon) {
    Start(PLAIN_LEVEL);
    Play().AddMoreBall(4 - Play().ShotsLeft());
    Step();
    EXPECT_TRUE(Level().hud->fewShotsAlarm->IsActive());
    Level().GameEnded(true);
    Step();
    EXPECT_FALSE(Level().hud->fewShotsAlarm->IsActive());
}

TEST_F(LevelScene, WhoLocksTheTouchesMustUnlockThem) {
    Start(PLAIN_LEVEL);
    Down(Towards(80));
    Level().LockTouch(TouchLock::Offer);
    Level().LockTouch(TouchLock::Peek);
    EXPECT_FALSE(IsAimShown());
    Up(Towards(80));
    Level().UnlockTouch(TouchLock::Peek);
    Down(Towards(80));
    Up(Towards(80));
    EXPECT_FALSE(HasShot()) << "the offer is still open";
    Level().UnlockTouch(TouchLock::Offer);
    Down(Towards(80));
    Up(Towards(80));
    EXPECT_TRUE(HasShot());
}

TEST_F(LevelScene, APauseStopsTheGamesTime) {
    Start(PLAIN_LEVEL);
    Down(Towards(80));
    Up(Towards(80));
    const Vec2 shot = Play().board.Get(Play().board.FlyingBubbles().at(0)).position;
    Level().gameSceneController->PauseGame(true);
    EXPECT_FALSE(Level().gameSceneController->canShowSettingPopup);
    const double time = app->clock.gameTime;
    StepSeconds(1);
    EXPECT_EQ(app->clock.gameTime, time);
    EXPECT_EQ(Play().board.Get(Play().board.FlyingBubbles().at(0)).position, shot);
    Level().gameSceneController->PauseGame(false);
    Rest();
    Level().gameSceneController->PauseGame(true);
    Load(PLAIN_LEVEL); // left while it was paused
    EXPECT_EQ(app->clock.timeScale, 1);
}

TEST_F(LevelScene, BoostersGoIntoTheCannonOneAtATime) {
    Start(PLAIN_LEVEL);
    const int shots = Play().ShotsLeft();
    LevelCannon& cannon = *Level().cannon;
    EXPECT_TRUE(cannon.LoadBoostBubble(BoostType::Bomb));
    EXPECT_TRUE(cannon.IsLoadedBubbleIsBoost() && Level().HasLoadedBoostBall(BubbleIds::BOMB));
    Down(Towards(90));
    Up(Towards(90));
    EXPECT_TRUE(cannon.LoadBoostBubble(BoostType::Magic)) << "for the next bubble";
    EXPECT_FALSE(cannon.LoadBoostBubble(BoostType::Fireball)) << "one is on its way";
    EXPECT_FALSE(Level().IsGameTouchActive());
    ASSERT_TRUE(WaitFor([&] {
        EXPECT_EQ(Level().hud->txtRemainingBubble->text, std::to_string(shots)) << "it costs no shot";
        return Level().HasLoadedBoostBall(BubbleIds::MAGIC);
    }));
    EXPECT_TRUE(Level().IsGameTouchActive());
    EXPECT_EQ(Play().ShotsLeft(), shots) << "the bomb took the place of a bubble that is still there";
    EXPECT_FALSE(cannon.LoadBoostBubble(BoostType::PlusBalls)) << "is no bubble";
}

TEST_F(LevelScene, TheCharacterFeelsWithThePlayer) {
    Start(PLAIN_LEVEL);
    CharacterItem& character = *LevelCharacterManager::Instance()->selectedCharacter;
    GameplayAnimReporter& reporter = *GameplayAnimReporter::Instance();
    StepSeconds(3); // it has come in
    Play().AddMoreBall(7 - Play().Get().remainBubbleShoot);
    EXPECT_FALSE(reporter.IsTension());
    Play().AddMoreBall(-1);
    reporter.Normal();
    EXPECT_EQ(character.GetCurrentAnimation(), "Idle_Tensed");
    reporter.SpecialAnim(SpecialState::BubbleHit);
    EXPECT_EQ(character.GetCurrentAnimation(), "Happy-BubbleHit");
    StepSeconds(4);
    EXPECT_EQ(character.GetCurrentAnimation(), "Idle_Tensed") << "and back";

    reporter.SpecialAnim(SpecialState::BubbleMiss);
    Level().gameEnded = Level().levelCleared = true;
    StepSeconds(4);
    EXPECT_EQ(character.GetCurrentAnimation().substr(0, 3), "Win") << "it never cries over a won level";
    reporter.GameOver();
    reporter.Aim();
    StepSeconds(2);
    EXPECT_EQ(character.GetCurrentAnimation().substr(0, 3), "Win");
}

class LevelShapes : public LevelScene, public testing::WithParamInterface<std::pair<int, int>> {
protected:
    LevelShapes() {
        width = GetParam().first;
        height = GetParam().second;
        Restart();
        Open();
    }
    Rect Place(const char* name) {
        const Ref<Object> object = FindObject(name);
        EXPECT_TRUE(object) << name;
        return object ? VisiblePart(*object) : Rect();
    }
    static bool Overlap(const Rect& a, const Rect& b) {
        return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
    }
};

TEST_P(LevelShapes, NothingStandsInTheWayOfAnotherThing) {
    Start(PLAIN_LEVEL);
    StepSeconds(1);
    const Camera& camera = *Camera::Main();
    const auto around = [&](Vec2 world, float reach) {
        const Vec2 low = camera.WorldToPixels(world - Vec2{reach, reach}),
                   high = camera.WorldToPixels(world + Vec2{reach, reach});
        return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
    };
    const Rect header = Place("Hud/TopPanel"), boosters = Place("BoosterBag");
    const Rect next = around(Level().view->WaitingPosition(), 0.2f), mouth = around(Cannon(), 0.35f);
    EXPECT_EQ(header.y + header.height, float(height));
    EXPECT_FALSE(Overlap(boosters, next));
    EXPECT_FALSE(Overlap(boosters, mouth));
    EXPECT_FALSE(Overlap(Place("Hud/TopPanel/Goal"), Place("Hud/TopPanel/ScoreBar")));
    EXPECT_FALSE(Overlap(Place("Hud/TopPanel/PauseButton"), Place("Hud/TopPanel/ScoreBar")));

    const BubbleBoard& board = Play().board;
    const float topOfBoard =
        camera.WorldToPixels({0, board.Position().y - board.LowestRow() * 0 + BUBBLE_HALF}).y;
    if (-board.LowestRow() < BubbleBoard::VISIBLE_ROWS)
        EXPECT_LE(topOfBoard, header.y + 1) << "the upper row is not hidden";
    for (float x : {-2.33f, 2.33f}) // a full row
        EXPECT_TRUE(camera.ViewRect().Contains({x, 0}));
    EXPECT_TRUE(camera.ViewRect().Contains(Cannon() - Vec2{0, 1.2f})) << "the shots' counter";
}

INSTANTIATE_TEST_SUITE_P(Screens, LevelShapes,
                         testing::Values(std::pair(960, 1280), std::pair(720, 1280), std::pair(720, 1600)));

} // namespace
} // namespace orbrush
