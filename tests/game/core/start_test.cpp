#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "game/start/loader.h"
#include "game/start/start_game.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"
#include "tests/support/game_fixture.h"
#include "tools/driver/finder.h"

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

/// Who plays for months has another start than a newcomer.
TEST_F(StartUp, EachManagerComesInItsTurn) {
    for (const int level : {1, 400}) {
        app->obscuredStore->SetInt("MaxUnlockedLevel", level);
        Restart();
        StartToHome(*app);
        for (const std::string& line : log.lines)
            EXPECT_EQ(line.find("a manager's start"), line.npos) << line;
    }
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

TEST_F(StartUp, TellsOfDamagedFiles) {
    namespace files = std::filesystem;
    const files::path real = resources;
    const auto startWithout = [&](const TemporaryFolder& damaged, const char* folder, const char* name) {
        files::create_directory(damaged / folder);
        for (const files::path& place : {files::path(), files::path(folder)})
            for (auto& entry : files::directory_iterator(real / place))
                if (const files::path file = entry.path().filename(); file != folder && file != name)
                    files::create_symlink(entry.path(), damaged / place / file);
        resources = damaged.Path();
        Restart();
    };
    const TemporaryFolder scenes, settings, levels;
    startWithout(scenes, "scenes", "PopupLoader.xml");
    EXPECT_THROW(StartGame(*app), std::runtime_error);
    startWithout(settings, "settings", "sprites.json");
    EXPECT_THROW(StartGame(*app), std::runtime_error);

    startWithout(levels, "MapData", "Levels");
    StartToHome(*app);
    PlayedLevel::Open(1);
    ZibLoading::GoTo(Constants::Levels::GAME);
    StepSeconds(5);
    EXPECT_EQ(app->world.ActiveScene().buildIndex, Constants::Levels::MAP);
    EXPECT_TRUE(FindSeen('"' + TextStrings::Get(rowIds::ID_FILES_DAMAGED) + '"'));
}

} // namespace
} // namespace orbrush
