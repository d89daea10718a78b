// The slot's turns, with small events in the place of the real ones.

#include "engine/store/obscured_store.h"
#include "game/core/time/unbiased_time.h"
#include "game/map/room/top_map_events.h"
#include "tests/game/map/map_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush::MapEvents {
namespace {

constexpr eventType COINS = eventType::COINBONAZA, COLLECTION = eventType::COLLECTIBLE,
                    CANDY = eventType::CANDYEVENT, THIEF = eventType::TREASUREDASH, KEYS = eventType::KEYRUSH,
                    NONE = eventType::NONE;

class TopMapEventsTest : public MapTest {
protected:
    struct SmallEvent {
        bool isUnlocked = false, isLive = false, isFull = false;
        int levels = 0;
    };
    std::map<eventType, SmallEvent> events;

    void Join(eventType type, bool isUnlocked, const std::string& panel = "") {
        SmallEvent& event = events[type];
        event.isUnlocked = isUnlocked;
        TopMapEvents::Join({.type = type,
                            .isLive = [&] { return event.isLive; },
                            .finish = [&] { event.isLive = false; },
                            .isUnlocked = [&] { return event.isUnlocked; },
                            .levelStarted =
                                [&] {
                                    ++event.levels;
                                    return !event.isFull;
                                },
                            .panel = panel});
    }
    TopMapEvents& Slot() { return *TopMapEvents::Instance(); }
    void Start(eventType type, int minutes) {
        events[type].isLive = true;
        Slot().onEventStart(type, minutes);
    }
    void Pass(double hours) { app->PassTime(TimeSpan::FromHours(hours)); }
    eventType Next() {
        app->scenes.Load("Map");
        Step();
        return Slot().nextReadyEvent;
    }
};

TEST_F(TopMapEventsTest, TheNextInTurnIsTheFirstThatThePlayerHasReached) {
    for (const eventType type : {COINS, COLLECTION, CANDY, THIEF})
        Join(type, false);
    const struct {
        eventType current;
        std::vector<eventType> unlocked;
        eventType next;
    } cases[] = {
        {NONE, {}, NONE},
        {NONE, {THIEF, COLLECTION}, COLLECTION},
        {COINS, {COINS, COLLECTION, CANDY, THIEF}, COLLECTION},
        {COINS, {COINS}, COINS},
        {COLLECTION, {COINS, COLLECTION, THIEF}, THIEF}, // not at Christmas
        {COLLECTION, {COINS, COLLECTION, CANDY, THIEF}, CANDY},
        {CANDY, {COINS, COLLECTION}, COINS},
        {THIEF, {THIEF}, THIEF},
        {THIEF, {}, NONE},
        {KEYS, {}, KEYS},
        {KEYS, {CANDY}, CANDY},
    };
    for (const auto& [current, unlocked, next] : cases) {
        for (auto& [type, event] : events)
            event.isUnlocked = std::ranges::count(unlocked, type) > 0;
        Slot().mapEventsData.currentEventName = current;
        EXPECT_EQ(Next(), next) << "after " << int(current) << ", " << unlocked.size() << " unlocked";
    }
}

TEST_F(TopMapEventsTest, OneHoldsTheSlotAndADayPassesUntilTheNext) {
    Join(COINS, true); // the others don't exist, and keep nobody waiting
    std::vector<eventType> told;
    TopMapEvents::OnEventRunning.Add([&](eventType type) { told.push_back(type); });
    Next();
    EXPECT_TRUE(Slot().IsCoinBonanzaReady());
    EXPECT_FALSE(Slot().IsCollectibleReady());

    Start(COINS, 120);
    Next();
    EXPECT_FALSE(Slot().IsCoinBonanzaReady());
    EXPECT_TRUE(Slot().mapEventsData.IsLive());
    events[COINS].isLive = false; // an early end shortens nothing
    Pass(25.5);
    EXPECT_FALSE(Slot().mapEventsData.IsLive());
    EXPECT_FALSE(Slot().IsCoinBonanzaReady());
    Pass(1);
    EXPECT_TRUE(Slot().IsCoinBonanzaReady());
    events[COINS].isUnlocked = false;
    EXPECT_FALSE(Slot().IsCoinBonanzaReady()) << "switched off since its turn was found";
    EXPECT_EQ(told, std::vector{COINS});
}

TEST_F(TopMapEventsTest, AnEventThatThePlayerDeclinesPassesItsTurnOn) {
    Join(CANDY, true);
    Join(COINS, true);
    Slot().mapEventsData.currentEventName = COLLECTION;
    Next();
    ASSERT_TRUE(Slot().IsCandyEventReady());
    Slot().PassTurn(CANDY);
    EXPECT_FALSE(Slot().IsCoinBonanzaReady()) << "one invitation is enough for a visit";
    Next();
    EXPECT_TRUE(Slot().IsCoinBonanzaReady());
    events[COINS].isUnlocked = false;
    Next();
    EXPECT_TRUE(Slot().IsCandyEventReady()) << "there is no other";
}

TEST_F(TopMapEventsTest, AnEventThatStartsEndsAllOthersAndHasItsLevels) {
    for (const eventType type : {COINS, COLLECTION, THIEF, KEYS})
        Join(type, true);
    events[KEYS].isLive = events[COINS].isLive = true;
    Next();
    EXPECT_FALSE(Slot().IsCoinBonanzaReady()) << "while keys are collected";
    Start(COLLECTION, 2880);
    EXPECT_FALSE(events[KEYS].isLive || events[COINS].isLive);
    EXPECT_TRUE(events[COLLECTION].isLive);
    Slot().LevelStarted();
    EXPECT_EQ(events[COLLECTION].levels, 1);
    EXPECT_EQ(events[COINS].levels, 0);
    events[KEYS].isLive = true; // a tester wants it
    Slot().LevelStarted();
    EXPECT_EQ(events[COLLECTION].levels, 1) << "keys go first";
    events[KEYS].isFull = true;
    Slot().LevelStarted();
    EXPECT_EQ(events[COLLECTION].levels, 2);
    events[KEYS].isLive = false;
    Slot().FinishEventForTesters();
    EXPECT_FALSE(events[COLLECTION].isLive);
    Pass(0.1);
    Next();
    EXPECT_TRUE(Slot().IsTreasureDashReady()) << "at once, for testers";
}

TEST_F(TopMapEventsTest, TheSlotIsRememberedAndTellsAtTheStart) {
    Join(COLLECTION, true);
    Start(COLLECTION, 2880);
    Restart();
    Prepare();
    events.clear();
    Join(THIEF, true);
    Join(COLLECTION, true);
    events[THIEF].isLive = true; // from before the collection
    eventType told = NONE;
    TopMapEvents::OnEventRunning.Add([&](eventType type) { told = type; });
    EXPECT_EQ(Slot().mapEventsData.currentEventName, COLLECTION);
    EXPECT_EQ(told, COLLECTION);
    EXPECT_FALSE(events[THIEF].isLive);
}

TEST_F(TopMapEventsTest, TheLiveEventHangsInTheMapsSlot) {
    Join(COINS, true, "gallery_room/Candy");
    OpenMap();
    const auto panel = [&] { return FindObject("Slot/Seat/Candy"); };
    EXPECT_FALSE(panel());
    events[COINS].isLive = true;
    StepSeconds(1);
    ASSERT_TRUE(panel());
    EXPECT_TRUE(panel()->IsActiveInTree());
    events[COINS].isLive = false;
    StepSeconds(1);
    EXPECT_FALSE(panel());
}

} // namespace
} // namespace orbrush::MapEvents
