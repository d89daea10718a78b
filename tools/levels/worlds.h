#pragma once

#include "tools/levels/dressing.h"

#include <array>

namespace orbrush::levels {

/// A world's character: what leads there, how its colours lie, how many there are beside the usual.
struct Mood {
    std::string name;
    std::array<std::string, 3> leads;
    std::array<Pattern, 2> patterns;
    int moreColors;
    std::vector<int> pieces = {}; // that any level may hold in passing, and those of other worlds don't
    bool showsPictures = false;   // its levels hang from them
    bool isMirrored = false;      // what they carry hangs there twice, left and right
};

struct World {
    const Mood* mood;
    const Idea* lead;
};

const std::vector<Mood>& AllMoods();
bool Shows(const Mood& mood, const std::string& idea);
/// Only there may a level ask for a bounce.
bool PractisesBounces(const Mood& mood);
bool MayNeedBounces(const Mood& mood, const Idea& idea);
/// How many of a world's 24 levels, from the first one on, show its mood at least. Few of its ideas are known
/// at first, and one needs a rest between two levels.
int LeastOfMood(const World& world, int firstLevel);

/// The worlds in order, from worlds.csv in the folder of sources. They are settled: boards that are drawn
/// anew must fit those that stay.
std::vector<World> ReadWorlds(const std::string& sources);

} // namespace orbrush::levels
