#include "tools/levels/played_faults.h"

#include "tools/levels/limits.h"
#include "tools/levels/pieces.h"
#include "tools/levels/workshop.h"

namespace orbrush::levels {

std::vector<std::string> PlayedFaults(int level, const MapData& mapData, Effort effort, bool mayNeedBounces,
                                      int balls, const PointRules& rules) {
    std::vector<std::string> faults;
    constexpr int GAMES = 40;
    if (FallsToFirstShot(mapData, level, rules))
        faults.push_back("it falls to its first shot");
    if (level <= FIRST_LESSONS)
        return faults;
    if (MissesFirst(mapData, level, rules, GAMES) > MOST_FIRST_MISSED)
        faults.push_back("the first shot finds nothing to match");
    const Dryness dryness =
        DrynessOf(PlayMany(mapData, level, PLENTY, rules, PlayerSkill::AVERAGE, GAMES, 1));
    if (dryness.spells > MOST_DRY_SPELLS)
        faults.push_back("four shots in a row often take nothing");
    if (dryness.end > MOST_DRY_ENDS && !PractisesNewPiece(level)) // a quarter of such a board is little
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
