#pragma once

#include "tools/levels/curve.h"
#include "tools/levels/dressing.h"

#include <map>

namespace orbrush::levels {

constexpr int MOST_OF_ONE_IDEA = 5; // levels in a world
/// Levels in which an idea rests, and with it those that look like it from afar.
constexpr int PAUSE = 4;

struct Mood;

/// What a level is meant to be, before anything is drawn.
struct LevelPlan {
    int level = 1;
    Effort effort = Effort::EASY;
    bool isEnd = false;              // of a world
    bool isGrand = false;            // the idea at its largest: at the end of a world, and where a boss waits
    const Mood* mood = nullptr;      // of its world; none for the first lessons
    bool practisesBounces = false;   // in its world
    const Idea* lead = nullptr;      // of its world
    const Idea* idea = nullptr;      // none for the first lessons
    std::vector<const Idea*> others; // that may stand in when the idea gives no good board
    std::vector<const Idea*> nearby; // of the levels around, which this one shows not even in passing
    Stage stage = Stage::ALONE;
    Pattern pattern = Pattern::BLOBS;
    int colors = 4, rows = 10;
    float winRate = 0.8f;                   // of the average player's first tries
    float leastRate = 0;                    // the same for the end of its world, which is the hardest
    float leastNeed = 8, greatestNeed = 12; // shots that the average player takes
    int fall = 15;                          // bubbles of the biggest turn before the winning one
};

/// Whether nobody gets through without a bounce, and nobody has to.
inline bool MayNeedBounces(const LevelPlan& plan, const Idea& idea) {
    return plan.practisesBounces && IsAboutBounces(idea);
}

using IdeasByLevel = std::map<int, std::string>;
/// All levels in order. worlds.csv in the folder of sources settles the worlds. `byHand` names the ideas of
/// the levels that somebody drew, `drawn` those of all that are finished: they keep them when they are drawn
/// anew. What has `failed` there isn't tried again.
std::vector<LevelPlan> PlanJourney(const std::string& sources, uint64_t seed, const IdeasByLevel& byHand,
                                   const IdeasByLevel& drawn, const IdeasByLevel& failed = {});

} // namespace orbrush::levels
