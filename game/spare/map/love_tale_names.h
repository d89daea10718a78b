#pragma once

#include "game/map/level_select_controller.h"
#include "game/map/map_world_manager.h"
#include "game/services/constants.h"

namespace orbrush {

/// The names that the love tale had on the map, which offers a side map to every event today (see SideMap).
struct LoveTaleNames {
    static constexpr int loveTaleLevelID = MapWorldManager::SIDE_MAP;
    static constexpr bool loveTaleTest = false; // a tester's switch that changed nothing

    static void LoadLoveTales(MapWorldManager::WorldAction onLoaded) {
        MapWorldManager::Instance()->GetSideMapAsync(Constants::Levels::LOVE_TALE, std::move(onLoaded));
    }
    static void SetMinCamForLoveTale(const Object& startPoint) {
        LevelSelectController::Instance()->BeginAt(startPoint);
    }
    static void SetMaxCamForLoveTale(const Object& endPoint) {
        LevelSelectController::Instance()->EndAt(endPoint);
    }
};

} // namespace orbrush
