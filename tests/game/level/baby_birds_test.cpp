#include "game/core/kinds/bubble_ids.h"
#include "game/level/characters/dragon_item.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/creatures/baby_birds.h"
#include "game/ui/popup/tween_me_non_ui.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

using State = RescuedBirdState;

class BabyBirdsTest : public LevelScene {
protected:
    static constexpr RescueBirdTheme STAYS = RescueBirdTheme::FlyAway_Bird_Red,
                                     LEAVES = RescueBirdTheme::FlyAway_Bird_Blue;

    Ref<BabyBirdController> Free(RescueBirdTheme theme) {
        return app->templates.Make("creatures/BabyBirds")->Get<BabyBirds>()->SpawnBabyBirdAt({0, 1}, theme);
    }
    static bool IsAtRest(const BabyBirdController& bird) {
        return bird.CurrentState() == State::Idle || bird.CurrentState() == State::Walk;
    }
    GameplayAnimReporter& News() { return *GameplayAnimReporter::Instance(); }
};

TEST_F(BabyBirdsTest, OneThatLandsLivesThroughTheLevel) {
    Start(PLAIN_LEVEL);
    const Ref<BabyBirdController> bird = Free(STAYS);
    ASSERT_TRUE(WaitFor([&] { return IsAtRest(*bird); }));
    EXPECT_LT(bird->GetObject().Position().y, -3) << "on the ground";

    News().SpecialAnim(SpecialState::BirdRescued);
    EXPECT_EQ(bird->CurrentState(), State::Happy);
    EXPECT_TRUE(WaitFor([&] { return IsAtRest(*bird); }, 3)) << "cheers once";
    News().Lose();
    EXPECT_EQ(bird->CurrentState(), State::Continue);
    News().Continue();
    EXPECT_TRUE(IsAtRest(*bird));
    News().Win();
    StepSeconds(8);
    EXPECT_EQ(bird->CurrentState(), State::GameEnd);
}

TEST_F(BabyBirdsTest, WhatHappensDuringAFlightCountsAfterIt) {
    Start(PLAIN_LEVEL);
    const Ref<BabyBirdController> bird = Free(STAYS);
    ASSERT_TRUE(WaitFor([&] { return bird->CurrentState() == State::Flying; }));
    News().Lose();
    EXPECT_EQ(bird->CurrentState(), State::Flying);
    EXPECT_TRUE(WaitFor([&] { return bird->CurrentState() > State::Landed; }));
    EXPECT_EQ(bird->CurrentState(), State::Continue);
}

TEST_F(BabyBirdsTest, AllOfALevelFindTheirPlace) {
    for (const int level : {33, 48}) {
        Start(level);
        const Ref<DragonItem> enemy = LevelCharacterManager::Instance()->selectedDragon;
        EXPECT_EQ(bool(enemy), level == 48);
        Play().board.DropEveryThing();
        EXPECT_TRUE(WaitFor([&] { return Level().allBirdRescued; }, 10)) << level;
        EXPECT_TRUE(!enemy || WaitFor([&] { return enemy->IsDead(); }, 1)) << "by the last one";
    }
}

TEST_F(BabyBirdsTest, TheOthersLeaveNothingBehind) {
    Start(PLAIN_LEVEL);
    const Ref<BabyBirdController> away = Free(LEAVES);
    StepSeconds(4);
    EXPECT_FALSE(away);

    GlobalData::Level() = 24;
    for (const Vec2 point : {Vec2{-1, 2}, Vec2{0, 3}, Vec2{1, 3.5f}}) {
        Object& place = app->world.ActiveScene().Add("Point");
        place.SetPosition(point);
        LevelCharacterManager::Instance()->dragonPath.push_back(&place);
    }
    const Ref<BabyBirdController> fighter = Free(STAYS);
    EXPECT_EQ(fighter->Type(), BabyBirdType::Attacking_Bird) << "whoever it was";
    const Ref<TweenMeNonUI> hit = fighter->hitText;
    EXPECT_TRUE(WaitFor([&] { return hit && hit->GetObject().IsActiveInTree(); }));
    EXPECT_NEAR(hit->GetObject().Position().y, 3, 0.01f);
    EXPECT_TRUE(WaitFor([&] { return !fighter && !hit; }));
}

} // namespace
} // namespace orbrush
