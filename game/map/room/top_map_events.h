#pragma once

#include "engine/base/date_time.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"

#include <functional>
#include <string>

namespace orbrush::MapEvents {

/// The events that share the slot below the map's top bar. Saves hold the numbers.
enum class eventType { KEYRUSH, CANDYEVENT, COINBONAZA, COLLECTIBLE, TREASUREDASH, NONE };

/// How an event takes part. One that hasn't joined isn't live, and never gets a turn.
struct MapEvent {
    eventType type = eventType::NONE;
    std::function<bool()> isLive;
    std::function<void()> finish;
    std::function<bool()> isUnlocked = [] { return false; }; // else it has no turn, and only testers start it
    /// The newest level can be played: to put things into bubbles. False leaves it to the next one in turn.
    std::function<bool()> levelStarted = {};
    std::string panel = {}; // a template, a <slot-panel>: hangs in the slot while it is live
};

/// Who holds the slot or had its turn last, and when the next one may begin.
struct MapEventsData {
    bool IsFestiveEvent = false;
    DateTime eventStartTime, eventEndTime, nextEventStartTime;
    eventType currentEventName = eventType::NONE;

    bool IsLive() const;
    void SetCurrentEventData(eventType name, DateTime startTime, DateTime endTime, int cooldownMin,
                             bool isFestivalOn);
    void FinishEvent();
    static void Describe(Members& members);
};

/// To join: the map, with an event that takes turns in the slot below its top bar.
/// Whose turn it is in the map's slot. An event joins when its manager begins, asks before it starts, and
/// tells when it has:
///
///     TopMapEvents::Join({.type = eventType::COINBONAZA,
///                         .isLive = IsEventLive,
///                         .finish = FinishEvent,
///                         .isUnlocked = UnlockManager::IsCoinBonanzaUnlocked,
///                         .levelStarted = PutCoinsIntoBubbles,
///                         .panel = "coin_bonanza/SlotPanel"});
///     ...
///     if (TopMapEvents::Instance()->IsCoinBonanzaReady())
///         TopMapEvents::Instance()->onEventStart(eventType::COINBONAZA, 120);
///
/// Then all others end, and the next one waits until a day after its end, even if it ends early.
class TopMapEvents : public ZibSingleton<TopMapEvents> {
public:
    static constexpr const char* CURRENT_EVENTS_KEY = "MapEventsData";

    static void Join(MapEvent event);
    static bool IsLive(eventType type);
    /// Also told at the start of the game, while one is live.
    static constexpr Notice<eventType> OnEventRunning;

    bool IsCoinBonanzaReady() const { return IsReady(eventType::COINBONAZA); }
    bool IsCollectibleReady() const { return IsReady(eventType::COLLECTIBLE); }
    bool IsCandyEventReady() const { return IsReady(eventType::CANDYEVENT); }
    bool IsTreasureDashReady() const { return IsReady(eventType::TREASUREDASH); }
    void onEventStart(eventType name, int eventDurationInMin);
    /// The player doesn't want it, or it can't begin: from his next visit on it is the next one's turn.
    void PassTurn(eventType name);

    /// Coin bonanza is the next one, and may remind of that.
    bool CanScheduleCBEventNotification() const;
    /// Has the live event put its things into the newest level, which begins. Key rush goes first.
    void LevelStarted() const;
    void FinishEventForTesters();

    MapEventsData mapEventsData;
    eventType nextReadyEvent = eventType::NONE;

    void Init() override;

private:
    void CheckForNextReadyEvent();
    bool IsReady(eventType type) const;
    bool canStartEvent() const;
    void SaveData() const;
};

} // namespace orbrush::MapEvents
