// Events that end in a chest: what the pins build, the bag of candies, and the thief.

#include "engine/store/obscured_store.h"
#include "game/achievements/map_achievement_manager.h"
#include "game/core/store/json_convert.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/events/build_o_clock/build_o_clock_manager.h"
#include "game/events/candy/candy_event_manager.h"
#include "game/events/thief/catch_the_thief_controller.h"
#include "game/events/thief/thief_pop_up.h"
#include "game/map/room/top_map_events.h"
#include "game/map/show_ad_popup.h"
#include "game/reminders/local_notifications.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/popup/frost_overlay.h"
#include "platform/notifications/notification_list.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

class Chests : public MapTest { // the game begins on a Monday at ten
protected:
    Chests() { Reach(60); }
    void Pass(double hours) { app->PassTime(TimeSpan::FromHours(hours)); }
    void StartAgain() {
        Kill();
        Prepare();
    }
    static bool ArePending(const std::vector<GiftReward>& gifts) {
        return !gifts.empty() &&
               std::ranges::all_of(gifts, [](const GiftReward& gift) { return PendingGifts::Has(gift.Id); });
    }
};

// --- Build o'clock

TEST_F(Chests, BuildingBeginsOnThreeDaysAndNotOnTheDayOnWhichItEnded) {
    const auto manager = [] { return BuildOClockManager::Instance(); };
    LetGreet({MapStep::BuildOClock});
    const bool begins[] = {false, false, true, false, false, true, false}; // Monday to Sunday
    for (const bool isStart : begins) {
        const bool wasLive = manager()->IsEventLive();
        OpenMap(2);
        EXPECT_EQ(manager()->IsEventLive() && !wasLive, isStart) << startsAt.DayOfWeek();
        Pass(24.5);
    }
    Reach(50);
    Pass(2 * 24);
    EXPECT_FALSE(manager()->CanStartEvent());
}

TEST_F(Chests, BuildingBeginsAgainForWhoComesBackDaysAfterItsEnd) {
    LetGreet({MapStep::BuildOClock});
    const Ref<BuildOClockManager> manager = BuildOClockManager::Instance();
    for (const int days : {2, 3}) { // to Wednesday and Saturday; that it ended on Thursday nobody has seen
        Pass(24 * days);
        OpenMap(2);
        EXPECT_TRUE(manager->IsEventLive()) << days;
    }
}

TEST_F(Chests, EachFivePinsOpenAChestOnceAndAHigherOneOvertakesTheOthers) {
    const auto manager = [] { return BuildOClockManager::Instance(); };
    const auto pins = [&](int number) {
        while (number-- > 0)
            manager()->IncrementTotalGoldPins();
    };
    ZibJsonConvert::SerializeObscuredPrefs(
        BuildOClockManager::PP_DATA_KEY,
        std::optional(BuildOClockEvent::Begin(1440, BuildOClockThemeType::Building)));
    pins(4);
    EXPECT_TRUE(manager()->TakeRewards().empty());
    pins(6);
    const std::vector<GiftReward> second = manager()->TakeRewards();
    StartAgain();
    EXPECT_TRUE(ArePending(second));
    EXPECT_EQ(second.front().type, GiftType::BOMB);
    EXPECT_TRUE(manager()->TakeRewards().empty()) << "neither again nor the first one";
    pins(15);
    EXPECT_EQ(manager()->TakeRewards().size(), 4u);
    EXPECT_FALSE(manager()->IsEventLive()) << "it is built";
}

