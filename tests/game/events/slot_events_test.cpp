// The events that take turns in the map's slot and put things into bubbles, in the whole game.

#include "game/core/kinds/bubble_ids.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/events/coin_bonanza/coin_bonanza_manager.h"
#include "game/events/collectible/collectible_event_manager.h"
#include "game/events/collectible/collectible_reports.h"
#include "game/events/thief/thief_reports.h"
#include "game/map/room/top_map_events.h"
#include "game/progress/map_messages.h"
#include "platform/network/stand_in_world.h"
#include "platform/notifications/notification_list.h"
#include "tests/game/level/ending_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

using CollectibleEvent::CollectibleEventModel;

class SlotEvents : public Ending {
protected:
    SlotEvents() { LetGreet({MapStep::CoinBonanza}); }
    template <class Record> void BeginWith(const char* key, const Record& record) {
        ZibJsonConvert::SerializeObscuredPrefs(key, std::optional(record));
        KillAndRestart();
    }
    /// The newest level, as its pop-up opens it, until things lie in its bubbles.
    void Open(int level) {
        MapMessages::QueuedLevel() = level;
        PlayedLevel::Open(level);
        Start(level);
        StepSeconds(6.5);
    }
    int InBubbles(int thing) {
        int number = 0;
        for (const BubbleRef bubble : Play().board.getBubbleList())
            number += Play().board.Get(bubble).special == thing;
        return number;
    }
    void PassTime(TimeSpan time) {
        app->PassTime(time);
        trueTime = trueTime + time;
    }
    void PassTwoHours() { PassTime(TimeSpan::FromHours(2)); }
    void VisitMap() {
        app->scenes.Load("Map");
        StepSeconds(6);
    }
};

TEST_F(SlotEvents, WhatLiesInAWonLevelCountsForTheTaskAndTheTaskPaysOnce) {
    CollectibleEventModel model = CollectibleEventModel::Begin(1, 60);
    model.Task.Counter = model.Task.EndCounter - 3;
    BeginWith(CollectibleEventManager::PP_DATA_KEY, model);
    const auto event = [] { return CollectibleEventManager::Instance(); };

    Open(PLAIN_LEVEL);
    EXPECT_EQ(InBubbles(BubbleSpecialIds::COLLECTIBLE), 3) << "no more than the task needs";
    KillAndRestart();
    EXPECT_FALSE(event()->IsRewardReady()) << "the level wasn't won";
    Open(PLAIN_LEVEL);
    WinLevel();
    PassTwoHours();
    KillAndRestart();
    EXPECT_FALSE(event()->IsEventLive());
    ASSERT_TRUE(event()->IsRewardReady()) << "won in time";

    const GiftReward reward = event()->TakeReward();
    EXPECT_FALSE(event()->IsRewardReady());
    EXPECT_EQ(event()->CollectedBubbles(), 0) << "the next task";
    KillAndRestart();
    EXPECT_TRUE(PendingGifts::Has(reward.Id));
    EXPECT_FALSE(event()->IsRewardReady());
}

TEST_F(SlotEvents, CoinsOfALevelArePaidOnceAlsoWhenTheEventIsOver) {
    for (const bool isOver : {false, true}) {
        BeginWith(CoinBonanzaManager::PP_EVENT_DATA_KEY, CoinBonanzaEventData::Begin(60, false));
        const int before = ItemManager::Gems();
        const int level = UnlockManager::MaxLevelUnlocked();
        Open(level);
        const int coins = InBubbles(BubbleSpecialIds::COIN);
        EXPECT_TRUE(coins >= 2 && coins <= 5) << coins;
        WinLevel();
        if (isOver)
            PassTwoHours();
        KillAndRestart();
        for (int visit = 1; visit <= 2; ++visit) {
            VisitMap();
            EXPECT_EQ(ItemManager::Gems(), before + coins) << isOver << ", visit " << visit;
        }
        EXPECT_EQ(CoinBonanzaManager::Instance()->TotalCoinsCollected(), isOver ? 0 : coins);
    }
}

TEST_F(SlotEvents, WhoIsRemindedOfCoinsFindsThem) {
    app->obscuredStore->SetInt("MaxUnlockedLevel", 100);
    MapEvents::TopMapEvents::Instance()->onEventStart(MapEvents::eventType::TREASUREDASH, 60);
    VisitMap();
    const std::vector<Notification> waiting = NotificationFile(saves.Path()).Read().all;
    const auto coins = std::ranges::find(waiting, "currency", &Notification::largeIcon);
    ASSERT_NE(coins, waiting.end());
    PassTime(TimeSpan::FromSeconds(coins->fireTime + 1) - (app->DeviceTime() - DateTime::Of(1970, 1, 1)));
    VisitMap();
    EXPECT_TRUE(CoinBonanzaManager::Instance()->IsAvailable());
}

TEST_F(SlotEvents, WhatAFastClockBeganGoesOnWhenTheTrueTimeComes) {
    const auto tellTime = [](DateTime time) {
        ZibUnbiasedTime::Instance()->GotResponseFromZibasServer(
            "https://any", {.status = 200, .headers = {{"Date", FormatHttpDate(time)}}});
    };
    app->obscuredStore->SetInt("MaxUnlockedLevel", 73);
    VisitMap();
    const DateTime now = ZibUnbiasedTime::UtcNow();
    tellTime(now + TimeSpan::FromHours(5));
    CoinBonanzaManager::Instance()->ShowEventStartPopUp();
    tellTime(now);
    VisitMap();
    EXPECT_TRUE(CoinBonanzaManager::Instance()->IsEventLive());
    EXPECT_LT(CoinBonanzaManager::Instance()->GetTimeRemaining(), TimeSpan::FromHours(2));
    EXPECT_TRUE(MapEvents::TopMapEvents::Instance()->mapEventsData.IsLive());
}

TEST_F(SlotEvents, TheLastCoinsEndTheEvent) {
    CoinBonanzaEventData data = CoinBonanzaEventData::Begin(60, false);
    data.LevelCoinsMap[5] = CoinBonanzaManager::TargetCoins - 1;
    BeginWith(CoinBonanzaManager::PP_EVENT_DATA_KEY, data);
    Open(PLAIN_LEVEL);
    EXPECT_EQ(InBubbles(BubbleSpecialIds::COIN), 1);
    WinLevel();
    KillAndRestart();
    VisitMap();
    EXPECT_FALSE(CoinBonanzaManager::Instance()->IsEventLive());
    EXPECT_EQ(CoinBonanzaManager::Instance()->TotalCoinsCollected(), 0) << "the record is gone";
}

TEST_F(GameTest, TheMakersHearOfEventsOfTheMapsSlotLetterForLetter) {
    const ToldReport REPORTS[] = {
        {[] { SendCatchTheThiefBeginHit(true, 50); }, R"(TreassureDash Result="Begin" Category="Start_50")"},
        {[] { SendCollectibleEventFinishHit(30, 40, 7); },
         R"(Event_Finish Name="CollectibleEvent" EventStartLevel="30" EventFinishLevel="40" Progress="7")"},
    };
    ExpectTold(*app, REPORTS);
}

} // namespace
} // namespace orbrush
