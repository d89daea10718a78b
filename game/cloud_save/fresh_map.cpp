#include "game/cloud_save/fresh_map.h"

#include "game/backend/zibas.h"
#include "game/economy/unlock_manager.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_ui.h"
#include "game/map/show_ad_popup.h"
#include "game/map/when_map_opens.h"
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
    WhenMapOpens(this, [this] { MapOpened(); });
    Zibas::OnDataLoaded.Add(this, [this] {
        StopRoutines();
        StartRoutine(ShowNews());
    });
}

/// A map that opens after the news leads to the newest level, not to the one after the player's last win.
void FreshMap::MapOpened() {
    const bool wasOffered = std::exchange(isNextLevelOffered, false);
    const int newest = UnlockManager::MaxLevelUnlocked();
    const bool hasNews =
        std::exchange(newestShown, newest) != newest && MapMessages::NewUnlockedLevel() != newest;
    if (!hasNews)
        return;
    if (MapMessages::NewUnlockedLevel() != -1)
        MapMessages::FartherLevelOpened(newest);
    else
        MapMessages::LastVisit() = newest;
    if (wasOffered || MapMessages::NeedShowPlayDialog())
        MapMessages::ShowPlayDialog(newest);
}

/// It offers the level that was the newest one.
bool FreshMap::IsNextLevelOffered() const {
    const Ref<PreLevelPopUp> card = LevelSelectController::Instance()->preLevelPopup;
    return card && FrostOverlay::IsNewest(&card->GetObject()) && MapMessages::QueuedLevel() == newestShown;
}

/// Nobody is torn out of what he is doing, in a window, on another page or on his way elsewhere.
bool FreshMap::IsPlayerBusy() const {
    const std::optional<int> destination = ZibLoading::Instance()->Destination();
    return (destination && destination != Constants::Levels::MAP) || !MapUI::Instance()->IsMapUIActive() ||
           ShowAdPopup::IsPopUpOpen() || (FrostOverlay::HasPopUp() && !IsNextLevelOffered()) ||
           MapMessages::NewUnlockedLevel() != -1;
}

Routine FreshMap::ShowNews() {
    co_await Until(
        [this] { return !LevelPlayerPrefs::LevelScoreSyncInProgress() && !(IsOnMap() && IsPlayerBusy()); });
    if (!IsOnMap() || newestShown == UnlockManager::MaxLevelUnlocked())
        co_return;
    isNextLevelOffered = IsNextLevelOffered();
    ZibLoading::GoTo(Constants::Levels::MAP);
}

} // namespace orbrush
