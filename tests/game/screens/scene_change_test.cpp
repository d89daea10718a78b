#include "game/core/time_scalor.h"
#include "game/map/map_world_manager.h"
#include "game/spare/screens/scene_activator.h"
#include "game/ui/popup/zib_loading.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

using namespace Constants::Levels;

class SceneChange : public FlowTest {
protected:
    ZibLoading& loading = *ZibLoading::Instance();
    bool IsTouchable() { return bool(CanPress(*FindSeen("SettingsButton"))); }
};

TEST_F(SceneChange, CoversUntilTheMapIsReadyAndKeepsTouchesAway) {
    StepSeconds(1);
    std::vector<int> announced;
    loading.onSceneChangeRequested.Add([&](int scene) { announced.push_back(scene); });
    ASSERT_TRUE(IsTouchable());
    loading.ShowLevelLoadingEffect(MAP);
    Step();
    EXPECT_FALSE(loading.IsSnowFlakeHidden() || IsTouchable());
    EXPECT_EQ(Here(), MENU) << "nobody sees it go";

    ASSERT_TRUE(WaitFor(
        [&] { return MapWorldManager::HasInstance() && MapWorldManager::Instance()->worlds.size() >= 2; }));
    EXPECT_EQ(announced, std::vector{int(MAP)});
    StepSeconds(0.9);
    EXPECT_FALSE(loading.IsSnowFlakeHidden() || IsTouchable());
    StepSeconds(0.8);
    EXPECT_TRUE(loading.IsSnowFlakeHidden() && IsTouchable());
}

TEST_F(SceneChange, NeverCoversForEver) {
    loading.ShowLevelLoadingEffect(55); // there is no such scene
    EXPECT_TRUE(Arrives(MENU));
    EXPECT_TRUE(log.Saw("can't be opened"));

    TimeScalor::Instance()->StopTime();
    loading.ShowLevelLoadingEffect(MAP);
    EXPECT_TRUE(Arrives(MAP)) << "though the game's time stands";
}

TEST_F(SceneChange, LeadsToTheNewerPlaceWhenAskedOnTheWay) {
    for (double moment : {0.3, 0.7}) { // while it closes, and once the map is there
        loading.ShowLevelLoadingEffect(MAP);
        StepSeconds(moment);
        loading.ShowLevelLoadingEffect(GAME);
        StepSeconds(0.4);
        EXPECT_FALSE(loading.IsSnowFlakeHidden());
        EXPECT_TRUE(Arrives(GAME));
        StepSeconds(2);
        EXPECT_EQ(Here(), GAME);
    }
}

TEST_F(SceneChange, SwitchesWhatBelongsToOneScene) {
    Object& sign = app->world.ActiveScene().Add("Sign");
    sign.SetActive(false);
    ZibSceneActivator& activator = sign.Add<ZibSceneActivator>();
    activator.myLevel = LevelEnum::GAME;
    Object& light = sign.AddChild("Light");
    activator.content = {&light};
    sign.SetActive(true);
    EXPECT_FALSE(light.IsActive());
    for (int scene : {GAME, MENU}) {
        loading.ShowLevelLoadingEffect(scene);
        ASSERT_TRUE(Arrives(scene));
        EXPECT_EQ(light.IsActive(), scene == GAME);
    }
}

} // namespace
} // namespace orbrush
