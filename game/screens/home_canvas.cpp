#include "game/screens/home_canvas.h"

#include "engine/draw/canvas.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/progress/global_data.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/ui/popup/update_ui.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {
const ComponentName<HomeCanvas> HOME_CANVAS("HomeCanvas");
const RemoteSwitch NEED_MENU_AD("need_menu_ad", true); // is only told of: there is no advertisement here
} // namespace

void HomeCanvas::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, HomeCanvas, menu, bottomBar, loginMenu);
    m.Operation("Play", &HomeCanvas::Play);
    m.Operation("WatchIntro", &HomeCanvas::WatchIntro);
}

void HomeCanvas::OnStarted() {
    ZibLog::Warn("Need menu ad : " + TrueOrFalse(NEED_MENU_AD));
    ZibFireAnalyticsManager::Instance()->SendUniqueGoal("MENU_LOADED");
}

void HomeCanvas::Play() {
    if (!GlobalData::DataLoaded())
        return ZibLog::Error("Level Data is not loaded, rejecting Play");
    const Ref<BaseManager> sounds = BaseManager::Instance();
    sounds->CreatePlayAudioObject(sounds->sfxUI.button, 0.3f);
    LevelSelectController::ResetAllValue();
    loginMenu->blocksTouches = false; // no second press, and nothing turns grey

    const int newest = UnlockManager::MaxLevelUnlocked();
    LevelSelectController::LastVisit() = newest;
    const bool isFresh = newest == 1 && LocalAnalytics::IsNewFreshUser(FRESH_SECONDS);
    if (isFresh)
        GlobalData::Level() = 1;
    ZibLoading::GoTo(isFresh ? Constants::Levels::GAME : Constants::Levels::MAP);
}

void HomeCanvas::ShowUpdateUI() {
    menu->SetActive(true);
    bottomBar->SetActive(true);
    UpdateUI::Instance()->Show();
}

void HomeCanvas::WatchIntro() {
    loginMenu->blocksTouches = false;
    ZibLoading::GoTo(Constants::Levels::STORY);
}

} // namespace orbrush