TEST_F(Chests, TheNextBuildingIsRemindedOfOnItsDay) {
    const auto hoursUntil = [this] {
        StartAgain();
        BuildOClockManager::Instance();
        LocalNotifications::Instance();
        StepSeconds(5);
        const std::vector<Notification> waiting = NotificationFile(saves.Path()).Read().all;
        return waiting.empty() ? 0 : std::round((waiting[0].fireTime - app->DeviceTime().ToUnix()) / 3600);
    };
    ZibJsonConvert::SerializeObscuredPrefs(
        BuildOClockManager::PP_DATA_KEY,
        std::optional(BuildOClockEvent::Begin(1440, BuildOClockThemeType::Building)));
    BuildOClockManager::Instance()->FinishEvent(); // on a Monday
    EXPECT_EQ(hoursUntil(), 48);
    Pass(47);
    EXPECT_EQ(hoursUntil(), 1);
    Pass(2);
    EXPECT_EQ(hoursUntil(), 0) << "once";
}

TEST_F(Chests, BuildingGoesOnWhenAFastClockIsSetRight) {
    LetGreet({MapStep::BuildOClock});
    Pass(48);
    const Ref<BuildOClockManager> manager = BuildOClockManager::Instance();
    OpenMap(2);
    manager->IncrementTotalGoldPins();
    app->ShiftDeviceTime(TimeSpan::FromHours(-1));
    StepSeconds(1);
    ASSERT_TRUE(manager->IsEventLive());
    EXPECT_EQ(manager->Event()->TotalGoldPinsCollected, 1);
}

// --- Candies

TEST_F(Chests, AFullBagPaysOnceWheneverThePlayerComes) {
    SeasonalPackManager::Instance()->IsChristmas = true;
    CandyEvent event = CandyEvent::Begin(60);
    event.TotalCandiesCollected = event.TargetCandies - 1;
    ZibJsonConvert::SerializeObscuredPrefs(CandyEventManager::PP_DATA_KEY, std::optional(event));
    const auto manager = [] { return CandyEventManager::Instance(); };
    EXPECT_TRUE(manager()->TakeReward().empty());
    manager()->IncrementTotalCandies(3);
    EXPECT_EQ(manager()->Event()->TotalCandiesCollected, event.TargetCandies);
    EXPECT_TRUE(ArePending(manager()->TakeReward()));
    EXPECT_TRUE(manager()->TakeReward().empty());

    event.TotalCandiesCollected = event.TargetCandies;
    ZibJsonConvert::SerializeObscuredPrefs(CandyEventManager::PP_DATA_KEY, std::optional(event));
    StartAgain();
    Pass(2);
    ASSERT_FALSE(manager()->IsEventLive());
    manager()->FinishEvent(); // another event takes the slot
    EXPECT_TRUE(ArePending(manager()->TakeReward()));
    StartAgain();
    EXPECT_TRUE(manager()->TakeReward().empty());
}

TEST_F(Chests, TheCandiesEndWithTheYearAlsoWhileTheMapStandsOpen) {
    SeasonalPackManager::Instance()->IsChristmas = true;
    app->PassTime(DateTime::Of(2026, 12, 31, 23, 30, 0, DateKind::Utc) - ZibUnbiasedTime::UtcNow());
    ZibJsonConvert::SerializeObscuredPrefs(CandyEventManager::PP_DATA_KEY,
                                           std::optional(CandyEvent::Begin(60)));
    EXPECT_TRUE(CandyEventManager::Instance()->IsEventLive());
    Pass(0.6);
    EXPECT_FALSE(CandyEventManager::Instance()->IsEventLive());
    const DateTime end = CandyEventManager::Instance()->Event()->EndTime;
    CandyEventManager::Instance()->GenerateCandyEvent();
    EXPECT_EQ(CandyEventManager::Instance()->Event()->EndTime, end) << "an invitation was answered too late";
}

// --- The thief

class Thief : public Chests {
protected:
    CatchTheThiefController& Chase() { return *CatchTheThiefController::Instance(); }
    void Chase(int from, int target, bool isCaught) {
        CatchTheThiefEventModel event = CatchTheThiefEventModel::Begin(60, from, target);
        event.IsIntroShown = true;
        event.IsCaught = isCaught;
        ZibJsonConvert::SerializeObscuredPrefs(CatchTheThiefController::PP_DATA_KEY, std::optional(event));
        StartAgain();
        Chase(); // joins before the map's slot gives the first turn
    }
};

