// The magician's cards: what a run collects belongs to who leaves in time.

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/events/flip_it/flip_it_leaving.h"
#include "game/events/flip_it/flip_it_manager.h"
#include "game/events/wager/wager_event_manager.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/reminders/local_notifications.h"
#include "game/text/row_ids.h"
#include "platform/analytics/analytics.h"
#include "platform/notifications/notification_list.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/reports.h"
#include "tests/support/told_videos.h"

#include <numeric>

namespace orbrush {
namespace {

class FlipIt : public MapTest { // the game begins on a Monday at ten
protected:
    FlipIt() {
        Reach(60);
        app->PassTime(TimeSpan::FromDays(5)); // Saturday
        ZibJsonConvert::SerializeObscuredPrefs(FlipItManager::PP_DATA_KEY,
                                               std::optional(FlipItEventData::Begin(60)));
        StartAgain();
    }
    static FlipItManager& Manager() { return *FlipItManager::Instance(); }
    void StartAgain() {
        Kill();
        Prepare();
        GoldPiggyBankManager::Instance();
        WagerEventManager::Instance();
        Manager();
    }
    void Hold(const FlipItRun& run) {
        ZibJsonConvert::SerializeObscuredPrefs(FlipItManager::PP_RUN, std::optional(run));
        StartAgain();
    }
    static int Collected(const FlipItRun& run) {
        return std::accumulate(run.CollectedRewards.begin(), run.CollectedRewards.end(), 0);
    }
    static int Pending() {
        int count = 0;
        for (const GiftReward& gift : PendingGifts::All())
            count += gift.quantity;
        return count;
    }
};

TEST_F(FlipIt, TheFirstCardAndTheOneAfterAContinueAlwaysWin) {
    for (int round = 0; round < 40; ++round) {
        FlipItRun run;
        run.CurrentTier = 1 + round % 20;
        run.CurrentWinningPercentChance = 0;
        run.IsLost = true;
        run.Continue();
        const int tier = run.CurrentTier;
        const FlipItFace face = run.Turn();
        EXPECT_FALSE(face.IsSkull()) << tier;
        EXPECT_EQ(Collected(run), tier > 10 ? 2 : 1) << tier;
        run.CurrentWinningPercentChance = -10;
        EXPECT_TRUE(run.Turn().IsSkull()) << "no luck is left";
    }
}

TEST_F(FlipIt, TheDaysFirstEntryIsFreeAndTheNextOneCosts) {
    ItemManager::Instance()->AddGems(100, ReasonLabel::FlipIt);
    const int coins = ItemManager::Gems();
    Manager().Enter();
    Manager().Leave(nullptr);
    EXPECT_TRUE(Manager().HasEntry()) << "no card was turned";
    Manager().Enter();
    Manager().Turn();
    EXPECT_FALSE(Manager().HasEntry());
    EXPECT_TRUE(Manager().PayEntry());
    EXPECT_FALSE(Manager().PayEntry()) << "it isn't used yet";
    EXPECT_EQ(ItemManager::Gems(), coins - FlipItManager::REENTER_COST);
    Manager().Enter();
    Manager().Turn();
    app->PassTime(TimeSpan::FromHours(24.1));
    EXPECT_TRUE(Manager().HasEntry()) << "another day";
}

TEST_F(FlipIt, AKillAtTheTablePaysWhatWasCollectedOnceUnlessTheLastCardWasASkull) {
    FlipItRun run;
    run.CurrentTier = 4;
    run.CollectedRewards = {1, 2, 0, 0};
    for (const bool isLost : {true, false}) {
        run.IsLost = isLost;
        Hold(run);
        OpenMap();
        OpenMap();
        EXPECT_EQ(Pending(), isLost ? 0 : 3);
        EXPECT_FALSE(Manager().Run());
    }
}

TEST_F(FlipIt, TheLastCardWinsTheGrandPrizeBesideAllThatWasCollected) {
    FlipItRun run;
    run.CurrentTier = run.ContinueTier = FlipItRun::MAX_TIER;
    Hold(run);
    Manager().Turn();
    EXPECT_TRUE(Manager().Run()->IsWon());
    EXPECT_EQ(Pending(), 57);
    EXPECT_TRUE(Manager().Turn().IsSkull()) << "there is nothing behind it";
    EXPECT_EQ(Manager().Run()->CurrentTier, FlipItRun::MAX_TIER + 1);
    StartAgain();
    OpenMap();
    EXPECT_EQ(Pending(), 60);
}

TEST_F(FlipIt, EachContinueIsDearerAndIsPaidWithWhatItGives) {
    FlipItRun run;
    run.IsLost = true;
    run.CurrentTier = 5;
    Hold(run);
    ItemManager::Instance()->AddGems(200 - ItemManager::Gems(), ReasonLabel::FlipIt);
    Manager().OfferContinue();
    EXPECT_TRUE(Manager().PayContinue());
    EXPECT_FALSE(Manager().PayContinue()) << "it goes on already";
    Manager().OfferContinue();
    EXPECT_EQ(Manager().GetContinuePrice(), 130);
    EXPECT_EQ(ItemManager::Gems(), 135);

    StartPlatform(*app);
    Manager().GiveUp();
    EXPECT_EQ(ToText(app->Service<Analytics>().Events().back(), COMMON_FACTS),
              R"(FlipItEvent Result="Lose" value="5")");
}

TEST_F(FlipIt, AVideoSavesWhatWasCollectedAlsoWhenTheGameIsKilledBehindIt) {
    for (const bool isKilled : {false, true}) {
        OpenMap();
        ToldVideos::Begin().isKilled = isKilled;
        Manager().Enter();
        while (!Manager().Turn().IsSkull()) {
        }
        const int collected = Collected(*Manager().Run());
        ASSERT_GT(collected, 0) << "the first card always wins";
        FlipItContinuePopup::Open();
        app->world.FindAll<FlipItContinuePopup>(true).front()->ContinueVideo();
        EXPECT_FALSE(Manager().Run()->IsLost);
        StartAgain();
        OpenMap();
        EXPECT_EQ(Pending(), collected) << isKilled;
        while (!PendingGifts::All().empty())
            PendingGifts::Take(PendingGifts::All().front());
        app->PassTime(TimeSpan::FromHours(24.1)); // the next entry is free
    }
}

TEST_F(FlipIt, AWeekendBelongsToWhoeverBeginsFirst) {
    EXPECT_FALSE(WagerEventManager::Instance()->CanStartEvent());
    app->PassTime(TimeSpan::FromDays(7));
    EXPECT_FALSE(Manager().CanStartEvent());
    EXPECT_TRUE(WagerEventManager::Instance()->CanStartEvent());
    app->PassTime(TimeSpan::FromDays(7));
    EXPECT_TRUE(Manager().CanStartEvent());
}

/// Flip it asks first: after its weekend comes one of the wager's, and then its own again.
TEST_F(FlipIt, OnlyAWeekendOfTheWagersIsAnnouncedAsSuch) {
    const auto isAnnounced = [this] {
        StartAgain();
        LocalNotifications::Instance();
        StepSeconds(5);
        return std::ranges::any_of(NotificationFile(saves.Path()).Read().all, [](const Notification& each) {
            return each.text == TextStrings::Get(rowIds::ID_WAGER_NOTIF_BEGUN);
        });
    };
    app->PassTime(TimeSpan::FromDays(2)); // Monday
    EXPECT_TRUE(isAnnounced());
    app->PassTime(TimeSpan::FromDays(7));
    EXPECT_FALSE(isAnnounced());
}

} // namespace
} // namespace orbrush
