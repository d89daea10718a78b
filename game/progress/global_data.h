#pragma once

#include "game/core/country_codes.h"
#include "game/core/unlock_levels.h"
#include "game/progress/level_table.h"
#include "game/progress/played_level.h"

#include <functional>
#include <map>

namespace orbrush {

/// The number of the level that is played, the kinds of level numbers, and the level table.
class GlobalData {
public:
    static constexpr int MAX_LEVEL = UnlockLevels::LAST_LEVEL;
    static constexpr int MAX_SUPPORTED_LEVELS = 10000;
    static constexpr int MAX_SUPPORTED_LEVELS_OFFSET = 2000;
    static constexpr int MAX_GRID_LEVEL = 4000; // rows above it name another level's row and grid
    static constexpr int SECOND_ATTACK = 9000000;
    static constexpr int CHERRY_MONSTER_LEVEL = 2147483647;

    static int& Level() { return PlayedLevel::Now().level; }
    // What the last win has brought, until the map has shown it.
    static int& PreviousLevelNewStar() { return Data().previousLevelNewStar; }
    static bool& PreviousLevelStarPosted() { return Data().previousLevelStarPosted; }

    static const std::map<std::string, std::string>& ISO_MAP() { return IsoCountryCodes(); }

    static std::function<bool(int)>& PayWallSwitch() { return Data().payWallSwitch; }

    static int GetCurrentLevel() { return Level(); }
    static void SetCurrentLevel(int level) { Level() = level; }
    static bool IsValidLevel() { return Level() >= 1 && Level() <= MAX_LEVEL; }
    static int CheckCurrentLevelAndGetValidLevel(int level);
    static int GetMaxSupportedLevel(int level);
    static int GetMaxSupportedCurrentLevel() { return GetMaxSupportedLevel(Level()); }

    static bool IsDragonDoubleBossLevel(int level = 0) { return Or(level) % 100 == 0; }
    static bool IsDragonMiniBossLevel(int level = 0) { return Or(level) % 50 == 0 && Or(level) % 100 != 0; }
    static bool IsDragonLevel(int level = 0) { return Or(level) % 50 == 0 || Or(level) % 24 == 0; }
    static bool IsBonusWorldActive();
    static bool IsBonusWorldLevel(int level = -1) {
        return IsBonusWorldActive() && (level == -1 ? Level() : level) > 99999;
    }
    static bool IsPayWallLevel(int level = -1) {
        return PayWallSwitch() && PayWallSwitch()(level == -1 ? Level() : level);
    }
    static bool IsCherryMonsterLevel(int level = 0) { return Or(level) == CHERRY_MONSTER_LEVEL; }

    static std::map<int, LevelConfigData>& LevelConfigDataMap() { return Data().levelConfigDataMap; }
    static PointRules& PointReward() { return Data().pointReward; }
    static bool& levelDataLoaded() { return Data().levelDataLoaded; }
    static bool& pointsDataLoaded() { return Data().pointsDataLoaded; }
    static bool DataLoaded() { return Data().levelDataLoaded && Data().pointsDataLoaded; }
    /// Reads both unless they are there; a new level table has them read again.
    static void LoadLevelData(bool forceRefresh = false);
    static void LevelDataLoaded(std::map<int, LevelConfigData> data);
    static void PointsDataLoaded(PointRules rules);

    /// The row by which a level is played; nothing when the table has none.
    static const LevelConfigData* GetLevelConfig(int level);
    /// The number of the grid file of the current level. A second attack plays the level's own grid.
    static int GetCurrentLevelMapped(bool isSecondWitchAttack = false);

private:
    struct LevelData {
        int previousLevelNewStar = -1;
        bool previousLevelStarPosted = false;
        std::function<bool(int)> payWallSwitch;
        std::map<int, LevelConfigData> levelConfigDataMap;
        PointRules pointReward;
        bool levelDataLoaded = false, pointsDataLoaded = false;
    };
    static LevelData& Data();
    static int Or(int level) { return level ? level : Level(); }
};

} // namespace orbrush
