#include "game/economy/boost_manager.h"
#include "game/economy/gifts/veteran_gift_record.h"
#include "game/economy/item_manager.h"
#include "game/gifts/anniversary.h"
#include "game/gifts/dead_user_constants.h"
#include "game/gifts/dead_user_report.h"
#include "game/gifts/login_manager.h"
#include "game/gifts/veteran_ui_handler.h"
#include "game/map/show_ad_popup.h"
#include "game/services/reports/local_analytics.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/dialog_button.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

int Boosters(BoostType kind) {
    return BoostManager::Instance()->GetBoostCount(kind);
}

// --- After days away

class LapsedPlayer : public MapTest {
protected:
    LapsedPlayer() {
        LetGreet({MapStep::DailyReward, MapStep::LapsedPlayerGift});
        Begin();
    }
    void Begin() { LoginManager::Instance(); }
    void StartAgain(TimeSpan later) {
        Restart();
        app->PassTime(later);
        Prepare();
        Begin();
    }
    Ref<ZibDialogUI> Dialog() { return app->world.Find<ZibDialogUI>(); }
    void Collect() { Dialog()->GetObject().GetBelow<ZibDialogButton>()->OnClick(); }
};

TEST_F(LapsedPlayer, GetsMoreTheLongerHeWasAway) {
    const auto told = [](int days) {
        std::string all;
        for (const GiftReward& gift : DeadUserConstants::GetDeadUserGifts(days))
            all += NameOf(gift.type) + std::to_string(gift.quantity) + " ";
        return all;
    };
    for (const auto& [days, gifts] : std::map<int, std::string>{{-1, "GEMS10 "},
                                                                {4, "GEMS10 "},
                                                                {5, "COLORFUL1 "},
                                                                {9, "COLORFUL1 "},
                                                                {10, "BOMB1 COLORFUL1 "},
                                                                {29, "BOMB1 COLORFUL1 "},
                                                                {30, "BOMB2 COLORFUL2 "}})
        EXPECT_EQ(told(days), gifts) << days;
}

TEST_F(LapsedPlayer, IsWelcomedAfterMoreThanFiveDaysThreeTimesAtMost) {
    Reach(12);
    OpenMap(2);
    EXPECT_FALSE(Dialog()) << "a new player";
    StartAgain(TimeSpan::FromDays(4.9));
    OpenMap(2);
    EXPECT_FALSE(Dialog());
    for (int time = 1; time <= 4; ++time) {
        StartAgain(TimeSpan::FromDays(5.1));
        OpenMap(2);
        EXPECT_EQ(bool(Dialog()), time <= 3) << time;
        if (Dialog())
            Collect();
        StepSeconds(3);
        EXPECT_EQ(Boosters(BoostType::Magic), std::min(time, 3));
        OpenMap(2);
        EXPECT_FALSE(Dialog()) << "once for each absence";
    }
}

TEST_F(LapsedPlayer, IsWelcomedHoweverMuchElseComesFirst) {
    Reach(12);
    StartAgain(TimeSpan::FromDays(12));
    ShowAdPopup::Ask(MapStep::DailyReward, [] { return [] { return true; }; });
    OpenMap(2);
    EXPECT_FALSE(Dialog());
    app->SetInBackground(true);
    app->SetInBackground(false);
    StartAgain(TimeSpan::FromHours(1));
    OpenMap(2);
    ASSERT_TRUE(Dialog());
    Collect();
    StepSeconds(3);
    EXPECT_EQ(Boosters(BoostType::Bomb), 1);
}

TEST_F(LapsedPlayer, IsPaidOnceWheneverTheGameIsKilled) {
    Reach(12);
    StartAgain(TimeSpan::FromDays(12));
    OpenMap(2);
    ASSERT_TRUE(Dialog());
    Kill(); // before he has collected: it comes again
    Prepare();
    Begin();
    OpenMap(2);
    ASSERT_TRUE(Dialog());
    app->SetInBackground(true); // leaving the window for a moment makes the gift no smaller
    app->SetInBackground(false);
    Collect();
    StepSeconds(0.2);
    Kill();
    Prepare();
    Begin();
    OpenMap(5);
    EXPECT_FALSE(Dialog());
    EXPECT_EQ(Boosters(BoostType::Magic), 1);
    EXPECT_EQ(Boosters(BoostType::Bomb), 1);
}