TEST_F(Thief, WhoWasCaughtInTimePaysWheneverThePlayerComes) {
    Chase(55, 60, true);
    Pass(48);
    Chase().FinishEvent(); // another event takes the slot
    const std::optional<GiftReward> gift = Chase().TakeReward();
    ASSERT_TRUE(gift);
    StartAgain();
    EXPECT_TRUE(PendingGifts::Has(gift->Id));
    EXPECT_FALSE(Chase().TakeReward());
}

TEST_F(Thief, AfterAnEscapeTheNextOneIsNear) {
    LetGreet({MapStep::Thief});
    Chase(55, 70, false);
    MapEvents::TopMapEvents::Instance();
    Pass(2);
    Chase().FinishEvent();
    EXPECT_FALSE(Chase().TakeReward());
    Pass(48);
    OpenMap(3);
    ASSERT_TRUE(Chase().IsEventLive());
    const int way = Chase().GetTargetLevel() - 60;
    EXPECT_TRUE(way >= 5 && way <= 8) << way;
}

TEST_F(Thief, AnEscapeThatNobodySawBringsTheNextOneNearToo) {
    LetGreet({MapStep::Thief});
    Chase(55, 70, false);
    Pass(50);
    MapEvents::TopMapEvents::Instance();
    OpenMap(3);
    ASSERT_TRUE(Chase().IsEventLive());
    EXPECT_LE(Chase().GetTargetLevel(), 60 + 8);
}

TEST_F(Thief, AfterACatchTheNextOneComesInItsTurnAlsoForWhoIsStuck) {
    LetGreet({MapStep::Thief});
    Chase(55, 60, true);
    MapEvents::TopMapEvents::Instance();
    ASSERT_TRUE(Chase().TakeReward());
    Pass(48);
    OpenMap(6); // the reward lands first
    EXPECT_TRUE(Chase().IsEventLive());
}

TEST_F(Thief, LeavesHisTurnToOthersWhereNoWayIsLeftToFlee) {
    LetGreet({MapStep::Thief});
    Reach(49938);
    Chase();
    const Ref<MapEvents::TopMapEvents> slot = MapEvents::TopMapEvents::Instance();
    OpenMap(3);
    EXPECT_FALSE(Chase().IsEventLive());
    EXPECT_EQ(slot->mapEventsData.currentEventName, MapEvents::eventType::TREASUREDASH);
}

TEST_F(Thief, WaitsBesideNoBox) {
    LetGreet({MapStep::Thief});
    App().obscuredStore->SetInt(CatchTheThiefController::PP_LVLS_PLAYED_IN_LAST_RUSH_KEY, 50); // the farthest
    ZibMapAchievementManager::Instance(); // has the boxes
    Chase();
    MapEvents::TopMapEvents::Instance();
    for (const auto& [start, target] : {std::pair(60, 110), std::pair(100, 151)}) {
        Reach(start);
        Pass(24 * 8);
        OpenMap(3);
        EXPECT_EQ(Chase().GetTargetLevel(), target);
        Pass(2);
        Chase().FinishEvent();
        App().obscuredStore->SetBool("CatchTheMinionController.HasEscaped", false);
    }
}

TEST_F(Thief, TellsOfTheChaseOnceThePlayerLooksAtTheMapAgain) {
    LetGreet({MapStep::Thief});
    Chase(55, 70, false);
    MapEvents::TopMapEvents::Instance();
    Pass(2);
    Chase().FinishEvent();
    Pass(48);
    OpenMap(3);
    Object& window = ShowAdPopup::Instance()->UIParent->AddChild("Window");
    FrostOverlay::Instance()->ReportOpen(window);
    StepSeconds(12);
    EXPECT_FALSE(app->world.Find<ThiefPopUp>());
    FrostOverlay::Instance()->ReportClose(window);
    StepSeconds(1);
    EXPECT_TRUE(app->world.Find<ThiefPopUp>());
}

} // namespace
} // namespace orbrush
