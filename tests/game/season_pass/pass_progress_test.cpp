#include "game/season_pass/pass_progress.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class PassProgressTest : public GameTest {
protected:
    static constexpr int LAST_DAY = 31;
    PassProgressTest() { progress.StartNewSeason({2026, 5}); }

    void ClimbTo(int tier) {
        while (progress.CurrentTier < tier) {
            const int from = progress.CurrentTier;
            progress.TotalGoldPinsCollected = progress.CurrentTierGoldPinTarget;
            progress.Collect(from, false);
            if (progress.IsPassPurchased)
                progress.Collect(from, true);
        }
    }
    PlayerPassProgress progress;
};

TEST_F(PassProgressTest, ASeasonIsAMonth) {
    for (const auto& [season, tiers] : {std::pair(PassSeason{2026, 2}, 27),
                                        {PassSeason{2028, 2}, 28},
                                        {PassSeason{2026, 4}, 29},
                                        {PassSeason{2026, 12}, 30}})
        EXPECT_EQ(season.Tiers(), tiers) << season.month;
    const PassSeason december{2026, 12};
    EXPECT_EQ(december.End(), DateTime::Of(2026, 12, 31, 23, 59, 59));
    EXPECT_EQ(december.DayOf(december.Tiers() - 1), DateTime::Of(2026, 12, 30)) << "one day is left for it";
    EXPECT_EQ(december.Next(), (PassSeason{2027, 1}));
    EXPECT_TRUE(progress.IsOf({2026, 5}));
    EXPECT_FALSE(progress.IsOf({2027, 5})) << "the same month of another year";
}

TEST_F(PassProgressTest, ATierTakesAsManyPinsAsThePlayerWinsInADay) {
    struct Case {
        const char* name;
        std::vector<int> pinsByDay;
        int before, after;
    };
    for (const Case& each :
         {Case{"too few days", {40, 40, 40, 40}, 10, 10}, Case{"12 a day", {12, 12, 12, 12, 12}, 10, 20},
          Case{"3 a day", {3, 3, 3, 3, 3}, 10, 10}, Case{"31 a day", {31, 31, 31, 31, 31}, 10, 35},
          Case{"fewer than before", {12, 12, 12, 12, 12}, 30, 30}}) {
        progress.StartNewSeason({2026, 5});
        progress.CurrentTier = 1;
        progress.CurrentTierGoldPinTarget = each.before;
        for (size_t day = 0; day < each.pinsByDay.size(); ++day)
            progress.AddPins(70, int(day) + 2, each.pinsByDay[day]);
        const int pins = progress.TotalGoldPinsCollected;
        EXPECT_TRUE(progress.Collect(1, false));
        EXPECT_EQ(progress.CurrentTierGoldPinTarget, each.after) << each.name;
        EXPECT_EQ(progress.TotalGoldPinsCollected, pins - each.before)
            << "the others count for the next tier";
    }
}

TEST_F(PassProgressTest, WhoHasNoPassClimbsOneTierADay) {
    EXPECT_TRUE(progress.CanCollect(0, false, 2)) << "the first one is a present";
    ClimbTo(5);
    EXPECT_FALSE(progress.CanCollect(5, false, 6)) << "no pins";
    progress.AddPins(70, 5, 10);
    EXPECT_FALSE(progress.CanCollect(5, false, 5));
    EXPECT_TRUE(progress.CanCollect(5, false, 6));
    EXPECT_FALSE(progress.CanCollect(2, true, 6));
    progress.BuyPass();
    EXPECT_TRUE(progress.CanCollect(5, false, 5)) << "at once with the pass";
    EXPECT_FALSE(progress.CanCollect(0, true, 5)) << "comes with the purchase";
    for (int tier = 1; tier <= 5; ++tier)
        EXPECT_TRUE(progress.CanCollect(tier, true, 5)) << tier;
}

