#pragma once

#include "game/economy/unlock_manager.h"
#include "game/progress/global_data.h"
#include "game/services/constants.h"

namespace orbrush {

/// Levels as reports can name them. More of ZibGoogleAnalytics and GlobalData.
struct ReportedLevels {
    static int GetMaxLevel() { return UnlockManager::MaxLevelUnlocked(); }
    /// The one that is played; elsewhere, and on the first, the newest.
    static int GetCurrentOrMaxLevel() {
        const bool isLevel = App().world.ActiveScene().buildIndex == Constants::Levels::GAME;
        return isLevel && GlobalData::Level() > 1 ? GlobalData::Level() : GetMaxLevel();
    }
    /// The next one is behind a pay wall.
    static bool IsReferenceLevel(int level = -1) {
        return GlobalData::IsPayWallLevel((level == -1 ? GlobalData::Level() : level) + 1);
    }
    static int GetReportingLevel(bool isSecondWitchAttack = false) {
        return GlobalData::GetMaxSupportedCurrentLevel() +
               (isSecondWitchAttack ? GlobalData::SECOND_ATTACK : 0);
    }
};

} // namespace orbrush
