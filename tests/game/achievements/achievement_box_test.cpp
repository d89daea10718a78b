#include "engine/motion/skeleton/skeleton.h"
#include "game/achievements/level_rush.h"
#include "game/achievements/map_achievement_box.h"
#include "game/achievements/map_achievement_manager.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/progress/level_player_prefs.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {
namespace {

class AchievementBoxTest : public MapTest {
protected:
    AchievementBoxTest() { Join(); }
    void Join() { ZibMapAchievementManager::Instance(); }
    void WinWithNews(int level) {
        app->obscuredStore->Together([&] {
            Win(level);
            LevelNews::Won(WinStep::Newest)(WonLevel{.level = level});
        });
    }
    int Gems() { return ItemManager::Gems(); }
    Ref<MapAchievementBox> BoxOf(int level) {
        return ButtonOf(level)->GetObject().GetBelow<MapAchievementBox>(true);
    }
};

TEST_F(AchievementBoxTest, ItsTableIsReadAsWrittenByHand) {
    const Ref<ZibMapAchievementManager> boxes = ZibMapAchievementManager::Instance();
    boxes->ReadAchievements("Level,Locked\r\n\r\n3,a,b,c,10,20,30\n4, a, b, c, 1, 2, 3\n5 a b c 1 2 3\n"
                            "6,a,b,c,1,2\n7,a,b,c,1,2,3,4\n8,a,b,c,1,x,3\n3,d,e,f,1,1,1\n");
    ASSERT_EQ(boxes->achievements.size(), 4u) << "lines with a value too few, too many or wrong are skipped";
    const ZibMapAchievement& first = *boxes->GetAchievement(3);
    EXPECT_EQ(first.LockedAnim + first.OpeningAnim + first.UnlockedAnim, "abc");
    EXPECT_EQ(first.RewardGems, (std::array{10, 20, 30}));
    for (auto [level, isOne] : {std::pair(0, false), {5, true}, {6, false}, {50001, false}})
        EXPECT_EQ(boxes->IsAchievementLevel(level), isOne) << level;
}

TEST_F(AchievementBoxTest, EveryAnimationOfTheTableExists) {
    OpenMap(0.1);
    const Ref<Skeleton> figure = app->templates.Make("achievements/Box")->Get<Skeleton>();
    for (const ZibMapAchievement& box : ZibMapAchievementManager::Instance()->achievements)
        for (const std::string& name : {box.LockedAnim, box.OpeningAnim, box.UnlockedAnim})
            ASSERT_TRUE(figure->HasAnimation(name)) << box.Level << ": " << name;
}

/// The moments: before the map opens, while the box waits, while it opens, and while its coins fly.
TEST_F(AchievementBoxTest, ItPaysOnceWheneverTheGameIsKilled) {
    for (const double moment : {0.0, 1.0, 2.0, 3.2, 4.0}) {
        app->obscuredStore->DeleteAll();
        Restart();
        Prepare();
        Join();
        const int before = Gems();
        WinWithNews(20);
        if (moment > 0)
            OpenMap(moment);
        Kill();
        Prepare();
        Join();
        OpenMap(16);
        const int paid = Gems() - before;
        EXPECT_TRUE(paid >= 15) << moment << ": " << paid;
        EXPECT_LT(DistanceToIcon(21), 0.01f) << moment;
        OpenMap(8);
        EXPECT_EQ(Gems() - before, paid) << moment << ": once only";
    }
}

TEST_F(AchievementBoxTest, ItOpensAfterItsOwnWinOnlyAndBeforeTheTreasureBox) {
    WinWithNews(20);
    OpenMap(2);
    EXPECT_FALSE(TouchScroller::Enabled());
    EXPECT_TRUE(Map::TreasureDue() != 0 && ZibMapAchievementManager::BoxDue() == 20) << "not both at once";
    StepSeconds(16);
    EXPECT_EQ(Map::TreasureDue(), 0);
    EXPECT_EQ(ZibMapAchievementManager::BoxDue(), 0);
    EXPECT_TRUE(TouchScroller::Enabled());

    const int before = Gems();
    Reach(42); // by another device
    OpenMap(10);
    EXPECT_EQ(Gems(), before);
}

TEST_F(AchievementBoxTest, ATreasureThatWasPassedFollowsIt) {
    WinWithNews(20);
    Reach(23); // by another device
    OpenMap(16);
    EXPECT_EQ(ZibMapAchievementManager::BoxDue(), 0);
    EXPECT_EQ(Map::TreasureDue(), 0);
    EXPECT_EQ(app->obscuredStore->GetInt("RewardCount", 0), 1);
}

TEST_F(AchievementBoxTest, TheLevelRushCarriesThePlayerToLevel20) {
    const auto check = [&](const char* when) {
        EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), 20) << when;
        for (int level = 16; level <= 19; ++level)
            EXPECT_EQ(LevelPlayerPrefs::GetStar(level), 3) << when << level;
        EXPECT_EQ(BoostManager::Instance()->GetBoostCount(BoostType::Bomb), 1) << when;
        EXPECT_EQ(BoostManager::Instance()->GetBoostCount(BoostType::Magic), 1) << when;
        EXPECT_LT(DistanceToIcon(20), 0.01f) << when;
    };
    for (const double killAfter : {0.0, 3.0, 6.0, 13.0}) {
        app->obscuredStore->DeleteAll();
        app->plainStore->DeleteAll();
        Restart();
        Prepare();
        Join();
        WinWithNews(15);
        if (killAfter > 0) {
            OpenMap(killAfter);
            Kill();
            Prepare();
            Join();
        }
        OpenMap(28);
        check(std::to_string(killAfter).c_str());
        EXPECT_FALSE(log.Saw("Invalid gift"));
        EXPECT_TRUE(TouchScroller::Enabled());
    }
}

TEST_F(AchievementBoxTest, ThePlayersIconRidesOnTheStorm) {
    WinWithNews(15);
    OpenMap();
    const auto isStorm = [&] { return bool(FindObject("RushShade")); };
    const auto waitUntil = [&](bool wanted) {
        for (int i = 0; i < 1500 && isStorm() != wanted; ++i)
            Step();
        return isStorm() == wanted;
    };
    ASSERT_TRUE(waitUntil(true) && waitUntil(false));
    EXPECT_LT(DistanceToIcon(20), 0.01f);
    Map::OpenLatestLevel();
    StepSeconds(2.5);
    EXPECT_TRUE(IsPopUpOpen()) << "nothing keeps the player any more";
}

TEST_F(AchievementBoxTest, TheRepairOfARushTakesNothingFromWhoCameFarther) {
    app->plainStore->SetText(LevelRush::PP_STATUS, "N");
    Reach(40);
    OpenMap(3);
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), 40);
    EXPECT_EQ(LevelPlayerPrefs::GetStar(17), 3);
    EXPECT_EQ(app->plainStore->GetText(LevelRush::PP_STATUS), "Y");
}

} // namespace
} // namespace orbrush
