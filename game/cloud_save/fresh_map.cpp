#include "game/cloud_save/fresh_map.h"

#include "game/backend/zibas.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_ui.h"
#include "game/map/show_ad_popup.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/zib_loading.h"

namespace orbrush {
namespace {

bool IsOnMap() {
    return App().world.ActiveScene().buildIndex == Constants::Levels::MAP;
}

} // namespace

void FreshMap::Init() {
    App().scenes.Loaded.Add(this, &FreshMap::OnSceneLoaded);
    Zibas::OnDataLoaded.Add(this, [this] {
        StopRoutines();
        StartRoutine(ShowNews());
    });
}

/// A map that opens after the news leads to the newest level, not to the one after the player's last win.
void FreshMap::OnSceneLoaded(Scene&, bool isAdded) {
    if (isAdded)
        return;
    const int newest = UnlockManager::MaxLevelUnlocked();
    const bool hasNews =
        std::exchange(newestShown, newest) != newest && MapMessages::NewUnlockedLevel() != newest;
    if (!hasNews)
        return;
    if (MapMessages::NewUnlockedLevel() != -1)
        MapMessages::FartherLevelOpened(newest);
    else
        MapMessages::LastVisit() = newest;
    if (MapMessages::NeedShowPlayDialog())
        MapMessages::ShowPlayDialog(newest);
}

/// Nobody is torn out of what he is doing, in a window or on another page.
Routine FreshMap::ShowNews() {
    co_await Until([] {
        return !LevelPlayerPrefs::LevelScoreSyncInProgress() &&
               !(IsOnMap() && (!MapUI::Instance()->IsMapUIActive() || ShowAdPopup::IsPopUpOpen() ||
                               FrostOverlay::HasPopUp() || MapMessages::NewUnlockedLevel() != -1));
    });
    if (!IsOnMap() || newestShown == UnlockManager::MaxLevelUnlocked())
        co_return;
    MapMessages::LastVisit() = UnlockManager::MaxLevelUnlocked();
    ZibLoading::GoTo(Constants::Levels::MAP);
}

} // namespace orbrush
