#include "game/level/level_start.h"

#include "engine/app/application.h"
#include "game/economy/app_config.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"
#include "game/progress/stored_grids.h"
#include "game/services/config/fire_config.h"

namespace orbrush {
namespace {
constexpr int FIRST_SHUFFLED_LEVEL = 11; // the ones before are lessons with colours of their own

bool ReadGrid(int level, MapData& mapData) {
    return (StoredGrids::UseDownloadedLevel() &&
            mapData.LoadData(StoredGrids::LevelData(level), "stored grid " + std::to_string(level))) ||
           LevelFiles(App().options.resources).ReadGrid(level, mapData);
}

} // namespace

std::unique_ptr<LevelPlay> StartLevel(const LevelStart& start) {
    GlobalData::LoadLevelData();
    const LevelConfigData* row = GlobalData::GetLevelConfig(start.level);
    MapData mapData;
    if (!row || !ReadGrid(row->Level, mapData))
        return nullptr;
    Random random(start.seed);
    if (start.level >= FIRST_SHUFFLED_LEVEL)
        mapData.ShuffleColors(random);
    LevelPlay::Setup setup;
    setup.level = start.level;
    setup.balls = row->Balls;
    setup.extraBalls = start.extraBalls;
    setup.extraBounds = {AppConfig::MAX_SUB_PERCENT, AppConfig::MAX_ADD_PERCENT};
    setup.squirrelBirds = row->SquirrelBirds;
    setup.starTargets = row->StarTargets();
    setup.mapData = &mapData;
    setup.pointRules = &GlobalData::PointReward();
    setup.space = start.space;
    setup.seed = start.seed;
    auto play = std::make_unique<LevelPlay>(setup);
    play->board.CAN_HELP_PLAYER = ZibFireConfig::ENABLE_PLAYER_HELPER;
    return play;
}

} // namespace orbrush
