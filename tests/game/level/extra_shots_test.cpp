#include "game/level/extra_shots.h"
#include "game/services/adv_manager.h"
#include "tests/game/level/ending_fixture.h"

namespace orbrush {
namespace {

class WonShots : public Ending {
protected:
    int Shots() { return Play().ShotsLeft(); }
    /// How many a level begins with besides its own.
    int NextLevelBegins() {
        Load(PLAIN_LEVEL);
        const int own = Shots();
        EXPECT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
        return Shots() - own;
    }
    void Shoot() {
        Down(Towards(60));
        Up(Towards(60));
        Rest();
    }
};

TEST_F(WonShots, ComeBackUntilOneIsFired) {
    ExtraShots::KeepPrize(3);
    EXPECT_EQ(NextLevelBegins(), 3);
    EXPECT_EQ(NextLevelBegins(), 3);
    ExtraShots::AddWon(5);
    KillAndRestart();
    EXPECT_TRUE(ExtraShots::HasPrize()) << "the player sees again who gives them";
    ExtraShots::KeepPrize(2);
    EXPECT_EQ(NextLevelBegins(), 5 + 2) << "one prize is enough for a level";
    Shoot();
    EXPECT_EQ(NextLevelBegins(), 0);
}

TEST_F(WonShots, ComeBackFromTheMiddleOfALevelUnlessTheyHaveBecomePoints) {
    NextLevelBegins();
    Shoot();
    ASSERT_TRUE(WaitFor([] { return AdvManager::HasRewardedVideo(); }));
    const int before = Shots();
    ExtraShots::Watch({"Test"}, 4, [] {});
    TapWhenSeen("CollectButton");
    ASSERT_TRUE(WaitFor([&] { return Shots() == before + 4; }));
    EXPECT_EQ(NextLevelBegins(), 4);
    Shoot();
    ExtraShots::AddWon(5);
    WinLevel();
    Step(2);
    EXPECT_EQ(NextLevelBegins(), 0);
}

} // namespace
} // namespace orbrush
