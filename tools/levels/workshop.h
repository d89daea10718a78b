#pragma once

#include "tools/levels/figures.h"
#include "tools/levels/journey.h"
#include "tools/levels/likeness.h"
#include "tools/levels/proof.h"

#include <map>
#include <string>

namespace orbrush::levels {

/// A level that is drawn, proved and measured.
struct MadeLevel {
    std::string grid; // as in its file
    const Idea* idea = nullptr;
    LevelConfigData row;
    Figures figures;
    float factor = 0; // of its idea's proof; 0 for a level that somebody drew
    float miss = 0;   // how far it stayed behind what it was meant to be; below 1 is good
};

/// What the levels that are finished look like, by level: a new one should show something else.
using Appearances = std::map<int, Appearance>;

/// How much trouble is taken over a level.
struct Care {
    int rounds = 3;    // of fresh sketches, until a level is good
    int sketches = 16; // that a round begins with
    int enough = 16;   // of them that look good at first sight
    int finalists = 2; // that are looked at closely
    int repaints = 6;  // of the best
    int look = 24;     // games of the average player for each board that is looked at closely
    int proof = 30;    // for the proof of the finished level
    int games = 300;   // for shots and stars
};

/// Makes the levels of a plan. The same plan and the same seed give the same level.
class Workshop {
public:
    Workshop(const PointRules& rules, uint64_t seed, const Care& care = {})
        : rules(rules), seed(seed), care(care) {}

    /// Each variant is another drawing.
    MadeLevel Make(const LevelPlan& plan, int variant, const Appearances& shown = {}) const;
    /// Gives a drawn board its shots and stars.
    MadeLevel Measure(const LevelPlan& plan, const std::string& grid) const;
    MadeLevel Measure(const LevelPlan& plan, const MapData& mapData) const; // without its grid
    /// How much its idea matters, by the same board without it.
    float ProveDrawn(const LevelPlan& plan, const std::string& grid, const std::string& without) const;

private:
    const PointRules& rules;
    uint64_t seed;
    Care care;
};

/// A level that one shot can win is an accident, not a level.
bool FallsToFirstShot(const MapData& mapData, int level, const PointRules& rules);

} // namespace orbrush::levels
