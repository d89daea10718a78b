#include "game/economy/unlock_manager.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level_up/level_up_offer.h"
#include "game/progress/map_messages.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {
namespace {

class LevelUpTest : public LevelScene {
protected:
    LevelUpTest() { LevelUpBoostVisibility::JoinLevels(); }
    bool IsOffered() {
        StepSeconds(1);
        const Ref<Object> offer = FindObject("LevelUp/LitButton");
        return offer && offer->IsActiveInTree();
    }
    void Play(int level, int balls, float shotsLeft) {
        Start(level);
        LevelPlay& play = LevelScene::Play();
        for (int shot = 0; shot < balls; ++shot) {
            Down(Towards(90));
            Up(Towards(90));
            Rest();
            WaitFor([&] { return Level().IsGameTouchable() && Level().cannon->HasLoadedBubble(); });
            play.AddMoreBall(1);
        }
        play.AddMoreBall(int(shotsLeft * float(play.ShotsLeft())) - play.ShotsLeft());
    }
};

TEST_F(LevelUpTest, ItComesWhenManyShotsBroughtLittleAndOnlyAsLongAsItIsFree) {
    const struct {
        int level, balls;
        float shotsLeft;
        bool isOffered;
    } cases[] = {{PLAIN_LEVEL, 10, 0.5f, false},
                 {PLAIN_LEVEL, 3, 0.2f, false},
                 {PLAIN_LEVEL, 10, 0.2f, true},
                 {161, 10, 0.2f, false}};
    for (const auto& each : cases) {
        Play(each.level, each.balls, each.shotsLeft);
        EXPECT_EQ(IsOffered(), each.isOffered) << each.level << " " << each.balls << " " << each.shotsLeft;
    }
    UnlockManager::SetLevelUpStatus(true);
    Play(PLAIN_LEVEL, 10, 0.2f);
    EXPECT_FALSE(IsOffered());
}

TEST_F(LevelUpTest, EveryShotIsAPowerBubbleAndTheyNeverRunOut) {
    Play(PLAIN_LEVEL, 10, 0.2f);
    ASSERT_TRUE(IsOffered());
    EXPECT_FALSE(Level().IsGameTouchable());
    Tap("LevelUp/Tutorial");
    Tap("FreeLevelUp");
    for (int shot = 0; shot < 12 && Level().IsGameActive(); ++shot) {
        ASSERT_TRUE(WaitFor([&] {
            return !Level().IsGameActive() ||
                   (Level().IsGameTouchable() && Level().cannon->IsLoadedBubbleIsBoost());
        })) << shot;
        if (!Level().IsGameActive())
            break;
        Down(Towards(80 + float(shot * 7 % 20)));
        Up(Towards(80 + float(shot * 7 % 20)));
        EXPECT_GE(LevelScene::Play().ShotsLeft(), 2);
        StepSeconds(1);
    }
}

TEST_F(LevelUpTest, WhoBeginsAnewHasItStillAndWhoWinsHasHadIt) {
    for (const bool wins : {false, true}) {
        MapMessages::UsingLevelUp() = false; // as whoever opens a level does it
        Play(PLAIN_LEVEL, 10, 0.2f);
        ASSERT_TRUE(IsOffered()) << wins;
        Tap("LevelUp/Tutorial");
        Tap("FreeLevelUp");
        if (wins)
            LevelScene::Play().board.DropEveryThing();
        WaitFor([] { return UnlockManager::GetLevelUpStatus(); }, 3);
        EXPECT_EQ(UnlockManager::GetLevelUpStatus(), wins);
    }
}

} // namespace
} // namespace orbrush
