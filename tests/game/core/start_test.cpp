#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "game/start/loader.h"
#include "game/start/start_game.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/sound/base_manager.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

using StartUp = GameTest;

TEST_F(StartUp, BringsAllUpBehindTheBarAndLeavesNothingOfItself) {
    StartGame(*app);
    Step(3);
    const Ref<Loader> loader = app->world.Find<Loader>();
    ASSERT_TRUE(loader && !HasStarted(*app));
    float width = 0;
    for (; loader && app->clock.realTime < 5; Step()) {
        EXPECT_GE(loader->progressBarFill->LocalRect().width, width);
        width = loader->progressBarFill->LocalRect().width;
    }
    EXPECT_TRUE(HasStarted(*app));
    EXPECT_LT(app->clock.realTime, 0.3) << "nobody waits for the bar";
    EXPECT_TRUE(ItemManager::HasInstance() && BoostManager::HasInstance() && GlobalData::DataLoaded());

    app->scenes.Load(Constants::Levels::MENU);
    Step(2);
    EXPECT_EQ(app->world.FindAll<BaseManager>().size(), 1);
    EXPECT_TRUE(ZibLoading::HasInstance()) << "what every scene needs lives on";
}

TEST_F(StartUp, WaitsForProgressThatIsBeingWritten) {
    for (bool* isBusy :
         {&LevelPlayerPrefs::LevelScoreSyncInProgress(), &LevelPlayerPrefs::StarsUpdateInProgress()}) {
        *isBusy = true;
        StartGame(*app);
        StepSeconds(2);
        EXPECT_FALSE(HasStarted(*app));
        *isBusy = false;
        StepSeconds(1);
        EXPECT_TRUE(HasStarted(*app));
    }
}

} // namespace
} // namespace orbrush
