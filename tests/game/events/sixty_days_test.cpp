// Two months of somebody who looks at the map a few times a day, where everybody may greet.

#include "engine/ui/button.h"
#include "game/core/testers/tester_commands.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/events/build_o_clock/build_o_clock_manager.h"
#include "game/events/endless_treasure/endless_treasure_manager.h"
#include "game/events/flip_it/flip_it_manager.h"
#include "game/events/free_coins/free_coins_controller.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/race/multiplayer_race_manager.h"
#include "game/events/star_duel/star_duel_controller.h"
#include "game/events/wager/wager_event_manager.h"
#include "game/map/room/map_room.h"
#include "game/map/room/top_map_events.h"
#include "game/services/reports/analytics.h"
#include "game/start/start_game.h"
#include "game/ui/popup/dialog_button.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/plane_tweener.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

using MapEvents::eventType, MapEvents::TopMapEvents;

/// The map without its worlds and pages, at which nobody looks here.
constexpr const char* BARE_MAP = R"(<scene index="4">
  <object name="Camera"><Camera halfHeight="5"/></object>
  <object name="Visit"><ShowAdPopup UIParent="PopUps"/><MapCalls/>
    <MapRoom leftRail="LeftRail" rightRail="RightRail" slot="Slot" corner="Corner" portrait="Portrait" plainPortrait="Face" waiting="Waiting" card="FoldCard"/>
  </object>
  <canvas name="MapUI" layer="UI" order="6">
    <object name="LeftRail" at="-300 300"/>
    <object name="RightRail" at="300 300"><object name="FoldSeat"><use template="map/FoldButton" click="FoldCard.Unfold" active="false"/></object></object>
    <object name="Slot" at="0 500"/><object name="Corner" at="300 -500"/><object name="Portrait"/><object name="Face"/>
    <object name="Waiting"/>
    <use template="map/FoldCard" foldButton="FoldButton"/>
  </canvas>
  <canvas name="PopUps" layer="UI" order="20"/>
  <use template="rewards/GiftUI"/>
</scene>)";

struct Watched {
    const char* name;
    std::function<TimeSpan()> left; // nothing while it isn't live
    int from;                       // level
    const char* days;               // on which it may start, from Sunday on
    int hours;                      // that it lasts at most
    int pause;                      // in hours, from one start to the next
    int longest = 60;               // days until it comes again, for who is far enough
    int starts = 0;
    DateTime start = {}, end = {}, seen = {};
};

class SixtyDays : public MapTest, public testing::WithParamInterface<int> {
protected:
    TemporaryFolder folder;
    int level = GetParam();
    std::vector<std::string> greeted; // today
    std::set<std::string> seenNow;    // on this visit
    struct Turn {
        eventType event;
        int level;
        DateTime start;
    };
    std::vector<Turn> turns;                // in the slot
    DateTime turnStart;                     // of the last one, which a wrong clock may have moved
    std::set<std::string> pending, arrived; // gifts
    template <class Manager> static TimeSpan Left() {
        return Manager::Instance()->IsEventLive() ? Manager::Instance()->GetRemainingTime() : TimeSpan();
    }
    static TimeSpan OfTreasure() { return EndlessTreasureManager::Instance()->RemainingTime(); }
    /// It ends by levels.
    TimeSpan OfRace() const {
        const Ref<MultiplayerRaceManager> race = MultiplayerRaceManager::Instance();
        const DateTime never = DateTime::Of(2100, 1, 1, 0, 0, 0, DateKind::Utc);
        return race->IsRaceStarted() ? never + TimeSpan::FromDays(race->GetRaceEndLevel()) - app->DeviceTime()
                                     : TimeSpan();
    }
    static constexpr int DAY = 24, YEARS = 1000000;
    std::vector<Watched> events = {
        {"duel", Left<StarDuelController>, 80, "0110110", DAY, 18},
        {"build o'clock", Left<BuildOClockManager>, 51, "1001001", DAY, 2 * DAY},
        {"wager", Left<WagerEventManager>, 40, "1000001", 2 * DAY, 3},
        {"flip it", Left<FlipItManager>, 55, "1000001", 2 * DAY, 13 * DAY},
        {"race", [this] { return OfRace(); }, 31, "1111111", YEARS, DAY},
        {"treasure", OfTreasure, 22, "1111111", 2 * DAY, 10 * DAY, 15},
        {"love tale", Left<LoveTaleHandler>, 42, "1111111", 36, 7 * DAY, 9},
        {"free coins", Left<FreeCoinsController>, 65, "1111111", 4, DAY, 2},
    };