TEST_F(PassProgressTest, WithThePassATierIsPassedByItsPaidReward) {
    progress.BuyPass();
    EXPECT_TRUE(progress.Collect(0, false));
    progress.AddPins(70, 2, 20);
    EXPECT_FALSE(progress.Collect(1, false));
    EXPECT_EQ(progress.CurrentTier, 1);
    EXPECT_TRUE(progress.Collect(1, true));
    EXPECT_TRUE(progress.Collect(2, true));
    EXPECT_TRUE(progress.CanCollect(2, false, 2)) << "it waits";
    EXPECT_FALSE(progress.Collect(2, false));
    EXPECT_EQ(progress.CurrentTier, 3);
}

TEST_F(PassProgressTest, AnotherDeviceAddsWhatItHasReached) {
    const PassData further{false, 6, 5, PassSeason{2026, 5}.End()};
    ClimbTo(2);
    progress.OnDataFetchedFromServer(further);
    EXPECT_EQ(progress.CurrentTier, 6);
    EXPECT_EQ(progress.TotalGoldPinsCollected, 0);
    for (int tier = 0; tier <= 5; ++tier)
        EXPECT_TRUE(progress.IsCollected(tier, false)) << tier << " was taken there";

    progress.OnDataFetchedFromServer({true, 3, 5, PassSeason{2026, 5}.End()});
    EXPECT_TRUE(progress.IsPassPurchased);
    EXPECT_EQ(progress.CurrentTier, 6);
    for (int tier = 0; tier <= 5; ++tier)
        EXPECT_EQ(progress.CanCollect(tier, true, 2), tier >= 3) << tier << ": the buyer has the first ones";
}

TEST_F(PassProgressTest, ItsOwnCopyTakesNothingFromAPlayer) {
    ClimbTo(8);
    progress.BuyPass();
    progress.OnDataFetchedFromServer(progress.Data());
    for (int tier = 1; tier < 8; ++tier)
        EXPECT_TRUE(progress.CanCollect(tier, true, 2)) << tier;
}

TEST_F(PassProgressTest, PaidRewardsOfTiersThatWereReachedElsewhereAreHadOnce) {
    // Bought at tier 2, while another device had reached the fifth without the pass.
    const PassData met{true, 5, 5, PassSeason{2026, 5}.End(), 2};
    PlayerPassProgress other = progress;
    ClimbTo(2);
    progress.BuyPass();
    EXPECT_EQ(progress.Data().PaidTiers, 2);
    progress.Collect(1, true);
    progress.OnDataFetchedFromServer(met);
    other.OnDataFetchedFromServer(progress.Data());
    for (int tier = 0; tier < 5; ++tier) {
        EXPECT_EQ(progress.CanCollect(tier, true, 2), tier >= 2) << tier;
        EXPECT_FALSE(other.CanCollect(tier, true, 2)) << tier;
    }
}

TEST_F(PassProgressTest, AMergeLeavesNobodyStuckOnAnyTier) {
    for (const bool isBought : {false, true})
        for (const int tier : {0, 1, 2, 29, 30, 1000000}) {
            progress.StartNewSeason({2026, 5});
            progress.OnDataFetchedFromServer({isBought, tier, 5, PassSeason{2026, 5}.End()});
            while (progress.IsRewardAvailable(LAST_DAY) || !progress.IsComplete()) {
                progress.TotalGoldPinsCollected = progress.CurrentTierGoldPinTarget;
                const int before = progress.CurrentTier;
                bool isAnyTaken = false;
                for (int each = 0; each <= before; ++each)
                    for (const bool isPaid : {false, true})
                        if (progress.CanCollect(each, isPaid, LAST_DAY)) {
                            progress.Collect(each, isPaid);
                            isAnyTaken = true;
                        }
                ASSERT_TRUE(isAnyTaken) << "stuck on " << before << ", bought: " << isBought;
            }
            EXPECT_EQ(progress.CurrentTier, 30);
        }
}

} // namespace
} // namespace orbrush
