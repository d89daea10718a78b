#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"
#include "game/events/kit/event_window.h"

#include <map>
#include <optional>
#include <string>

namespace orbrush::StarDuel {

/// What is collected. Saves hold the numbers.
enum class EventType { None, StarDuel, GoldPinDuel };
/// How the opponent plays.
enum class BotType { Chaser_Active, Chaser_Good, Passive, None };
EnumNames NamesOf(BotType);

struct OpponentData {
    BotType Type = BotType::None;
    int TotalStars = 0;
    int CurrentSessionStars = 0; // since the game was started
    int AvtaarId = 0;
    std::string Name;
    DateTime StarsUpdateTime; // when they were counted last

    static OpponentData Invent();
    static void Describe(Members& members);
};

/// What the player has earned, by level.
struct DuelScore {
    std::map<int, int> Stars;
    int Total() const;
    static void Describe(Members& members);
};

/// A duel as it is saved. Gold pins are counted as stars, too.
struct StarDuelData {
    OpponentData Opponent;
    DuelScore MyStars;
    int PlayerStarsOnEventStart = 0, PlayerStars = 0; // of the player's life, when it began
    int SkipSessionCount = 0; // in a row, in which the opponent led when the player came
    bool IsEventStartNotified = false, IsEventEndNotified = false;
    EventType Event_Type = EventType::None;
    DateTime StartTime, EndTime, OpponentInactiveTill;
    int CurrentRoundIndex = 0; // the first one is free
    int TimeSpentInSec = 0;    // in levels
    bool isGeneralNotiScheduled = false, isBotAhedNotiScheduled = false;
    int StartLevel = 1;
    std::optional<int> NewLevels; // won while it ran; older games kept none

    bool IsLive() const { return EventWindow{StartTime, EndTime}.IsLive(); }
    bool Mend();
    /// A new round against somebody new.
    void Initialize(EventType eventType, bool isFreeEntry, BotType opponent);

    /// The opponent plays, too.
    void UpdateOpponentStars();
    /// While the player was away. False when it wasn't long enough for anything.
    bool CatchUp();
    /// The player leaves, and so does the opponent for a while.
    void DeactiveOpponent();

    static void Describe(Members& members);
};

} // namespace orbrush::StarDuel
