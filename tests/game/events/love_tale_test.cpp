// The love tale: twelve levels on a map of their own, in three stages.

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/events/love_tale/love_tale_garden.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_level_kind.h"
#include "game/events/love_tale/love_tale_pop_ups.h"
#include "game/events/love_tale/love_tale_reports.h"
#include "game/spare/economy/spare_wallet.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/reports.h"
#include "tests/support/told_videos.h"

namespace orbrush {
namespace {

// --- The rules of a run

TEST(LoveTaleModel, AWonStageStaysWonAndALostLevelLeadsBackToItsBeginning) {
    LoveTaleModel run;
    std::vector<int> ends;
    for (int level = 0; level < LoveTaleModel::TOTAL_LEVEL; ++level) {
        LoveTaleModel lost = run;
        lost.ResetCurrentActiveStage();
        const int begin = level < 3 ? 0 : level < 7 ? 3 : 7;
        EXPECT_EQ(lost.currentLevelIndex, begin) << level;
        EXPECT_EQ(lost.GetClearedLevelseCount(), begin) << level;
        if (run.MarkLevelComplete())
            ends.push_back(level);
    }
    EXPECT_EQ(ends, (std::vector{2, 6, 11}));
    run.ResetCurrentActiveStage();
    EXPECT_FALSE(run.MarkLevelComplete());
    EXPECT_EQ(run.GetClearedLevelseCount(), 12) << "nothing is lost any more";
}

TEST(LoveTaleModel, EachStageHasOneGift) {
    LoveTaleModel run;
    std::vector<int> due;
    for (int level = 0; level <= LoveTaleModel::TOTAL_LEVEL; ++level, run.MarkLevelComplete())
        for (; run.IsGiftAvailable(); run.MarkRewardAsTaken())
            due.push_back(level * 10 + run.GetGiftIndex());
    EXPECT_EQ(due, (std::vector{30, 71, 122}));
    EXPECT_TRUE(run.IsAllRewardGiven());
}

// --- On the map

class LoveTale : public MapTest {
protected:
    LoveTale() {
        Reach(60);
        LetGreet({MapStep::SideMap});
        Tale();
    }
    static LoveTaleHandler& Tale() { return *LoveTaleHandler::Instance(); }
    static const LoveTaleModel& Run() { return *Tale().Run(); }
    static bool IsSeen(const std::string& popUp) {
        const Ref<Object> found = ShowAdPopup::Instance()->UIParent->Find(popUp);
        return found && found->IsActiveInTree();
    }
    /// A run that has come that far, an hour ago, and whose gifts up to there are paid.
    void Hold(int levels, int gifts = 0, TimeSpan left = TimeSpan::FromHours(35), bool hasBegun = true) {
        LoveTaleModel run;
        run.IsIntroShown = run.IsEventStarted = true;
        run.IsMapVisted = hasBegun;
        run.StartTime = app->DeviceTime() - TimeSpan::FromHours(1);
        run.EndTime = app->DeviceTime() + left;
        while (run.currentLevelIndex < levels)
            run.MarkLevelComplete();
        while (run.currentRewardIndex < gifts)
            run.MarkRewardAsTaken();
        ZibJsonConvert::SerializeObscuredPrefs(LoveTaleHandler::LT_DATA_KEY, std::optional(run));
        app->obscuredStore->SetBool(LoveTaleHandler::LT_TUTORIAL_SHOWN, true);
        StartAgain();
    }
    void StartAgain() {
        Kill();
        Prepare();
        Tale();
    }
    void OpenGarden(double seconds = 1) {
        Tale().SetMapRequest(true);
        OpenMap(seconds);
    }
    void Play(LevelEnd end) {
        Tale().SetCurrentLevel(Run().currentLevelIndex + 1);
        PlayedLevel::Open(Tale().GetPlayingLevel(Tale().GetChosenLevel()), LoveTaleLevelKind::NAME);
        PlayedLevel::End(end);
    }
    static int Boosters() {
        int all = 0;
        for (const BoostType boost :
             {BoostType::Bomb, BoostType::Magic, BoostType::Fireball, BoostType::ThunderBubble})
            all += BoostManager::Instance()->GetBoostCount(boost);
        return all;
    }
};

TEST_F(LoveTale, TheDayAndAHalfBeginsWhenThePlayerHearsOfIt) {
    Reach(41);
    OpenMap(4);
    EXPECT_FALSE(Tale().Run());
    Reach(42);
    OpenMap(1);
    EXPECT_FALSE(Run().IsIntroShown);
    app->PassTime(TimeSpan::FromDays(3));
    OpenMap(1);
    Controller()->preLevelPopup->Show(); // the player was faster
    StepSeconds(3);
    EXPECT_FALSE(IsSeen("LoveTalesinfoPopup"));
    Controller()->preLevelPopup->ClosePlayDialog();
    StepSeconds(2);
    EXPECT_TRUE(IsSeen("LoveTalesinfoPopup"));
    EXPECT_TRUE(Tale().IsLoveTaleEventLive());
    EXPECT_GT(Tale().GetRemainingTime(), TimeSpan::FromHours(35.9));
}

TEST_F(LoveTale, TheGardenTakesTheMapsPlaceAndOpensOneLevelAfterTheOther) {
    for (const int levels : {2, 8}) {
        Hold(levels, 2);
        OpenGarden();
        EXPECT_EQ(Worlds()->worlds.size(), 1u);
        const auto& stones = LoveTaleMapButtonsDecorator::Instance()->loveTaleLevels;
        const Ref<LoveTaleLevel> next = stones.at(size_t(levels));
        const float below = Camera::Main()->GetObject().Position().y - next->GetObject().Position().y;
        EXPECT_LT(std::abs(below), Camera::Main()->halfHeight - 1) << "the next level is in sight";
        stones.at(size_t(levels + 1))->CheckAndPlayRequestedLevels();
        Step(2);
        EXPECT_FALSE(IsSeen("LoveTalesPlayPopup"));
        BoostManager::Instance()->TogglePreLevelBoost(BoostType::ThunderBubble); // for another level
        next->CheckAndPlayRequestedLevels();
        Step(2);
        EXPECT_TRUE(IsSeen("LoveTalesPlayPopup"));
        EXPECT_FALSE(BoostManager::Instance()->IsPreLevelBoostActivated(BoostType::ThunderBubble));
    }
}

TEST_F(LoveTale, ALevelCountsOnceAndAKillCostsNothing) {
    Hold(4, 1);
    Play(LevelEnd::Won);
    PlayedLevel::End(LevelEnd::Lost); // too late
    StartAgain();
    EXPECT_EQ(Run().currentLevelIndex, 5);
    PlayedLevel::Open(1, LoveTaleLevelKind::NAME);
    StartAgain();
    PlayedLevel::End(LevelEnd::Killed); // as the game does it when it begins
    EXPECT_EQ(Run().currentLevelIndex, 5);
    Play(LevelEnd::Left);
    EXPECT_EQ(Run().currentLevelIndex, 3);
}

TEST_F(LoveTale, AStagesGiftIsPaidOnceWheneverTheGameIsKilled) {
    for (const double moment : {0.5, 2.8, 3.6, 5.0, 9.0}) {
        Hold(3);
        const int coins = ItemManager::Gems(), boosters = Boosters();
        OpenGarden(moment);
        StartAgain();
        if (Run().IsGiftAvailable())
            OpenGarden(9);
        OpenMap(6); // brings what is pending
        Tale().ExitLoveTale(true);
        OpenMap(9);
        EXPECT_EQ(ItemManager::Gems(), coins + 15) << moment;
        EXPECT_EQ(Boosters(), boosters + 2) << moment;
    }
}

TEST_F(LoveTale, WhatIsDueIsPaidBeforeTheTimeEndsARun) {
    Hold(7, 1, TimeSpan::FromSeconds(2));
    const int coins = ItemManager::Gems();
    StepSeconds(4);
    EXPECT_TRUE(Tale().IsLoveTaleEventLive()) << "a gift is due";
    OpenMap(9);
    EXPECT_EQ(ItemManager::Gems(), coins + 20);
    EXPECT_TRUE(Run().IsEventEnd);
    EXPECT_FALSE(IsSeen("LoveTalesFailPopup"));
    OpenMap(3);
    EXPECT_TRUE(IsSeen("LoveTalesFailPopup"));
    OpenMap(3);
    EXPECT_FALSE(IsSeen("LoveTalesFailPopup")) << "once";
}

TEST_F(LoveTale, WhoHasNotBegunHearsOfNoDefeat) {
    Hold(0, 0, TimeSpan::FromSeconds(-5), false);
    OpenMap(3);
    EXPECT_TRUE(Run().IsEventEnd);
    EXPECT_FALSE(IsSeen("LoveTalesFailPopup"));
}

TEST_F(LoveTale, TheTimeEndsALevelThatIsPlayedAndTheEndIsSaved) {
    Hold(5, 1, TimeSpan::FromSeconds(3));
    OpenGarden(1);
    Tale().PlayLevel();
    StepSeconds(4);
    EXPECT_FALSE(Tale().IsInProgress());
    EXPECT_TRUE(Map::HasInstance());
    StartAgain();
    EXPECT_TRUE(Run().IsEventEnd);
    EXPECT_EQ(Run().currentLevelIndex, 5);
}

TEST_F(LoveTale, TheWayIntoTheGardenClosesWithIt) {
    Hold(5, 1, TimeSpan::FromSeconds(6));
    OpenMap(1);
    LoveTaleInfo::Open(false);
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("LoveTalesinfoPopup"));
    StepSeconds(6);
    EXPECT_FALSE(IsSeen("LoveTalesinfoPopup"));
}

TEST_F(LoveTale, ARestartCostsMoreEachTimeAndBeginsAnew) {
    Hold(5, 1, TimeSpan::FromSeconds(-5));
    ItemManager::Instance()->AddGems(400, ReasonLabel::LoveTalePurchase);
    int coins = ItemManager::Gems();
    for (const int price : {50, 100, 200}) {
        EXPECT_EQ(Tale().GetPrice(), price);
        ASSERT_TRUE(Tale().PayForRestart());
        EXPECT_EQ(ItemManager::Gems(), coins -= price);
        StartAgain();
        EXPECT_TRUE(Tale().IsLoveTaleEventLive());
        EXPECT_TRUE(Tale().IsEventLive());
        EXPECT_EQ(Run().GetClearedLevelseCount(), 0);
    }
    SpareWallet::ResetGems();
    const LoveTaleModel before = Run();
    EXPECT_FALSE(Tale().PayForRestart());
    EXPECT_EQ(Run().EndTime, before.EndTime);
}

TEST_F(LoveTale, AVideosBoosterWaitsForTheLevelThatIsPlayed) {
    Hold(4, 1);
    const auto button = [this] {
        LoveTalePreLevelPopup::Open(5);
        Step();
        return app->world.FindAll<LoveTalePreLevelFreeVideo>(true).front();
    };
    const auto boosters = [] { return BoostManager::Instance()->preLevelBoosts.size(); };
    OpenGarden();
    ToldVideos::Begin().isKilled = true;
    button()->OnClick();
    StartAgain();
    OpenGarden();
    ASSERT_TRUE(button()->GetObject().IsActive()) << "though there is no video now";
    button()->OnClick();
    StepSeconds(5);
    EXPECT_EQ(boosters(), 1u);
    StartAgain();
    OpenGarden();
    EXPECT_FALSE(button()->GetObject().IsActive()) << "it was given";
}

TEST_F(LoveTale, WhoHasWatchedAVideoForARestartIsAskedAgainUntilFiveAreSeen) {
    Hold(5, 1, TimeSpan::FromSeconds(-5));
    const auto isAsked = [this] {
        OpenMap(3);
        return IsSeen("LoveTalesFailPopup");
    };
    EXPECT_TRUE(isAsked());
    for (int video = 1; video <= LoveTaleModel::MAX_VIDEOS; ++video) {
        Tale().IncreaseVideoCounter();
        Tale().SetNextAdTime();
        EXPECT_EQ(isAsked(), video == LoveTaleModel::MAX_VIDEOS) << "the next video has to wait";
        app->PassTime(TimeSpan::FromMinutes(5.1));
        EXPECT_EQ(isAsked(), video < LoveTaleModel::MAX_VIDEOS) << video;
        EXPECT_FALSE(isAsked()) << "once";
    }
}

TEST_F(LoveTale, TheNextRunComesAfterSixDaysWithOtherLevelsWhenTheLastOneWasWon) {
    for (const bool isWon : {false, true}) {
        Hold(isWon ? 12 : 4, isWon ? 3 : 1, TimeSpan::FromSeconds(-5));
        const int level = Tale().GetPlayingLevel(1);
        OpenMap(3);
        EXPECT_EQ(IsSeen("LoveTalesCompletePopup"), isWon);
        EXPECT_TRUE(Run().IsEventEnd);
        app->PassTime(TimeSpan::FromDays(5.9));
        OpenMap(3);
        EXPECT_TRUE(Run().IsEventEnd);
        app->PassTime(TimeSpan::FromHours(3));
        OpenMap(3);
        EXPECT_TRUE(IsSeen("LoveTalesinfoPopup"));
        EXPECT_EQ(Tale().GetPlayingLevel(1) != level, isWon);
        EXPECT_EQ(Tale().GetPlayingLevel(13), Tale().GetPlayingLevel(1));
    }
}

TEST_F(LoveTale, ARecordFromAWrongClockOrDamagedOneDoesNotStopTheTale) {
    Hold(4, 1);
    LoveTaleModel run = Run();
    run.StartTime = run.StartTime + TimeSpan::FromDays(900);
    run.EndTime = run.EndTime + TimeSpan::FromDays(900);
    ZibJsonConvert::SerializeObscuredPrefs(LoveTaleHandler::LT_DATA_KEY, std::optional(run));
    StartAgain();
    EXPECT_LE(Tale().GetRemainingTime(), LoveTaleModel::LENGTH);
    run.levels.resize(3);
    ZibJsonConvert::SerializeObscuredPrefs(LoveTaleHandler::LT_DATA_KEY, std::optional(run));
    StartAgain();
    EXPECT_FALSE(Tale().Run());
    OpenMap(3);
    EXPECT_TRUE(Tale().IsLoveTaleEventLive());
}

TEST_F(GameTest, TheMakersHearOfLoveTalesLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendLoveTalesEntered(1); }, R"(LoveTales level=0 Name="1.0")"},
        {[] { SendLoveTalesMapVersion("V1"); }, R"(LoveTales Name="V1")"},
        {[] { SendLoveTalesLevelHit(2, 4, LEVEL_REPORT); },
         R"(LoveTales_LevelUp ReportingLevel="9000012" ActualLevel="0012" Name="2.4" Result="Win" Balls=31 Score=4200)"
         R"( Time=62.5 value=4.99)"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