    SixtyDays() {
        makeTransport = [this] { // the device's clock is right
            return MakeStandInWorld([this] { return app ? app->DeviceTime() : startsAt; });
        };
        const DateTime november = DateTime::Of(2026, 11, 9, 8, 0, 0, DateKind::Utc); // then comes December
        app->PassTime(november - app->DeviceTime());
        std::filesystem::create_directory(folder / "scenes");
        std::ofstream(folder / "scenes/Map.xml") << BARE_MAP;
        UseOtherScenes(folder, "Map.xml");
        BeginAgain();
    }
    void BeginAgain() {
        Restart();
        ShowAdPopup::OnlyAsk(std::nullopt);
        Reach(level);
        StartToHome(*app);
    }

    std::string Now() {
        return "at level " + std::to_string(level) + ", " + FormatText(app->DeviceTime()) + ": ";
    }
    std::vector<Ref<Object>> PopUps() {
        std::vector<Ref<Object>> open;
        for (const Ref<PlaneTweener>& each : app->world.FindAll<PlaneTweener>())
            open.push_back(&each->GetObject());
        return open;
    }

    void Visit() {
        seenNow.clear();
        app->scenes.Load("Map");
        StepSeconds(0.5);
        int answers = 0;
        for (; !ShowAdPopup::Instance()->CanMoveLevelIndicator() || FrostOverlay::HasPopUp();
             StepSeconds(0.5)) {
            ASSERT_LT(++answers, 100)
                << Now() << "stuck after " << (greeted.empty() ? "nothing" : greeted.back());
            Answer();
            WatchGifts();
        }
        for (int i = 0; i < 10 && !PendingGifts::All().empty(); ++i)
            StepSeconds(0.5); // some still fly
        Watch();
    }
    /// Something for each event, as testers do it.
    void Earn() {
        const std::set<std::string> names{"+1 for me", "+1 pin", "+1 candy", "+ bonanza coins"};
        for (const TesterCommands::Command& command : TesterCommands::All())
            if (names.contains(command.name))
                command.run();
    }
    /// Takes part in what is offered, and closes everything else.
    void Answer() {
        std::string open;
        int count = 0;
        const Object& greetings = *ShowAdPopup::Instance()->GetUIParent();
        for (size_t i = 0; i < greetings.ChildCount(); ++i)
            if (const Object& each = greetings.Child(i); each.IsActive() && each.Get<PlaneTweener>()) {
                ++count;
                open += " " + each.name;
            }
        EXPECT_LE(count, 1) << Now() << "one lies over another:" << open;
        for (const Ref<Object>& popUp : PopUps()) {
            const bool hasGreeted = std::ranges::count(greeted, popUp->name) > 0;
            if (seenNow.insert(popUp->name).second && hasGreeted) {
                EXPECT_EQ(popUp->name, "StarDuelProgressPopUp") // which ends a duel and begins another
                    << Now() << "again on one day";
            }
            if (hasGreeted)
                continue;
            greeted.push_back(popUp->name);
            for (const char* name : {"StartButton", "FreeButton", "Collect"})
                if (const Ref<Object> button = popUp->FindBelow(name); button && button->IsActiveInTree())
                    return button->Get<Button>()->Click();
            if (const Ref<ZibDialogButton> answer = popUp->GetBelow<ZibDialogButton>())
                return answer->GetObject().Get<Button>()->Click();
        }
        app->input.KeyDown(Key::Escape);
        Step();
        app->input.KeyUp(Key::Escape);
    }

    /// Each time the next one that is open.
    void CheckTurns() {
        constexpr std::array ORDER = {eventType::COINBONAZA, eventType::COLLECTIBLE, eventType::CANDYEVENT,
                                      eventType::TREASUREDASH};
        const auto isOpen = [](eventType event, const Turn& turn) {
            return event == eventType::COINBONAZA     ? turn.level >= 70
                   : event == eventType::TREASUREDASH ? turn.level >= 35
                   : event == eventType::CANDYEVENT   ? turn.start.Month() == 12
                                                      : true;
        };
        EXPECT_GE(turns.size(), 10u);
        for (size_t i = 1; i < turns.size(); ++i) {
            size_t next = size_t(std::ranges::find(ORDER, turns[i - 1].event) - ORDER.begin());
            do
                next = (next + 1) % ORDER.size();
            while (!isOpen(ORDER[next], turns[i]));
            EXPECT_EQ(turns[i].event, ORDER[next]) << FormatText(turns[i].start);
        }
    }

    void WatchGifts() {
        std::set<std::string> now;
        for (const GiftReward& gift : PendingGifts::All()) {
            EXPECT_TRUE(now.insert(gift.Id).second) << Now() << "twice pending";
            EXPECT_FALSE(arrived.contains(gift.Id)) << Now() << "pending again";
        }
        for (const std::string& gift : std::exchange(pending, now))
            if (!now.contains(gift))
                arrived.insert(gift);
    }

