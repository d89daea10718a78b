#include "tools/levels/played_faults.h"

#include "tools/levels/limits.h"
#include "tools/levels/pieces.h"
#include "tools/levels/workshop.h"

namespace orbrush::levels {

namespace {

constexpr int FEW = 40, MANY = 240; // games: a few tell a good board, a doubtful one takes many
constexpr float DOUBTFUL = 0.6f;    // of what is allowed

Dryness HowDry(int level, const MapData& mapData, const PointRules& rules) {
    const auto play = [&](int games, uint64_t seed) {
        return DrynessOf(PlayMany(mapData, level, PLENTY, rules, PlayerSkill::AVERAGE, games, seed));
    };
    const Dryness dryness = play(FEW, 1);
    const bool isDoubtful =
        dryness.spells > MOST_DRY_SPELLS * DOUBTFUL || dryness.end > MOST_DRY_ENDS * DOUBTFUL;
    return isDoubtful ? play(MANY, 2) : dryness;
}

float HowOftenFirstMissed(int level, const MapData& mapData, const PointRules& rules) {
    const float missed = MissesFirst(mapData, level, rules, FEW);
    return missed > MOST_FIRST_MISSED * DOUBTFUL ? MissesFirst(mapData, level, rules, MANY) : missed;
}

/// Somebody who may be worse off with the gifts of a winning streak.
struct Winner {
    const PlayerSkill& skill;
    int shots;
    float usually; // wins this share of the games, without gifts
    float mayLose; // this share by them
};

/// Some games beside what the level's figures know show where gifts help. To tell a twentieth from nothing
/// takes thousands.
bool LosesToGifts(const Winner& winner, int level, const MapData& mapData, const PointRules& rules) {
    constexpr int ENOUGH = 800;
    const auto seemsToLose = [&](int games) {
        return winner.usually -
               WinShare(PlayMany(mapData, level, winner.shots, rules, winner.skill, games, 1, true));
    };
    const auto loses = [&](int games) {
        return LostToGifts(mapData, level, winner.shots, rules, winner.skill, games) > winner.mayLose;
    };
    return seemsToLose(FEW) > winner.mayLose - 0.08f && seemsToLose(MANY) > winner.mayLose - 0.04f &&
           loses(ENOUGH) && loses(ENOUGH * 4);
}

/// Streaks are of those who play well, and the game gives them fewer shots.
bool IsHarderWithGifts(int level, const MapData& mapData, int balls, const Figures& figures,
                       const PointRules& rules) {
    if (figures.gifted.ever == 1) // where the good player wins all games with gifts, they harm nobody much
        return false;
    const Winner average{PlayerSkill::AVERAGE, balls, figures.average, MOST_LOST_TO_GIFTS};
    const Winner good{PlayerSkill::GOOD, FewestShots(balls), figures.fewest, MOST_LOST_BY_GOOD};
    return LosesToGifts(average, level, mapData, rules) || LosesToGifts(good, level, mapData, rules);
}

} // namespace

std::vector<std::string> PlayedFaults(int level, const MapData& mapData, Effort effort, bool mayNeedBounces,
                                      int balls, const Figures& figures, const PointRules& rules) {
    std::vector<std::string> faults;
    if (FallsToFirstShot(mapData, level, rules))
        faults.push_back("it falls to its first shot");
    if (level <= FIRST_LESSONS)
        return faults;
    if (HowOftenFirstMissed(level, mapData, rules) > MOST_FIRST_MISSED)
        faults.push_back("the first shot pops nothing");
    if (IsHarderWithGifts(level, mapData, balls, figures, rules))
        faults.push_back("a streak's gifts make it harder");
    const Dryness dryness = HowDry(level, mapData, rules);
    if (dryness.spells > MOST_DRY_SPELLS)
        faults.push_back("four shots in a row often take nothing");
    if (dryness.end > MOST_DRY_ENDS)
        faults.push_back("its end is a matter of luck");
    constexpr int SETTLED = 50; // levels that players like as they are
    if (level > SETTLED && !mayNeedBounces && !IsWonStraight(mapData, level, balls, rules))
        faults.push_back("who never bounces is stuck there");
    else if (effort == Effort::EASY && !BringsNewPiece(level) &&
             !IsEasyStraight(mapData, level, balls, rules))
        faults.push_back("it is easy, but not without a bounce");
    return faults;
}

} // namespace orbrush::levels
