#pragma once

#include "game/events/star_duel/duel_record.h"

namespace orbrush::StarDuel {

/// By which rules an opponent gains. A chaser keeps up with the player until they lead by a fifth or a
/// tenth; a passive one only ever closes the gap.
class OpponentRules {
public:
    struct Scores {
        int player = 0, bot = 0;
        int session = 0; // the opponent's since the game was started
    };
    /// In one go, while the player plays.
    static int Gain(BotType type, EventType event, const Scores& scores);
    /// What they have in all after a rest during which the player was away. Never less than before.
    static int TotalAfterRest(BotType type, EventType event, int player, int bot);

    static TimeSpan LengthOf(EventType event);
    /// How long they put the game away: each time a bit longer or shorter.
    static TimeSpan Rest(BotType type, EventType event);
    static int MostInASession(BotType type);
};

} // namespace orbrush::StarDuel