    void Watch(Watched& event) {
        const DateTime now = app->DeviceTime();
        const TimeSpan left = event.left();
        const bool isLive = left > TimeSpan();
        const auto hoursSince = [now](DateTime then) { return (now - then).TotalHours(); };
        EXPECT_LE(left.TotalHours(), event.hours) << Now() << event.name;
        if (isLive && now + left > event.end + TimeSpan::FromMinutes(1)) {
            EXPECT_GE(level, event.from) << Now() << event.name;
            EXPECT_EQ(event.days[now.DayOfWeek()], '1') << Now() << event.name;
            if (event.starts++ > 0) {
                EXPECT_GE(hoursSince(event.start), event.pause - 0.1) << Now() << event.name << " came again";
            }
            event.start = now;
            event.end = now + left;
        }
        if (isLive || level < event.from || event.seen == DateTime())
            event.seen = now;
        EXPECT_LE(hoursSince(event.seen), event.longest * DAY) << Now() << event.name << " stays away";
    }
    /// For some visits, without a network that would know better.
    void HaveWrongClock(double ahead) {
        const std::vector<Watched> before = events;
        app->PassTime(TimeSpan::FromDays(ahead));
        for (int visit = 0; visit < 3; ++visit) {
            greeted.clear();
            for (Watched& event : events)
                event.seen = {};
            Visit();
        }
        app->PassTime(TimeSpan::FromDays(-ahead));
        events = before;
        BeginAgain();
        app->scenes.Load("Map"); // what began under the wrong clock goes on from here
        StepSeconds(0.5);
        for (Watched& event : events) {
            event.seen = event.start = {};
            event.end = app->DeviceTime() + event.left();
        }
        turnStart = TopMapEvents::Instance()->mapEventsData.eventStartTime;
    }

    /// Whoever reads reports knows the names of what runs in this order.
    void WatchReports() {
        const std::string names = ZibFirebaseAnalytics::LiveEvents();
        std::string ordered;
        for (const char* name : {"KeyRush", "+CoinBonanza", "+Collectible", "+PrismTide", "+PinFest",
                                 "+CatchThief", "+StarDuel", "+GoldPinDuel", "+LoveTale"})
            if (names.find(name) != std::string::npos)
                ordered += name;
        EXPECT_EQ(names, ordered) << Now();
    }

    void Watch() {
        for (Watched& event : events)
            Watch(event);
        WatchReports();
        const MapEvents::MapEventsData& slot = TopMapEvents::Instance()->mapEventsData;
        if (slot.currentEventName != eventType::NONE &&
            std::exchange(turnStart, slot.eventStartTime) != slot.eventStartTime)
            turns.push_back({slot.currentEventName, level, slot.eventStartTime});
        for (const GiftReward& gift : PendingGifts::All())
            ADD_FAILURE() << Now() << gift.ToString() << " doesn't arrive";
        const Ref<MapRoom> room = MapRoom::Instance();
        for (const Ref<Object>& rail : {room->leftRail, room->rightRail, room->slot, room->corner}) {
            std::set<int> places;
            for (size_t i = 0; i < rail->ChildCount(); ++i)
                if (const Object& seat = rail->Child(i); seat.ChildCount() > 0 && seat.Child(0).IsActive()) {
                    EXPECT_TRUE(places.insert(int(seat.AnchoredPosition().y)).second)
                        << Now() << seat.Child(0).name << " lies on another on " << rail->name;
                }
        }
    }
};

TEST_P(SixtyDays, EverythingHasItsTurnAndNothingGetsStuck) {
    constexpr int VISITS[] = {1, 4, 1, 1, 3, 1}; // on the days in turn
    for (int day = 0; day < 60 && !HasFatalFailure(); ++day) {
        if (day == 15 || day == 33)
            HaveWrongClock(day == 15 ? -1000 : 1000);
        greeted.clear();
        const int visits = VISITS[day % std::size(VISITS)];
        for (int visit = 0; visit < visits; ++visit) {
            Visit();
            Earn();
            app->PassTime(TimeSpan::FromHours(2));
            Reach(++level);
        }
        app->SetInBackground(true);
        app->PassTime(TimeSpan::FromHours(24 - 2 * visits));
        app->SetInBackground(false);
    }
    for (const Watched& event : events)
        EXPECT_GE(event.starts, 1) << event.name;
    CheckTurns();
}

INSTANTIATE_TEST_SUITE_P(From, SixtyDays, testing::Values(30, 100, 1000));

} // namespace
} // namespace orbrush
