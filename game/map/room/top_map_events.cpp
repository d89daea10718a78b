#include "game/map/room/top_map_events.h"

#include "engine/object/guard.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/map/room/map_room.h"
#include "game/map/when_map_opens.h"

#include <algorithm>
#include <array>
#include <span>
#include <stdexcept>
#include <vector>

namespace orbrush::MapEvents {
namespace {

constexpr std::array ALL = {eventType::KEYRUSH, eventType::COINBONAZA, eventType::COLLECTIBLE,
                            eventType::CANDYEVENT, eventType::TREASUREDASH};
constexpr auto TURNS = std::span(ALL).subspan<1>(); // key rush has none
constexpr int COOLDOWN_MINUTES = 24 * 60;
constexpr TimeSpan COOLDOWN = TimeSpan::FromMinutes(COOLDOWN_MINUTES);
constexpr TimeSpan LONGEST_EVENT = TimeSpan::FromDays(2);

struct JoinedMapEvents {
    std::vector<MapEvent> events;
};

const std::vector<MapEvent>& Events() {
    return App().Service<JoinedMapEvents>().events;
}

bool Ask(const std::function<bool()>& question) {
    bool answer = false;
    Guarded("an event of the map's slot", [&] { answer = question(); });
    return answer;
}

bool IsUnlocked(eventType type) {
    return std::ranges::any_of(
        Events(), [=](const MapEvent& each) { return each.type == type && Ask(each.isUnlocked); });
}

void FinishAllBut(eventType type) {
    for (const MapEvent& each : Events())
        if (each.type != type)
            Guarded("the end of an event of the map's slot", each.finish);
}

} // namespace

// --- The record

void MapEventsData::Describe(Members& m) {
    m.Add("IsFestiveEvent", &MapEventsData::IsFestiveEvent);
    m.Add("eventStartTime", &MapEventsData::eventStartTime);
    m.Add("eventEndTime", &MapEventsData::eventEndTime);
    m.Add("nextEventStartTime", &MapEventsData::nextEventStartTime);
    m.Add("currentEventName", &MapEventsData::currentEventName);
}

bool MapEventsData::IsLive() const {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return eventStartTime <= now && now <= eventEndTime;
}

void MapEventsData::SetCurrentEventData(eventType name, DateTime startTime, DateTime endTime, int cooldownMin,
                                        bool isFestivalOn) {
    IsFestiveEvent = isFestivalOn;
    eventStartTime = startTime;
    eventEndTime = endTime;
    nextEventStartTime = endTime + TimeSpan::FromMinutes(cooldownMin);
    currentEventName = name;
}

void MapEventsData::FinishEvent() {
    eventEndTime = nextEventStartTime = ZibUnbiasedTime::UtcNow();
}

// --- Who takes part

void TopMapEvents::Join(MapEvent event) {
    if (HasInstance())
        throw std::logic_error("an event of the map's slot joins after the first turn was given");
    if (!event.panel.empty())
        MapRoom::Join({.button = event.panel,
                       .group = MapGroup::Slot,
                       .order = int(event.type),
                       .isLive = event.isLive});
    App().Service<JoinedMapEvents>().events.push_back(std::move(event));
}

bool TopMapEvents::IsLive(eventType type) {
    return std::ranges::any_of(Events(),
                               [=](const MapEvent& each) { return each.type == type && Ask(each.isLive); });
}

// --- Turns

void TopMapEvents::Init() {
    mapEventsData = ZibJsonConvert::DeserializeObscuredPrefs<MapEventsData>(CURRENT_EVENTS_KEY);
    KeepMended(this, [this] {
        if (MendClock(mapEventsData.eventStartTime, mapEventsData.eventEndTime))
            mapEventsData.nextEventStartTime = mapEventsData.eventEndTime + COOLDOWN;
        MendWait(mapEventsData.nextEventStartTime, LONGEST_EVENT + COOLDOWN);
        SaveData();
    });
    if (mapEventsData.currentEventName != eventType::TREASUREDASH && IsLive(eventType::TREASUREDASH))
        for (const MapEvent& each : Events()) // its thief was left behind by an event that came later
            if (each.type == eventType::TREASUREDASH)
                Guarded("the end of the thief", each.finish);
    CheckForNextReadyEvent();
    WhenMapOpens(this, [this] { CheckForNextReadyEvent(); });
    LevelNews::StartSignal.Add(this, [this](float&) {
        if (GameplayController::Instance()->IsPlayingMaxUnlockedLevel())
            LevelStarted();
    });
    if (mapEventsData.IsLive() && mapEventsData.currentEventName != eventType::NONE)
        OnEventRunning(mapEventsData.currentEventName);
    SaveData();
    TesterCommands::Add(
        {.group = "Map slot", .name = "End events", .run = [this] { FinishEventForTesters(); }});
    TesterCommands::AddSwitch("Map slot", "Map Events ", EnhancedDebugTool::TestMapCentreEvent);
}

void TopMapEvents::SaveData() const {
    ZibJsonConvert::SerializeObscuredPrefs(CURRENT_EVENTS_KEY, mapEventsData);
}

/// The first in turn that the player has reached.
void TopMapEvents::CheckForNextReadyEvent() {
    const eventType current = mapEventsData.currentEventName;
    const size_t last = size_t(std::ranges::find(TURNS, current) - TURNS.begin());
    const size_t first = last == TURNS.size() ? 0 : last + 1;
    nextReadyEvent = current == eventType::TREASUREDASH ? eventType::NONE : current;
    for (size_t i = 0; i < TURNS.size(); ++i)
        if (const eventType turn = TURNS[(first + i) % TURNS.size()]; IsUnlocked(turn)) {
            nextReadyEvent = turn;
            break;
        }
    ZibLog::Dbg(
        "TopMapEvents.Current event:" + std::to_string(int(current)) +
        " Next ready Event :" + std::to_string(int(nextReadyEvent)) + " timeLeft :" +
        std::to_string((mapEventsData.nextEventStartTime - ZibUnbiasedTime::UtcNow()).TotalSeconds()));
}

bool TopMapEvents::canStartEvent() const {
    return mapEventsData.currentEventName == eventType::NONE ||
           (!mapEventsData.IsLive() && ZibUnbiasedTime::UtcNow() > mapEventsData.nextEventStartTime);
}

/// One that was locked since its turn was found has to wait.
bool TopMapEvents::IsReady(eventType type) const {
    return canStartEvent() && nextReadyEvent == type && IsUnlocked(type) &&
           std::ranges::none_of(Events(),
                                [=](const MapEvent& each) { return each.type != type && Ask(each.isLive); });
}

void TopMapEvents::onEventStart(eventType name, int eventDurationInMin) {
    FinishAllBut(name);
    const DateTime now = ZibUnbiasedTime::UtcNow();
    mapEventsData.SetCurrentEventData(name, now, now + TimeSpan::FromMinutes(eventDurationInMin),
                                      COOLDOWN_MINUTES, false);
    SaveData();
    OnEventRunning(name);
}

void TopMapEvents::PassTurn(eventType name) {
    mapEventsData.currentEventName = name;
    SaveData();
}

bool TopMapEvents::CanScheduleCBEventNotification() const {
    return nextReadyEvent == eventType::COINBONAZA && mapEventsData.currentEventName != eventType::COINBONAZA;
}

void TopMapEvents::LevelStarted() const {
    for (const eventType type : ALL)
        for (const MapEvent& each : Events())
            if (each.type == type && each.levelStarted && Ask(each.isLive) && Ask(each.levelStarted))
                return;
}

/// The candies stay: who tests them ends them by collecting them all.
void TopMapEvents::FinishEventForTesters() {
    FinishAllBut(eventType::CANDYEVENT);
    mapEventsData.FinishEvent();
    SaveData();
}

} // namespace orbrush::MapEvents
