#include "game/tools/tester_levels.h"

#include "engine/store/preference_store.h"
#include "game/core/log.h"
#include "game/core/net/download_image.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/skill_profiler.h"
#include "game/services/constants.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/zib_loading.h"

#include <algorithm>
#include <chrono>
#include <cmath>

namespace orbrush {
namespace {

const ComponentName<TesterLevels> TESTER_LEVELS("TesterLevels");
constexpr int LAST = GlobalData::MAX_LEVEL;
constexpr int SCORE = 100, WON_SCORE = 20000;
constexpr float BEFORE_START = 0.2f; // seconds until the game is told where to begin

/// Dialogs outlive their scene, but what they tell is about the old map.
void OpenMap() {
    for (const Ref<ZibDialogUI>& dialog : App().world.FindAll<ZibDialogUI>())
        dialog->GetObject().Destroy();
    ZibLoading::GoTo(Constants::Levels::MAP);
}

} // namespace

void TesterLevels::Describe(Members& m) {
    Component::Describe(m);
    m.Add("unlock", &TesterLevels::unlock);
    m.Add("unlockTill", &TesterLevels::unlockTill);
    m.Add("lockAll", &TesterLevels::lockAll);
    m.Add("freshStart", &TesterLevels::freshStart);
    m.Add("gotoLevel", &TesterLevels::gotoLevel);
    m.Add("avgBallsMultiplier", &TesterLevels::avgBallsMultiplier);
}

// --- Progress

void TesterLevels::ReportCompleted(int level) const {
    const auto row = GlobalData::LevelConfigDataMap().find(level);
    if (row != GlobalData::LevelConfigDataMap().end())
        ZibSkillProfiler::Instance()->ReportLevelCompleted(
            level, int(std::ceil(avgBallsMultiplier * float(row->second.AverageBalls))), false);
}

void TesterLevels::UnlockRange(int from, int to) {
    for (int level = to; level >= from; --level) {
        LevelPlayerPrefs::SetUnlock(level);
        LevelPlayerPrefs::SetScore(level, SCORE, false);
        ReportCompleted(level);
    }
    ZibSkillProfiler::Instance()->Save();
    LevelPlayerPrefs::SaveData();
}

void TesterLevels::LockRange(int from, int to) {
    LevelPlayerPrefs::DeleteUnlock(std::max(from, 2)); // those above go with it; the first is always open
    for (int level = from; level <= to; ++level)
        LevelPlayerPrefs::DeleteScore(level, false);
    LevelPlayerPrefs::SaveData();
}

void TesterLevels::UnlockAllLevels(int max) {
    const auto start = std::chrono::steady_clock::now();
    ZibLog::Info("Editor: UnlockAllLevels");
    UnlockRange(1, max);
    const std::chrono::duration<float> taken = std::chrono::steady_clock::now() - start;
    ZibLog::Info("Editor: " + std::to_string(UnlockManager::MaxLevelUnlocked()) +
                 " : Done : " + std::to_string(taken.count()));
}

void TesterLevels::LockAllLevels(int max) {
    LockRange(1, max);
}

void TesterLevels::Unlock(int count) {
    LevelSelectController::IsSecondWitchAttack() = false;
    const int newest = UnlockManager::MaxLevelUnlocked();
    UnlockRange(newest, int(std::min(int64_t(newest) + count, int64_t(LAST))));
}

void TesterLevels::Lock(int count) {
    const int newest = UnlockManager::MaxLevelUnlocked();
    LockRange(int(std::max(int64_t(newest) - count, int64_t(1))), newest);
}

// --- On the map

void TesterLevels::UnlockTill(int level) {
    LockAllLevels(LAST);
    Unlock(std::max(level, 1) - 1);
    LevelSelectController::LastVisit() = UnlockManager::MaxLevelUnlocked();
    OpenMap();
}

void TesterLevels::UnlockPlus(int count) {
    Unlock(count);
    LevelSelectController::LastVisit() = UnlockManager::MaxLevelUnlocked();
    OpenMap();
}

void TesterLevels::CompleteLevel(int level) {
    level = std::clamp(level, 1, LAST);
    GlobalData::SetCurrentLevel(level);
    LevelSelectController::LastVisit() = level;
    LevelPlayerPrefs::SetScore(level, WON_SCORE);
    LevelPlayerPrefs::SetUnlock(level + 1);
    ReportCompleted(level + 1);
    ZibSkillProfiler::Instance()->Save();
    MapMessages::NewestLevelWon(level);
    LevelSelectController::NeedShowLevelsComplete() = level + 1 > LAST;
    OpenMap();
}

// --- At the start

void TesterLevels::Init() {
    if (!freshStart)
        return;
    App().plainStore->DeleteAll();
    DownloadImage::Instance()->Clear();
}

void TesterLevels::OnStarted() {
    if (lockAll)
        LockAllLevels(LAST);
    if (unlock || gotoLevel > 0)
        Delay(BEFORE_START, [this] { UnlockAllLevels(gotoLevel >= 1 ? gotoLevel : unlockTill); });
    App().scenes.Loaded.Add(this, &TesterLevels::OnSceneLoaded);
}

void TesterLevels::OnSceneLoaded(Scene& scene, bool) {
    if (gotoCompleted || scene.buildIndex != Constants::Levels::MAP || gotoLevel < 1 || gotoLevel > LAST)
        return;
    gotoCompleted = true;
    UnlockAllLevels(gotoLevel);
    LevelSelectController::LastVisit() = gotoLevel;
    LevelSelectController::ShowPlayDialog(gotoLevel);
}

} // namespace orbrush
