#include "game/events/star_duel/opponent_rules.h"

#include "game/core/random.h"

#include <algorithm>

namespace orbrush::StarDuel {
namespace {

/// What differs between the two duels.
struct Limits {
    int stars, pins; // of one session
    int Of(EventType event) const { return event == EventType::StarDuel ? stars : pins; }
};
constexpr Limits ACTIVE{49, 19}, GOOD{39, 14}, PASSIVE{19, 9};

/// By how many percent the opponent is ahead of the player.
int Lead(const OpponentRules::Scores& scores) {
    return scores.player == 0 ? 0 : (scores.bot - scores.player) * 100 / scores.player;
}

bool MayGain(BotType type, EventType event, const OpponentRules::Scores& s) {
    switch (type) {
    case BotType::Chaser_Active:
        return s.player > 0 && s.session <= ACTIVE.Of(event) && Lead(s) < 20;
    case BotType::Chaser_Good:
        return s.player > 0 && s.session <= GOOD.Of(event) &&
               (Lead(s) < 10 || (Lead(s) <= 15 && ZibRandom::getRandomBool()));
    case BotType::Passive:
        return s.bot < s.player && s.session <= PASSIVE.Of(event);
    case BotType::None:
        break;
    }
    return false;
}

int Stars(BotType type) {
    return type == BotType::Chaser_Active ? ZibRandom::pickRandom(2, 3)
           : type == BotType::Chaser_Good ? ZibRandom::pickRandom(1, 2, 3)
                                          : ZibRandom::pickRandom(1, 2);
}

int Pins(BotType type) {
    const float chance = type == BotType::Chaser_Active ? 90 : type == BotType::Chaser_Good ? 70 : 50;
    return ZibRandom::getRandomWeightageBool(chance) ? 1 : 0;
}

} // namespace

int OpponentRules::Gain(BotType type, EventType event, const Scores& scores) {
    if (!MayGain(type, event, scores))
        return 0;
    return event == EventType::StarDuel ? Stars(type) : Pins(type);
}

int OpponentRules::TotalAfterRest(BotType type, EventType event, int player, int bot) {
    if (type == BotType::None)
        return bot;
    if (type == BotType::Passive)
        return std::max(bot, player);
    const bool isActive = type == BotType::Chaser_Active;
    if (player < 1)
        return bot + (event != EventType::StarDuel ? 1
                      : isActive                   ? ZibRandom::pickRandom(2, 3)
                                                   : ZibRandom::pickRandom(1, 2));
    return std::max(bot, player + int(float(player) * (isActive ? 0.2f : 0.15f)));
}

TimeSpan OpponentRules::LengthOf(EventType event) {
    return event == EventType::StarDuel ? TimeSpan::FromHours(4) : TimeSpan::FromDays(1);
}

TimeSpan OpponentRules::Rest(BotType type, EventType event) {
    const double part = type == BotType::Passive       ? ZibRandom::pickRandom(0.42, 0.46, 0.50, 0.54, 0.58)
                        : type == BotType::Chaser_Good ? ZibRandom::pickRandom(0.25, 0.29, 0.33)
                                                       : ZibRandom::pickRandom(0.13, 0.17);
    return TimeSpan::FromHours(LengthOf(event).TotalHours() * part);
}

int OpponentRules::MostInASession(BotType type) {
    return type == BotType::Passive ? 20 : type == BotType::Chaser_Good ? 40 : 50;
}

} // namespace orbrush::StarDuel
