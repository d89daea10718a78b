#include "game/core/net/reachability.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/progress/played_level.h"
#include "game/social/rating/rate_dialog.h"
#include "game/social/rating/rate_dialog_ui.h"
#include "game/ui/popup/toast.h"
#include "platform/rating/app_rating.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

class RateDialogTest : public MapTest {
protected:
    RateDialogTest() { app->templates.Make("start/RateDialog"); }
    AppRating& Rating() { return app->Service<AppRating>(); }
    void GoAway(double before, double away) {
        StepSeconds(before);
        app->SetInBackground(true);
        app->PassTime(TimeSpan::FromSeconds(away));
        app->SetInBackground(false);
        StepSeconds(1);
    }
};

TEST_F(RateDialogTest, CoinsAreForWhoStayedLongEnoughToWrite) {
    const struct {
        bool rates;
        double before, away;
        bool isPaid;
    } cases[] = {{true, 1, 12, true}, {true, 1, 7, false}, {true, 9, 30, false}, {false, 1, 30, false}};
    for (const auto& each : cases) {
        const int coins = ItemManager::Gems();
        Rating().SetRated(false);
        const Ref<RateDialogUI> popUp = RateDialog::Instance()->Prompt();
        if (each.rates)
            popUp->RateNow();
        GoAway(each.before, each.away);
        EXPECT_EQ(!popUp, each.isPaid) << "it stays until it has done its work";
        StepSeconds(4);
        EXPECT_EQ(ItemManager::Gems() > coins, each.isPaid) << each.before << " " << each.away;
        if (popUp)
            popUp->Hide();
        StepSeconds(1);
    }
}

TEST_F(RateDialogTest, NoOtherCoinsReadAsIfTheyWerePaid) {
    if (!ZibToast::HasInstance())
        app->templates.Make("start/ZibToast");
    for (const double before : {0.5, 3.0}) { // not told yet, and still told
        ItemManager::Instance()->AddGems(25, ReasonLabel::AchievementBoxGift);
        StepSeconds(before);
        EXPECT_EQ(ZibToast::Instance()->IsVisible(), before > 1);
        const Ref<RateDialogUI> popUp = RateDialog::Instance()->Prompt();
        for (int i = 0; i < 30; ++i, StepSeconds(0.1))
            EXPECT_FALSE(ZibToast::Instance()->IsVisible()) << before << " " << i;
        popUp->Hide();
        StepSeconds(1);
    }
    ItemManager::Instance()->AddGems(25, ReasonLabel::AchievementBoxGift);
    StepSeconds(3);
    EXPECT_TRUE(ZibToast::Instance()->IsVisible());
}

TEST_F(RateDialogTest, CoinsSurviveAKillDuringTheThanks) {
    RateDialog::Instance()->Prompt()->RateNow();
    GoAway(1, 12);
    EXPECT_EQ(PendingGifts::All().size(), 1u);
    EXPECT_TRUE(Rating().HasRated());
}

TEST_F(RateDialogTest, LaterMeansLaterEachTimeAndNeverAtLast) {
    EXPECT_FALSE(Rating().IsPromptDue());
    for (const double days : {3, 14, 60}) {
        RateDialog::Instance()->Prompt()->LaterClicked();
        app->PassTime(TimeSpan::FromDays(days - 0.1));
        EXPECT_FALSE(Rating().IsPromptDue()) << days;
        app->PassTime(TimeSpan::FromDays(0.2));
        EXPECT_TRUE(Rating().IsPromptDue()) << days;
        Rating().SetRated(true);
        EXPECT_FALSE(Rating().IsPromptDue());
        Rating().SetRated(false);
    }
    RateDialog::Instance()->Prompt()->LaterClicked();
    app->PassTime(TimeSpan::FromDays(1000));
    EXPECT_FALSE(Rating().IsPromptDue());
}

TEST_F(RateDialogTest, AsksOnceALevelWasPlayedNotBefore) {
    LetGreet({MapStep::Rating});
    RateDialog::JoinMap();
    ZibReachability::Instance()->ReportInternetResponse(true);
    StepSeconds(1);
    for (const auto& [level, isAsked] : {std::pair(40, false), {41, true}, {41, false}}) {
        PlayedLevel::Open(level);
        Reach(level + 1);
        OpenMap(4);
        const Ref<RateDialogUI> popUp = app->world.Find<RateDialogUI>();
        EXPECT_EQ(bool(popUp), isAsked) << level;
        if (popUp)
            popUp->Hide();
    }
}

} // namespace
} // namespace orbrush
