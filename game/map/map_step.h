#pragma once

#include <string_view>
#include <vector>

namespace orbrush {

// Where the player goes on after it: to the next LEVEL, whose pop-up then opens as it does after any win, or
// on the MAP, because there is something new to look at.
#define ORBRUSH_MAP_STEPS(STEP)                                                                              \
    STEP(SideMap, MAP)                                                                                       \
    STEP(Advertisement, LEVEL)                                                                               \
    STEP(SpinWheel, MAP)                                                                                     \
    STEP(CoinBonanza, LEVEL)                                                                                 \
    STEP(PendingGifts, LEVEL)                                                                                \
    STEP(SubscriptionReward, MAP)                                                                            \
    STEP(WagerResult, MAP)                                                                                   \
    STEP(CollectibleReward, LEVEL)                                                                           \
    STEP(RaceResult, LEVEL)                                                                                  \
    STEP(NewRace, LEVEL)                                                                                     \
    STEP(DiceRoll, MAP)                                                                                      \
    STEP(ReminderGift, LEVEL)                                                                                \
    STEP(PiggyBankTutorial, MAP)                                                                             \
    STEP(ClanTutorial, LEVEL)                                                                                \
    STEP(DiceRollStart, MAP)                                                                                 \
    STEP(PiggyBankLastOffer, MAP)                                                                            \
    STEP(NewQuest, MAP)                                                                                      \
    STEP(Thief, LEVEL)                                                                                       \
    STEP(ThiefReward, LEVEL)                                                                                 \
    STEP(DailyReward, MAP)                                                                                   \
    STEP(FriendGift, MAP)                                                                                    \
    STEP(TourneyPrize, MAP)                                                                                  \
    STEP(LapsedPlayerGift, MAP)                                                                              \
    STEP(Anniversary, MAP)                                                                                   \
    STEP(ThemePack, LEVEL)                                                                                   \
    STEP(WelcomePack, LEVEL)                                                                                 \
    STEP(PassEnd, LEVEL)                                                                                     \
    STEP(PassStart, LEVEL)                                                                                   \
    STEP(CollectibleStart, LEVEL)                                                                            \
    STEP(LoveTaleLevel, LEVEL)                                                                               \
    STEP(CandyStart, LEVEL)                                                                                  \
    STEP(CandyEnd, LEVEL)                                                                                    \
    STEP(FlipItStart, LEVEL)                                                                                 \
    STEP(WagerStart, LEVEL)                                                                                  \
    STEP(EndlessTreasureStart, LEVEL)                                                                        \
    STEP(StarDuelEnd, LEVEL)                                                                                 \
    STEP(StarDuelStart, LEVEL)                                                                               \
    STEP(StarDuelPaidStart, LEVEL)                                                                           \
    STEP(BuildOClock, LEVEL)                                                                                 \
    STEP(Rating, LEVEL)                                                                                      \
    STEP(LevelsComplete, LEVEL)                                                                              \
    STEP(TourneyWelcome, MAP)                                                                                \
    STEP(CoinBonanzaStart, MAP)                                                                              \
    STEP(PiggyBankEvent, MAP)                                                                                \
    STEP(SubscriptionOffer, MAP)                                                                             \
    STEP(ProfileTutorial, MAP)                                                                               \
    STEP(AdminGift, MAP)

/// What the map asks each time it opens, in this order, whoever joined first. Up to ReminderGift each has its
/// say; of all others one is enough for a visit: the first that has something to show (see greeting_turns.h).
/// Who greets the player has a line above, also before there is such a feature.
enum class MapStep {
#define ORBRUSH_STEP(name, next) name,
    ORBRUSH_MAP_STEPS(ORBRUSH_STEP)
#undef ORBRUSH_STEP
        Count
};

inline std::vector<MapStep> StepsBetween(MapStep first, MapStep end) {
    std::vector<MapStep> steps;
    for (int step = int(first); step < int(end); ++step)
        steps.push_back(MapStep(step));
    return steps;
}

constexpr std::string_view NameOf(MapStep step) {
#define ORBRUSH_STEP(name, next) #name,
    constexpr std::string_view names[] = {ORBRUSH_MAP_STEPS(ORBRUSH_STEP)};
#undef ORBRUSH_STEP
    return names[int(step)];
}

constexpr bool IsOneEnough(MapStep step) {
    return step >= MapStep::ReminderGift;
}

constexpr bool LeadsToLevel(MapStep step) {
    constexpr bool MAP = false, LEVEL = true;
#define ORBRUSH_STEP(name, next) next,
    constexpr bool leads[] = {ORBRUSH_MAP_STEPS(ORBRUSH_STEP)};
#undef ORBRUSH_STEP
    return leads[int(step)];
}

} // namespace orbrush
