#pragma once

#include "game/board/level_player.h"
#include "tools/levels/curve.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush::levels {

/// A level that is drawn, measured and has its row of the table.
struct MadeLevel {
    LevelPlan plan;
    std::string name;
    std::vector<std::vector<int>> rows;
    LevelConfigData config;
    int variant = 0;
    float winRate = 0; // of the average player with these shots
    /// Over too soon, or no number of shots gives the win rate that it should have.
    bool IsPoor() const;
};

/// What one game showed.
struct Outcome {
    bool won = false;
    int shots = 0; // that it took
    int score = 0; // before the shots that are left turn into points
};
std::vector<Outcome> PlayMany(const MapData& mapData, int level, int balls, const PointRules& rules,
                              const PlayerSkill& skill, int games, uint64_t seed);

float WinShare(const std::vector<Outcome>& outcomes);
/// With the points for the shots that are left.
int FinalScore(const Outcome& outcome, int balls, const PointRules& rules);

class LevelMaker {
public:
    LevelMaker(std::string sources, const PointRules& rules, uint64_t seed);
    /// The same level for the same seed, whatever was made before. Each variant is another drawing.
    MadeLevel Make(int level, int variant) const;
    /// The first variant from this one on that plays well.
    MadeLevel MakeGood(int level, int firstVariant) const;

private:
    Canvas Draw(const LevelPlan& plan, Random& random) const;
    void SetShotsAndStars(MadeLevel& made, const MapData& mapData) const;

    std::vector<Picture> pictures;
    std::map<int, Canvas> handMade;
    const PointRules& rules;
    uint64_t seed;
};

} // namespace orbrush::levels