TEST_F(LapsedPlayer, IsKnownByHisOtherDevice) {
    LoginManager& visits = *LoginManager::Instance();
    EXPECT_FALSE(visits.IsDeadUser());
    visits.ServerLastActivityTime = app->DeviceTime() - TimeSpan::FromDays(40);
    EXPECT_TRUE(visits.IsDeadUser());
    EXPECT_EQ(visits.GetInactiveDays(), 40);
}

// --- After a hundred days, two hundred, and each year

class Anniversaries : public MapTest {
protected:
    Anniversaries() {
        LetGreet({MapStep::Anniversary});
        Begin();
    }
    void Begin() { VeteranUIHandler::JoinMap(); }
    void HavePlayedFor(int days) {
        LocalAnalytics::Instance()->LocalData.InstallationDate =
            app->DeviceTime() - TimeSpan::FromDays(days + 0.1);
        LocalAnalytics::Instance()->Store();
    }
    Ref<VeteranUIHandler> PopUp() { return app->world.Find<VeteranUIHandler>(); }
};

TEST_F(Anniversaries, AreCrownedByDays) {
    using enum CrownType;
    for (const auto& [days, crown, years] : {std::tuple(-3, NONE, 0),
                                             {99, NONE, 0},
                                             {100, BRONZE, 0},
                                             {199, BRONZE, 0},
                                             {200, SILVER, 0},
                                             {364, SILVER, 0},
                                             {365, GOLD, 1},
                                             {730, GOLD, 2},
                                             {800, GOLD, 2}}) {
        EXPECT_EQ(Anniversary::AfterDays(days).crown, crown) << days;
        EXPECT_EQ(Anniversary::AfterDays(days).years, years) << days;
    }
    Anniversary::AfterDays(400).SaveData();
    EXPECT_TRUE(Anniversary::AfterDays(729).Due().empty());
    EXPECT_EQ(Anniversary::AfterDays(730).Due().size(), 3u)
        << "with silver and bronze, which were never taken";
    VeteranGiftRecord().AddToThisDevice(); // another device that knows nothing
    EXPECT_TRUE(Anniversary::AfterDays(400).CheckRewardTaken());
}

/// The moments: as soon as the button is pressed, while coins fly, between two tiers, at the end.
TEST_F(Anniversaries, PayAllThatIsDueOnceWheneverTheGameIsKilled) {
    for (const double moment : {0.0, 1.0, 2.5, 12.0}) {
        app->obscuredStore->DeleteAll();
        app->plainStore->DeleteAll();
        Restart();
        Prepare();
        Begin();
        Reach(12);
        HavePlayedFor(210);
        OpenMap(2);
        const int before = ItemManager::Gems();
        ASSERT_TRUE(PopUp());
        EXPECT_FALSE(PopUp()->rowObjects[1]->IsActive()) << "no lives are promised where there are none";
        PopUp()->CollectRewards();
        StepSeconds(moment);
        EXPECT_TRUE(moment < 10 || PopUp()->closeButton->IsActive()) << "the way out, once all is there";
        Kill();
        Prepare();
        Begin();
        OpenMap(8);
        EXPECT_FALSE(PopUp()) << moment;
        EXPECT_EQ(ItemManager::Gems(), before + 300) << moment;
        EXPECT_EQ(Boosters(BoostType::Bomb), 1) << moment;
        EXPECT_EQ(Boosters(BoostType::ThunderBubble), 1) << moment;
        EXPECT_FALSE(log.Saw("Invalid gift")) << moment;
    }
}

TEST_F(GameTest, TheMakersHearOfWhoComesBackLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendDeadUserGiftHit(14, "gift"); }, R"(DeadUserGift inactive_days="14" reward="gift")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
