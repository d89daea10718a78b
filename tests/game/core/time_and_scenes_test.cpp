#include "game/core/main_thread_dispatcher.h"
#include "game/core/scene_manager.h"
#include "game/core/time_scalor.h"
#include "game/spare/core/coroutine_manager.h"
#include "tests/support/game_fixture.h"

#include <thread>

namespace orbrush {
namespace {

class CoreServices : public GameTest {};

TEST_F(CoreServices, WorkOfOtherThreadsRunsOnTheMainOneByOneInOrder) {
    ZibMainThreadDispatcher::Instance();
    std::string done;
    std::thread([&] {
        EXPECT_FALSE(ZibMainThreadDispatcher::IsMainThread());
        ZibMainThreadDispatcher::Enqueue([&] {
            EXPECT_TRUE(ZibMainThreadDispatcher::IsMainThread());
            done += "a";
            ZibMainThreadDispatcher::Enqueue([&] { done += "d"; });
            throw std::runtime_error("a broken reply");
        });
        ZibMainThreadDispatcher::Enqueue([&] { done += "b"; });
        ZibMainThreadDispatcher::Enqueue([](std::string& done) -> Routine {
            co_await NextFrame();
            done += "c";
        }(done));
    }).join();
    StepSeconds(0.15);
    EXPECT_EQ(done, "a");
    EXPECT_TRUE(log.Saw("a broken reply"));
    StepSeconds(0.1);
    EXPECT_EQ(done, "ab");
    StepSeconds(0.3);
    EXPECT_EQ(done, "abcd");
}

TEST_F(CoreServices, StoppedTimeNests) {
    TimeScalor& scalor = *TimeScalor::Instance();
    app->clock.timeScale = 0.5f;
    scalor.StopTime();
    scalor.StopTime();
    scalor.StartTime();
    EXPECT_EQ(app->clock.timeScale, 0);
    scalor.SetAnimationSpeed(3);
    EXPECT_EQ(app->clock.timeScale, 0);
    scalor.IstimeScalingEnable = true;
    scalor.SetAnimationSpeed(3);
    EXPECT_EQ(scalor.CurrentTimeScale(), 3);
    scalor.StartTime();
    EXPECT_EQ(app->clock.timeScale, 0.5f);
    scalor.StartTime();
    EXPECT_EQ(app->clock.timeScale, 1);
}

TEST_F(CoreServices, ASceneLoadRemembersWhereThePlayerComesFrom) {
    app->world.AddScene("map", 4);
    ZibSceneManager::LoadSceneAsyncAdditiveById(2);
    EXPECT_EQ(ZibSceneManager::PreSceneIndex(), 0);
    ZibSceneManager::LoadSceneAsync(3);
    EXPECT_EQ(ZibSceneManager::PreSceneIndex(), 4);
    EXPECT_EQ(ZibSceneManager::CurrSceneIndex(), 3);
}

TEST_F(CoreServices, KeptRoutinesNeedTheirManagerAndOutliveScenes) {
    int frames = 0;
    auto count = [](int& frames) -> Routine {
        for (;; ++frames)
            co_await NextFrame();
    };
    EXPECT_FALSE(ZibCoroutineManager::StartCo(count(frames)).IsRunning());
    ZibCoroutineManager::Instance();
    Scene& scene = OpenScene();
    RoutineHandle handle = ZibCoroutineManager::StartCo(count(frames));
    app->world.RemoveScene(scene);
    Step(3);
    EXPECT_EQ(frames, 3);
    EXPECT_TRUE(ZibCoroutineManager::StopCo(handle));
    EXPECT_FALSE(ZibCoroutineManager::StopCo(handle));
    Step(3);
    EXPECT_EQ(frames, 3);
}

} // namespace
} // namespace orbrush
