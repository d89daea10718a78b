#pragma once

#include "game/core/unlock_levels.h"
#include "game/map/level_select_controller.h"
#include "game/map/select_level.h"

#include <vector>

namespace orbrush {

class MapWorld;

/// Makes level buttons in the look of their region, for places on branches of the map that have none of their
/// own.
class BranchPairSetup : public Component {
public:
    static constexpr int MAXLEVEL = UnlockLevels::LAST_LEVEL, MAXLEVEL_LOCAL = MAXLEVEL;

    std::vector<Ref<MapWorld>> worlds;
    std::vector<Ref<SelectLevel>> spawnedButtons;

    /// The one that was created last.
    static Ref<BranchPairSetup> Instance();
    static void ResetAllValue() { LevelSelectController::ResetAllValue(); }

    Ref<SelectLevel> SpawnLevelButton(int id);
    /// One that is no longer used, if there is one of that look.
    Ref<SelectLevel> GetLevelButton(int id);
    Ref<SelectLevel> FindSpawnedLevelButton(int levelId) const;
    /// Null, logged, when none of the worlds holds that level.
    Ref<MapWorld> GetWorld(int number) const;
    Ref<SelectLevel> GetLevel(int number) const;

    void OnCreated() override;
    void OnDisabled() override { StopRoutines(); }
    static void Describe(Members& members);
};

} // namespace orbrush
