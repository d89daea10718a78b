/*
 * Counts how many logged levels of each world show its mood, and names levels to change where they
 * are too few. FindOutOfMood takes what InMood falls short of LeastOfMood from the candidates of
 * CouldBeInMood, which has HasRoom test them; TellMoods prints the same count. The logbook is only
 * read. The worlds must come in order, one for each stretch of WORLD levels, as their index is
 * computed from the first level.
 */
#include "tools/levels/moods.h"

#include "tools/levels/pieces.h"

#include <algorithm>
#include <cstdio>

namespace orbrush::levels {
namespace {

/// The levels of a world that show its mood, in order.
std::vector<int> InMood(const Logbook& logbook, const World& world, int first) {
    std::vector<int> levels;
    // The first lessons never count, which shortens only worlds that begin among them.
    for (int level = std::max(first, FIRST_LESSONS + 1); level < first + WORLD; ++level)
        if (const auto entry = logbook.Entries().find(level);
            entry != logbook.Entries().end() && Shows(*world.mood, entry->second.idea))
            levels.push_back(level);
    return levels;
}

/// Whether one of the mood's ideas could stand there, if the level showed another one now. An easy one never
/// asks for a bounce.
bool HasRoom(const Logbook& logbook, const World& world, int level) {
    // Throws if the level has no entry, so callers must have found one first.
    const bool isEasy = logbook.Entries().at(level).effort == Effort::EASY;
    return std::ranges::any_of(world.mood->leads, [&](const std::string& name) {
        const Idea& idea = *FindIdea(name);
        if (level < idea.firstLevel || IsNewPiece(idea, level) || (isEasy && IsAboutBounces(idea)))
            return false;
        // The window may reach into the neighbouring worlds. The level itself is passed over,
        // since its present idea would go, and levels without an entry hinder nothing.
        for (int other = std::max(level - PAUSE, FIRST_LESSONS + 1); other <= std::min(level + PAUSE, LEVELS);
             ++other)
            if (const auto entry = logbook.Entries().find(other);
                other != level && entry != logbook.Entries().end() &&
                LookAlike(idea, *FindIdea(entry->second.idea)))
                return false;
        return true;
    });
}

/// The levels of a world that could show its mood and don't, first those that were drawn least often: so
/// others have their turn when one gives no good board.
std::vector<int> CouldBeInMood(const Logbook& logbook, const World& world, int first,
                               const IdeasByLevel& byHand) {
    std::vector<int> levels;
    // The last level of the world is left out: it is the one that TellMoods compares with the
    // leading idea.
    for (int level = std::max(first, FIRST_LESSONS + 1); level < std::min(EndOfWorld(first), LEVELS); ++level)
        if (const auto entry = logbook.Entries().find(level);
            entry != logbook.Entries().end() && !byHand.contains(level) && !IdeaOfPiece(level) &&
            !IsFeast(level) && entry->second.effort != Effort::HARD &&
            !Shows(*world.mood, entry->second.idea) && HasRoom(logbook, world, level))
            levels.push_back(level);
    // Stable, so equal variants stay in order of level: variants 2, 0, 0 at levels 41, 45, 48 give
    // 45, 48, 41.
    std::ranges::stable_sort(levels, {}, [&](int level) { return logbook.Entries().at(level).variant; });
    return levels;
}

} // namespace

std::map<int, std::string> FindOutOfMood(const Logbook& logbook, const std::vector<World>& worlds,
                                         const IdeasByLevel& byHand) {
    std::map<int, std::string> found;
    for (int first = 1; first <= LEVELS; first += WORLD) {
        const World& world = worlds[size_t(first / WORLD)];
        int missing = LeastOfMood(world, first) - int(InMood(logbook, world, first).size());
        for (int level : CouldBeInMood(logbook, world, first, byHand)) {
            // Keeps the chosen levels more than PAUSE / 2 apart, also across worlds, because
            // HasRoom knew nothing of the other choices. Were PAUSE 6 and 40 chosen, 43 would
            // search from 40 and be refused, while 44 would search from 41 and pass.
            const auto near = found.lower_bound(level - PAUSE / 2);
            if (missing <= 0 || (near != found.end() && near->first <= level + PAUSE / 2))
                continue;
            found[level] = "its world shows too little of its mood, " + world.mood->name;
            --missing;
        }
    }
    return found;
}

void TellMoods(const Logbook& logbook, const std::vector<World>& worlds, int from, int to) {
    std::printf("\nLevels of each world that show its mood:\n");
    float all = 0, count = 0, led = 0;
    for (int first = 1; first <= LEVELS; first += WORLD) {
        // A world that from and to touch only in part is still told in full.
        if (first + WORLD <= from || first > to)
            continue;
        const World& world = worlds[size_t(first / WORLD)];
        const std::vector<int> levels = InMood(logbook, world, first);
        std::printf("%5d  %-16s %3zu:", first, world.mood->name.c_str(), levels.size());
        for (int level : levels)
            std::printf(" %d", level);
        std::printf("\n");
        all += float(levels.size());
        ++count;
        const auto end = logbook.Entries().find(std::min(EndOfWorld(first), LEVELS)); // the last one is short
        led += end != logbook.Entries().end() && end->second.idea == world.lead->name;
    }
    // The max avoids a division by zero when no world was in the range.
    std::printf("%.1f in the usual world; %.0f of %.0f end with their leading idea\n",
                double(all / std::max(count, 1.0f)), double(led), double(count));
}

} // namespace orbrush::levels
