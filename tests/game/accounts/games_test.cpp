#include "game/accounts/leaderboard/score_manager.h"
#include "game/core/library_setting.h"
#include "game/core/scene_manager.h"
#include "game/services/social/game_service_manager.h"
#include "game/services/social/game_services_ids.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

using GamesTest = FlowTest;

TEST_F(GamesTest, HaveAMedalForEachWorldThatWasReached) {
    ScoreManager::Instance()->SubmitScore(130);
    Tap("GamesButton");
    StepSeconds(0.5);
    EXPECT_FALSE(IsSeen("GamesMenu/Player")) << "nobody is signed in";
    Tap("GamesMenu/Achievements");
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("GamesMenu"));
    std::string done;
    const Ref<Object> medals = FindSeen("Medals");
    for (size_t i = 0; i < medals->ChildCount(); ++i)
        if (medals->Child(i).IsActive())
            done += medals->Child(i).FindBelow("Done")->IsActive() ? "x" : "-";
    EXPECT_EQ(done, "xxx------");
    EXPECT_TRUE(IsSeen("\"Level 130\""));
    Tap("AchievementsSheet/CloseButton");
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("AchievementsSheet"));
}

TEST_F(GamesTest, AreNotOfferedByTheOtherStore) {
    ZibLibSetting::setAndroidPlatform(ZibLibSetting::AMAZON);
    ZibSceneManager::LoadSceneAsync(Constants::Levels::MENU);
    StepSeconds(2);
    EXPECT_TRUE(IsSeen("AccountButton"));
    EXPECT_FALSE(IsSeen("GamesButton"));
}

TEST_F(GamesTest, KnowTheServicesOwnNames) {
    const ZibGameServicesIdWrapper& ids = ZibGameServicesIdWrapper::Instance();
    EXPECT_EQ(ids.GetLeaderboardId(GameServiceManager::SCORE_LEADERBOARD_ID), "LevelScore");
    for (const GameServiceManager::World& world : GameServiceManager::WORLDS)
        EXPECT_NE(ids.GetAchievementId(world.AchievementId), "") << world.AchievementId;
    EXPECT_EQ(ids.GetAchievementId("LevelScore"), "");
}

} // namespace
} // namespace orbrush
