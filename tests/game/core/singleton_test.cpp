#include "game/core/singleton.h"
#include "game/core/update_manager.h"
#include "tests/support/find_object.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

std::vector<std::string> diary;

struct Bank : ZibSingleton<Bank> {
    void Init() override { diary.push_back("Init"); }
    void Save() override { diary.push_back("Save"); }
    void RefreshPause() override { diary.push_back("RefreshPause"); }
    void AppIsQuiting() override { diary.push_back("AppIsQuiting"); }
};
struct Placed : ZibSingletonSafe<Placed> {};
struct PerScene : ZibSingletonScene<PerScene> {
    void Save() override { diary.push_back("Save"); }
};
struct Ticked : ZibUpdater {
    int ticks = 0;
    void ZibUpdate() override { ++ticks; }
};

using Lines = std::vector<std::string>;

class Singletons : public GameTest {
protected:
    void SetUp() override { diary.clear(); }
};

TEST_F(Singletons, OneIsMadeWhenAskedForAndOutlivesItsScene) {
    Scene& scene = OpenScene();
    EXPECT_FALSE(Bank::HasInstance());
    Ref<Bank> bank = Bank::Instance();
    EXPECT_EQ(bank->GetObject().name, "Bank [Zib.Singleton]");
    app->world.RemoveScene(scene);
    EXPECT_EQ(Bank::Instance(), bank);
    OpenScene().Add("second").Add<Bank>();
    Step();
    EXPECT_EQ(Bank::Instance(), bank);
    EXPECT_FALSE(FindObject("second"));
}

TEST_F(Singletons, SaveComesWithThePauseAndTheEnd) {
    Bank::Instance();
    app->SetInBackground(true);
    app->SetInBackground(false);
    app->End();
    EXPECT_EQ(diary, (Lines{"Init", "Save", "RefreshPause", "Save", "AppIsQuiting", "Save"}));
    EXPECT_FALSE(Bank::HasInstance());
    EXPECT_FALSE(Bank::Instance());
    EXPECT_TRUE(log.Saw("Bank [Zib.Singleton] is already destroyed"));
}

TEST_F(Singletons, APlacedOneIsNeverMade) {
    EXPECT_FALSE(Placed::Instance());
    EXPECT_TRUE(log.Saw("[ZibSingletonSafe] Please initialized the instance of Placed"));
    Scene& scene = OpenScene();
    Ref<Placed> placed = &scene.Add("placed").Add<Placed>();
    app->world.RemoveScene(scene);
    EXPECT_EQ(Placed::Instance(), placed);
}

TEST_F(Singletons, OneOfASceneSavesOnceAndMakesRoomForTheNext) {
    Scene& scene = OpenScene();
    scene.Add("a").Add<PerScene>();
    app->world.RemoveScene(scene);
    EXPECT_EQ(diary, Lines{"Save"});
    Ref<PerScene> next = &OpenScene().Add("b").Add<PerScene>();
    EXPECT_EQ(PerScene::Instance(), next);
}

TEST_F(Singletons, UpdatersTickAtTheirIntervalOnTheirClock) {
    Scene& scene = OpenScene();
    Ticked& unseated = scene.Add("early").Add<Ticked>();
    ZibUpdateManager::Instance();
    Ticked& real = scene.Add("real").Add<Ticked>();
    Object& gameObject = scene.Add("game");
    gameObject.SetActive(false);
    Ticked& game = gameObject.Add<Ticked>();
    game.SetUpdateConfig(0.1f, false);
    gameObject.SetActive(true);

    StepSeconds(1.1);
    EXPECT_EQ(unseated.ticks, 0);
    EXPECT_EQ(real.ticks, 3); // at once, then each half second
    EXPECT_GE(game.ticks, 9);
    app->clock.timeScale = 0;
    const int before = game.ticks;
    StepSeconds(1);
    EXPECT_LE(game.ticks, before + 1);
    EXPECT_GE(real.ticks, 4);
}

} // namespace
} // namespace orbrush
