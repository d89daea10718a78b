#include "game/progress/global_data.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "game/progress/level_files.h"
#include "game/progress/levels_config_downloader.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/fire_config.h"

namespace orbrush {

GlobalData::LevelData& GlobalData::Data() {
    return App().Service<LevelData>();
}

/// The makers can have a broken level played as another one.
int GlobalData::CheckCurrentLevelAndGetValidLevel(int level) {
    if (!ConfigDownloader::HasInstance())
        return level;
    const std::map<int, int>& fixes = ConfigDownloader::Instance()->config().LevelMapFix;
    const auto fix = fixes.find(level);
    return fix == fixes.end() || fix->second < 1 || fix->second > MAX_LEVEL ? level : fix->second;
}

/// Levels above the last one of their own repeat the levels from 2000 on.
int GlobalData::GetMaxSupportedLevel(int level) {
    level = CheckCurrentLevelAndGetValidLevel(level);
    if (level <= MAX_SUPPORTED_LEVELS)
        return level;
    return (level - MAX_SUPPORTED_LEVELS) % (MAX_SUPPORTED_LEVELS - MAX_SUPPORTED_LEVELS_OFFSET) +
           MAX_SUPPORTED_LEVELS_OFFSET;
}

bool GlobalData::IsBonusWorldActive() {
    return ZibFireConfig::ENABLE_BONUS_WORLD;
}

void GlobalData::LoadLevelData(bool forceRefresh) {
    if (DataLoaded() && !forceRefresh)
        return;
    PointRules rules;
    LevelFiles(App().options.resources).ReadPointRules(rules);
    PointsDataLoaded(std::move(rules));
    LevelDataLoaded(LevelsConfigDownloader::Instance()->GetRawData().Data);
}

void GlobalData::LevelDataLoaded(std::map<int, LevelConfigData> data) {
    if (int(data.size()) < MAX_SUPPORTED_LEVELS)
        LogError("Invalid data. Max level = " + std::to_string(MAX_LEVEL) + " but configured data for " +
                 std::to_string(data.size()));
    LevelConfigDataMap() = std::move(data);
    Data().levelDataLoaded = true;
}

void GlobalData::PointsDataLoaded(PointRules rules) {
    PointReward() = std::move(rules);
    Data().pointsDataLoaded = true;
}

const LevelConfigData* GlobalData::GetLevelConfig(int level) {
    if (level > SECOND_ATTACK && level <= SECOND_ATTACK + MAX_LEVEL)
        level -= SECOND_ATTACK;
    int supported = GetMaxSupportedLevel(level);
    auto row = LevelConfigDataMap().find(supported);
    if (row != LevelConfigDataMap().end() && supported > MAX_GRID_LEVEL)
        row = LevelConfigDataMap().find(row->second.StarOneScore);
    if (row == LevelConfigDataMap().end()) {
        LogError("Config not found for level: " + std::to_string(supported));
        return nullptr;
    }
    return &row->second;
}

int GlobalData::GetCurrentLevelMapped(bool) {
    const LevelConfigData* row = GetLevelConfig(Level());
    return row ? row->Level : GetMaxSupportedCurrentLevel();
}

} // namespace orbrush
