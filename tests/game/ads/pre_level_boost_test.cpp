#include "game/core/store/setting.h"
#include "game/economy/boost_manager.h"
#include "game/services/adv_manager.h"
#include "game/services/fire.h"
#include "platform/ads/ad_day.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

/// A surprise booster, offered below the card of the next level.
class PreLevelBoost : public FlowTest {
protected:
    void OpenMap() {
        ZibLoading::Instance()->ShowLevelLoadingEffect(Constants::Levels::MAP);
        ASSERT_TRUE(Arrives(Constants::Levels::MAP));
        StepSeconds(4); // for what flies in
    }
    void OpenCard() {
        Reach(33);
        ZibSetting::Instance()->userSetting.rewardedPreRoll_preLevelBoost = false;
        ASSERT_TRUE(WaitFor([] { return ZibFire::IsReady() && AdvManager::HasRewardedVideo(); }));
        OpenMap();
        Tap("MapUI/PlayButton");
        StepSeconds(1);
    }
    static int Boosters() {
        int count = 0;
        for (const BoostType boost : {BoostType::Bomb, BoostType::Magic, BoostType::ThunderBubble})
            count += BoostManager::Instance()->GetBoostCount(boost);
        return count;
    }
};

TEST_F(PreLevelBoost, IsThePlayersUntilItIsShot) {
    int expected = 0;
    for (const double killedAfter :
         {0.0, 1.5, 4.5, 12.0}) { // before Collect, with the box, on the way, in the level
        OpenCard();
        Tap("FreeBooster/Free");
        ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
        StepSeconds(0.1);
        if (killedAfter > 0)
            Tap("CollectButton");
        StepSeconds(killedAfter);
        EXPECT_EQ(Here() == Constants::Levels::GAME, killedAfter > 4) << killedAfter;
        ++expected;
        for (const char* start : {"first", "second"}) {
            Kill();
            StartToHome(*app);
            OpenMap();
            EXPECT_EQ(Boosters(), expected) << "killed after " << killedAfter << " s, " << start << " start";
        }
    }
}

TEST_F(PreLevelBoost, LeavesTheLevelToWhoGetsNone) {
    OpenCard();
    AdDay{.showFails = true}.Store();
    Tap("FreeBooster/Free");
    StepSeconds(2);
    EXPECT_EQ(Boosters(), 0);
    Tap("PreLevelPopUp/PlayButton");
    EXPECT_TRUE(Arrives(Constants::Levels::GAME));
}

} // namespace
} // namespace orbrush
