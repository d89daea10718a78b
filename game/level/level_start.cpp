#include "game/level/level_start.h"

#include "engine/app/application.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"

namespace orbrush {
namespace {
constexpr int FIRST_SHUFFLED_LEVEL = 11; // the ones before are lessons with colours of their own
} // namespace

std::unique_ptr<LevelPlay> StartLevel(const LevelStart& start) {
    GlobalData::LoadLevelData();
    const LevelConfigData* row = GlobalData::GetLevelConfig(start.level);
    MapData mapData;
    if (!row || !LevelFiles(App().options.resources).ReadGrid(row->Level, mapData))
        return nullptr;
    Random random(start.seed);
    if (start.level >= FIRST_SHUFFLED_LEVEL)
        mapData.ShuffleColors(random);
    LevelPlay::Setup setup;
    setup.level = start.level;
    setup.balls = row->Balls;
    setup.extraBalls = start.extraBalls;
    setup.squirrelBirds = row->SquirrelBirds;
    setup.starTargets = {row->StarOneScore, row->StarTwoScore, row->StarThreeScore};
    setup.mapData = &mapData;
    setup.pointRules = &GlobalData::PointReward();
    setup.space = start.space;
    setup.seed = start.seed;
    return std::make_unique<LevelPlay>(setup);
}

} // namespace orbrush
