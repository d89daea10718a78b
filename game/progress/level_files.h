#pragma once

#include "game/progress/level_table.h"
#include "game/progress/map_data.h"

#include <string>
#include <vector>

namespace orbrush {

/// The level data below the folder of resources. Whatever can't be read is logged with file and line,
/// and added to `faults` when that is given.
class LevelFiles {
public:
    explicit LevelFiles(std::string resources) : folder(std::move(resources) + "/MapData/") {}

    std::string TablePath() const { return folder + "GameLevelsConfig.csv"; }
    std::string LowestTargetsPath() const { return folder + "LowestStarTargets.csv"; }
    std::string PointRulesPath() const { return folder + "config_high_score_rules.csv"; }
    std::string GridPath(int level) const;

    LevelConfigFileData ReadTable() const { return ReadTable(TablePath()); }
    /// The lowest scores that ever gave a level's stars: a score alone doesn't tell by which table it was
    /// won.
    LevelConfigFileData ReadLowestTargets() const { return ReadTable(LowestTargetsPath()); }
    bool ReadPointRules(PointRules& rules, std::vector<std::string>* faults = nullptr) const;
    /// False when the level has no grid, or an empty one: then it can't be played.
    bool ReadGrid(int level, MapData& mapData, std::vector<std::string>* faults = nullptr) const;

private:
    static LevelConfigFileData ReadTable(const std::string& path);
    std::string folder;
};

} // namespace orbrush
