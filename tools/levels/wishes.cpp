#include "tools/levels/wishes.h"

#include "tools/levels/limits.h"
#include "tools/levels/pieces.h"

namespace orbrush::levels {

bool HidesLead(int level, const LogEntry& entry, const World& world) {
    return IsEndOfWorld(level) && entry.idea != world.lead->name && level >= world.lead->firstLevel &&
           !IsNewPiece(*world.lead, level);
}

std::vector<std::string> WishesFor(int level, const MapData& mapData, const LogEntry& entry,
                                   const World& world, const PointRules& rules) {
    std::vector<std::string> wishes;
    if (level <= FIRST_LESSONS)
        return wishes;
    if (entry.effort == Effort::HARD && float(entry.row.AverageBalls) < LEAST_TAKEN_HARD)
        wishes.push_back("it is hard, but soon over");
    if (HidesLead(level, entry, world))
        wishes.push_back("it doesn't show the leading idea of its world");
    constexpr int GAMES = 40;
    if (WinsCarelessly(mapData, level, entry.row.Balls, rules, GAMES,
                       MayNeedBounces(*world.mood, *FindIdea(entry.idea))) < LEAST_CARELESS)
        wishes.push_back("careless players need many tries");
    return wishes;
}

} // namespace orbrush::levels
