#include "engine/draw/camera.h"
#include "game/core/store/json_convert.h"
#include "game/economy/boost_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/level/gameplay_controller.h"
#include "game/level/opening/crown_rush_arrow.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/level_select_controller.h"
#include "game/map/parallax_controller.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/plane_tweener.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

using namespace Constants::Levels;

/// The way through the game: home, map, level and back.
using Road = FlowTest;

TEST_F(Road, StartsWithTheFirstLevelForANewPlayerAndOnTheMapForOthers) {
    const struct {
        const char* who;
        double secondsPassed;
        int reached, leadsTo;
    } players[] = {{"new", 0, 1, GAME},
                   {"has won a level already", 0, 2, MAP},
                   {"tried the game and left it", 301, 1, MAP}};
    for (auto& player : players) {
        SCOPED_TRACE(player.who);
        Reach(player.reached);
        app->ShiftDeviceTime(TimeSpan::FromSeconds(player.secondsPassed));
        Tap("PlayButton");
        EXPECT_TRUE(Arrives(player.leadsTo));
        ZibLoading::GoTo(MENU);
        ASSERT_TRUE(Arrives(MENU));
    }
}

TEST_F(Road, ALevelLiesInTheLightOfItsPlaceOnTheMap) {
    ZibJsonConvert::SerializeObscuredPrefs(ParallaxController::PC_DATA, ParallaxData{0.25f, 1});
    ZibLoading::GoTo(GAME);
    ASSERT_TRUE(Arrives(GAME));
    const ColorGrading& light = *Camera::Main()->GetObject().Get<ColorGrading>();
    EXPECT_EQ(light.blend, 0.25f);
    EXPECT_NE(light.lookup->mix, ColorMatrix()) << "the second light is the evening's";
    EXPECT_EQ(light.blendLookup->mix, ColorMatrix()) << "the third is the day's";
}

TEST_F(Road, DoesNotLeaveHomeWithoutTheLevels) {
    GlobalData::levelDataLoaded() = false;
    Tap("PlayButton");
    StepSeconds(1);
    EXPECT_TRUE(log.Saw("Level Data is not loaded, rejecting Play"));
    GlobalData::LoadLevelData();
    Tap("PlayButton");
    EXPECT_TRUE(Arrives(GAME)) << "the button stays usable";
}

TEST_F(Road, TheChosenLevelTellsAboutItselfAndBegins) {
    Reach(8);
    LevelPlayerPrefs::SetScore(5, LevelPlayerPrefs::GetScoreForStar(5, 2));
    Tap("PlayButton");
    ASSERT_TRUE(Arrives(MAP));

    LevelSelectController::ShowPlayDialog(5);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("PreLevelPopUp/PlayButton"); }));
    const PreLevelPopUp& popUp = *app->world.Find<PreLevelPopUp>();
    EXPECT_EQ(ShownText(*FindSeen("PreLevelPopUp/Title")), "Level 05");
    EXPECT_TRUE(popUp.highestStars[1]->IsActive() && !popUp.highestStars[2]->IsActive());
    EXPECT_TRUE(popUp.descriptionLevel->IsActive());
    PressBack();
    EXPECT_FALSE(IsSeen("PreLevelPopUp"));

    LevelSelectController::ShowPlayDialog(8);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("PreLevelPopUp/PlayButton"); }));
    EXPECT_FALSE(popUp.highestStars[0]->IsActive() || popUp.descriptionLevel->IsActive());
    GlobalData::Level() = 3;
    int levelWhenPlayIsPressed = 0;
    PreLevelPopUp::onPlay.Add([&] { levelWhenPlayIsPressed = GlobalData::Level(); });
    Tap("PreLevelPopUp/PlayButton");
    ASSERT_TRUE(Arrives(GAME));
    EXPECT_EQ(levelWhenPlayIsPressed, 3);
    EXPECT_EQ(GlobalData::Level(), 8);
    EXPECT_TRUE(GameplayController::Instance()->HasPlay());
}

/// The map greets nobody while a window is open.
TEST_F(Road, NoWindowIsThoughtOpenThatWentWithItsLevelsCard) {
    Reach(60);
    Tap("PlayButton");
    ASSERT_TRUE(Arrives(MAP));
    LevelSelectController::ShowPlayDialog(60);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("PreLevelPopUp/PlayButton"); }));
    PreLevelPopUp& card = *app->world.Find<PreLevelPopUp>();
    card.GetObject().Get<PlaneTweener>()->Close();
    card.crownRushArrow->Show(); // by a quick touch
    StepSeconds(2);
    EXPECT_FALSE(FrostOverlay::HasPopUp());
}

TEST_F(Road, OwnedBoostersAreTakenAlongAndOthersCanBeBought) {
    Reach(12); // Thunder is open, more shots are not
    BoostManager& boosters = *BoostManager::Instance();
    boosters.AddBoost(BoostType::ThunderBubble, 1, false, ReasonLabel::Unknown, false, 0);
    Tap("PlayButton");
    ASSERT_TRUE(Arrives(MAP));
    LevelSelectController::OpenLatestLevel();
    Tap("Thunder");
    EXPECT_EQ(boosters.preLevelBoosts, std::vector{BoostType::ThunderBubble});
    Tap("Thunder");
    EXPECT_TRUE(boosters.preLevelBoosts.empty());
    Tap("PlusBalls");
    EXPECT_TRUE(boosters.preLevelBoosts.empty());

    boosters.SpendBoost(BoostType::ThunderBubble);
    Tap("Thunder");
    Tap("Pack2");
    EXPECT_EQ(boosters.GetBoostCount(BoostType::ThunderBubble), 2);
    EXPECT_EQ(boosters.preLevelBoosts, std::vector{BoostType::ThunderBubble})
        << "whoever buys one wants to use it";
}

} // namespace
} // namespace orbrush
