#pragma once

#include "game/services/config/fire_config.h"
#include "game/services/config/pay_wall_config.h"
#include "game/services/config/remote_record.h"

#include <string>
#include <vector>

namespace orbrush {

/// Levels whose board would help the player along. None does, whatever the makers list from afar; the help
/// that every level gives is on.
struct CheatingLevelsManager {
    static constexpr const char *CHEATING_LEVEL_1_PATH = "MapData/Levels/_RiggedLevel1",
                                *PP_KEY_CHEATING_LEVEL1_TRAILS_KEY = "CheatingLevelsManager.Level1Trails",
                                *PP_KEY_CHEATING_LEVEL2_TRAILS_KEY = "CheatingLevelsManager.Level2Trails";

    static bool IsCheatingOnInServer() { return ZibFireConfig::ENABLE_PAYWALL; }
    static std::vector<PayWallConfig> CheatingLevelsConfig() { return ZibFireConfig::PAYWALL_CONFIG; }

    static bool IsCheatingLevel(int) { return false; }
    static bool CanCheatOnLevel(int level) { return IsCheatingLevel(level); }
    static bool ShouldHelpLevelClear(int) { return true; }
    static void GetCheatingDetails(int level, bool& canCheat, std::string& path) {
        canCheat = IsCheatingLevel(level);
        path = CHEATING_LEVEL_1_PATH;
    }
};

} // namespace orbrush
