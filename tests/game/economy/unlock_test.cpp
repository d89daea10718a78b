/*
 * Checks what opens at which level and the tuned numbers behind prices, waits and draws.
 * UnlockManager and AppConfig answer from the stored highest level, so most tests set it with
 * Reach and ask again just below and just at a limit. The tuning tests also swap the settings file
 * and restart the game to see how a faulty value is reported.
 */
#include "engine/base/text.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/app_config.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/progress/global_data.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/user_device_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/spare/economy/spare_unlocks.h"
#include "game/ui/loaders/character_themes.h"
#include "tests/game/economy/economy_fixture.h"

#include <set>

namespace orbrush {
namespace {

class UnlockTest : public EconomyTest {
protected:
    UnlockManager& Unlocks() { return *UnlockManager::Instance(); }
};

TEST_F(UnlockTest, TheHighestLevelIsAlwaysALevel) {
    // The stored number is held between 1 and 50000, so 0 and -5 read as 1 and 70000 as 50000. The
    // first pair gives the type for the plain braces after it.
    for (auto [stored, seen] : {std::pair(0, 1), {-5, 1}, {1, 1}, {50000, 50000}, {70000, 50000}}) {
        Reach(stored);
        EXPECT_EQ(UnlockManager::MaxLevelUnlocked(), seen);
    }
}

TEST_F(UnlockTest, KindsOpenAtTheirLevel) {
    Reach(7);
    EXPECT_EQ(Unlocks().ToUnlockBoost(7, false), BoostType::Magic);
    EXPECT_EQ(Unlocks().ToUnlockBoost(7, true), BoostType::Magic);
    EXPECT_EQ(Unlocks().ToUnlockBoost(10, true), BoostType::None);
    EXPECT_EQ(Unlocks().ToUnlockBoost(0, false), BoostType::None)
        << "what is open from the start opens nowhere";
    // The player has only reached level 7, yet level 50 gets its theme: with false the answer
    // follows the level asked for, not the progress.
    EXPECT_EQ(Unlocks().ToUnlockDragonTheme(50, false), EnemyTheme::MiniBoss);
    Reach(50000);
    EXPECT_FALSE(Unlocks().IsUnlocked(BoostType::ThreeBubbles));
    EXPECT_FALSE(Unlocks().IsUnlocked(BoostType::Arrow));
    Reach(1);
    EXPECT_TRUE(Unlocks().IsUnlocked(BoostType::Freeze));
}

TEST_F(UnlockTest, GatesPartTheMapIntoRegions) {
    struct Case {
        int level, region, lastOfRegion;
    };
    // Regions are 24 levels long: level 24 is (24 - 1) / 24 = 0, level 25 is 1. The last region
    // would end at 2084 * 24 = 50016, but the map stops at 50000.
    for (auto [level, region, last] : {Case{1, 0, 24}, {24, 0, 24}, {25, 1, 48}, {50000, 2083, 50000}}) {
        Reach(level);
        EXPECT_EQ(UnlockManager::GetMyRegion(level), region);
        EXPECT_EQ(SpareUnlocks::GetCamLockLevel(), last);
    }
    EXPECT_EQ(UnlockManager::GetMyRegion(60000), 2083);
    // Gate i stands at (i + 1) * 24 + 1, so gate 1 is at level 49 and gate 2083 at 50017, beyond
    // the last level.
    EXPECT_EQ(UnlockManager::GateLevel(2083), 50017);
    for (int index : {-1, 2084}) {
        EXPECT_FALSE(UnlockManager::IsGateUnlocked(index));
        EXPECT_TRUE(log.Saw("Invalid gate index: " + std::to_string(index)));
    }

    Reach(49);
    EXPECT_EQ(UnlockManager::GetUnlockingGateRegion(), -1) << "the map is not showing anything new";
    // The stored progress alone is not enough; the map must also be showing level 49 as new. Level
    // 50 has no gate, so it gives -1 again.
    LevelSelectController::NewUnlockedLevel() = 49;
    EXPECT_EQ(UnlockManager::GetUnlockingGateRegion(), 1);
    Reach(50);
    LevelSelectController::NewUnlockedLevel() = 50;
    EXPECT_EQ(UnlockManager::GetUnlockingGateRegion(), -1);
}

TEST_F(UnlockTest, CharactersArePickedFromThoseThatThePlayerHas) {
    // Many draws go into a set, so order and repeats do not matter. The comparison fails if a
    // character is missing as well as if a locked one turns up.
    const auto pickMany = [&] {
        std::set<CharacterTheme> seen;
        for (int i = 0; i < 200; ++i)
            seen.insert(Unlocks().GetRandomUnlockedCharacter());
        return seen;
    };
    Reach(44);
    EXPECT_EQ(pickMany(), std::set{CharacterTheme::PlrCharacter_1});
    Reach(45);
    SpareUnlocks::IsPremiumCharacterNovaUnlocked(true);
    EXPECT_EQ(pickMany(), (std::set{CharacterTheme::PlrCharacter_1, CharacterTheme::PlrCharacter_2,
                                    CharacterTheme::PlrCharacter_8}));
}

TEST_F(UnlockTest, KnowsLongStandingPlayersWhoNeverPaid) {
    // A reference, so the changes below reach the data that IsNPSpecialUser reads. At level 199,
    // 29 days are too few and 30 are enough, and any revenue rules the player out.
    LocalAnalytics::Data& history = LocalAnalytics::Instance()->LocalData;
    Reach(199);
    history.NumUniqueDays = 29;
    EXPECT_FALSE(UnlockManager::IsNPSpecialUser());
    history.NumUniqueDays = 30;
    EXPECT_TRUE(UnlockManager::IsNPSpecialUser());
    history.IapRevenue = 0.99;
    EXPECT_FALSE(UnlockManager::IsNPSpecialUser());
}

class TuningTest : public EconomyTest {};

TEST_F(TuningTest, TheFileHasEveryValue) {
    TunedValueBase::CheckAll();
    // The text after the check is only evaluated when it fails, so front() is not called on an
    // empty log.
    EXPECT_TRUE(log.lines.empty()) << log.lines.front();
    EXPECT_EQ(AppConfig::ContinueCost[3], 135);
    EXPECT_EQ(AppConfig::ContinueBoosterPacks[3][1].boost, BoostType::Bomb);
    EXPECT_EQ(AppConfig::LevelRushGifts[1].ToString(), "[INFINITE_LIFE:120:LevelRushGift]");
}

TEST_F(TuningTest, AFaultIsToldOnceAndWhereItIs) {
    // The true file is read before the next line points resources to a folder of the test.
    const std::string file = "/settings/AppConfig.json", whole = ReadFile(resources + file).value();
    resources = saves.Path() / "resources";
    std::filesystem::create_directories(resources + "/settings");
    // The first fault is valid JSON with an empty list and must be reported by name; the second
    // breaks the JSON itself and must be reported with its line.
    for (const auto& [right, wrong, told] :
         {std::tuple("[20, 30, 40, 50, 60, 70, 80]", "[]", "SPIN_WHEEL_COST is an empty list"),
          {"[20, 30, 40, 50, 60, 70, 80]", "[20", "line "}}) {
        std::string text = whole;
        // Each round starts from the whole text, so it has one fault only. If the list in the
        // settings changes, find fails and replace throws, so the two must be kept alike.
        text.replace(text.find(right), std::string(right).size(), wrong);
        std::ofstream(resources + file) << text;
        Restart();
        // Drops what the restart has logged, so that only the lines of CheckAll are counted.
        log.lines.clear();
        TunedValueBase::CheckAll();
        ASSERT_EQ(log.lines.size(), 1u);
        EXPECT_NE(log.lines.front().find(told), std::string::npos) << log.lines.front();
    }
}

TEST_F(TuningTest, TheMakersFactorOnPricesHasLimits) {
    // With no settings fetched the factor is 1. Fetched ones are held between 0.5 and 2: 0.2
    // becomes 0.5, 1.3 stays, 2.7 becomes 2.
    AppConfig::AdjustConfigFactor();
    EXPECT_EQ(AppConfig::ConfigAdjustFactor(), 1);
    for (auto [sent, used] : {std::pair(0.2f, 0.5f), {1.3f, 1.3f}, {2.7f, 2.0f}}) {
        ZibasAPIUserDeviceManager::Instance()->lastFetchConfig.emplace().setting.Adjust = sent;
        AppConfig::AdjustConfigFactor();
        EXPECT_EQ(AppConfig::ConfigAdjustFactor(), used);
    }
}

TEST_F(TuningTest, RulesFollowTheLevel) {
    EXPECT_EQ(AppConfig::GetArrowLength(249), 40);
    EXPECT_EQ(AppConfig::GetArrowLength(250), 35);
    EXPECT_EQ(AppConfig::GetBirdSpeed(50), 1.25f);
    Reach(50);
    // A negative index is accepted too. At level 1001 the wait grows with the index, from 810 at 0
    // to 1.8 * 1100 = 1980 at 9.
    EXPECT_FLOAT_EQ(AppConfig::GetLocalGiftTimeNew(-3), 270);
    Reach(1001);
    EXPECT_FLOAT_EQ(AppConfig::GetLocalGiftTimeNew(0), 810);
    EXPECT_FLOAT_EQ(AppConfig::GetLocalGiftTimeNew(9), 1.8f * 1100);
}

TEST_F(TuningTest, TheRouletteKeepsToItsWeights) {
    std::map<Roulette, int> drawn;
    // 103000 draws give 1000 for each unit of weight if the weights add up to 103, so a weight of
    // 16 is due about 16000 times. The tolerances are near six standard deviations, which makes a
    // failure by chance very rare.
    for (int i = 0; i < 103000; ++i)
        ++drawn[AppConfig::GetVideoRouletteReward()];
    EXPECT_NEAR(drawn[Roulette::GEM_PART_ONE], 16000, 700);
    EXPECT_NEAR(drawn[Roulette::GEM_PART_FIVE], 5000, 400);
    EXPECT_NEAR(drawn[Roulette::GEM_PART_EIGHT], 10000, 600);
}

} // namespace
} // namespace orbrush
