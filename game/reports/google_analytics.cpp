#include "game/reports/google_analytics.h"

#include "engine/base/demangle.h"
#include "engine/base/text.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/core/string_lib.h"
#include "game/core/time/event_manager.h"
#include "game/core/version.h"
#include "game/economy/unlock_manager.h"
#include "game/level/level_play_monitor.h"
#include "game/progress/global_data.h"
#include "game/progress/levels_config_downloader.h"
#include "game/reports/standard_keys.h"
#include "game/services/config/fire_config_manager.h"
#include "game/services/config/user_device_manager.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/local_analytics.h"

#include <strings.h>

namespace orbrush {
namespace {
constexpr const char* NAMES[] = {"Log", "Warning", "Error", "Exception"}; // of log types
} // namespace

void ZibGoogleAnalytics::Init() {
    JoinStandardKeys();
    LevelPlayMonitor::Instance()->Started.Add(this, [this](const LevelPlayMonitor::Start&) {
        SetScreen(LevelPlayMonitor::GetCurrentScreenName());
    });
    CheckVersion();
}

void ZibGoogleAnalytics::OnStarted() {
    logListener = AddLogListener([self = Ref<ZibGoogleAnalytics>(this)](
                                     LogLevel level, const std::string& text, const std::string& stack) {
        if (level != LogLevel::Error)
            return;
        const LogType type = stack.empty() ? LogType::Error : LogType::Exception;
        const auto handle = [=] {
            if (self)
                self->HandleLog(text, stack, type);
        };
        ZibMainThreadDispatcher::IsMainThread() ? handle() : ZibMainThreadDispatcher::Enqueue(handle);
    });
    App().scenes.Loaded.Add(this, &ZibGoogleAnalytics::OnSceneLoaded);
    SetScreen("Started");
    ZibFirebaseCrashlytics::SceneLoaded(); // the first scene was there before
}

void ZibGoogleAnalytics::OnDestroyed() {
    RemoveLogListener(logListener);
}

void ZibGoogleAnalytics::Save() {
    ZibFirebaseCrashlytics::SendLog("[Background] ZibSingleton.Save");
}

void ZibGoogleAnalytics::RefreshPause() {
    ZibFirebaseCrashlytics::SendLog("[Foreground] ZibSingleton.RefreshPause");
    if (!LocalAnalytics::Instance()->IsContinuedSession())
        CheckVersion();
}

// --- Screens

void ZibGoogleAnalytics::SetScreen(const std::string& screenName) {
    if (!IsValidScreen(screenName))
        return;
    ZibFirebaseAnalytics::SendScreenView(screenName);
    ZibFirebaseCrashlytics::LastUIScreen(screenName);
}

void ZibGoogleAnalytics::OnSceneLoaded(Scene& scene, bool isAdded) {
    if (isAdded)
        return;
    if (scene.buildIndex == Constants::Levels::MENU)
        SetScreen("Menu");
    else if (scene.buildIndex == Constants::Levels::MAP)
        SetScreen("Map");
    ZibFirebaseCrashlytics::SceneLoaded();
    ZibFirebaseCrashlytics::SendLog("Scene Loading:" + App().world.ActiveScene().name);
}

// --- Errors

void ZibGoogleAnalytics::HandleLog(const std::string& logString, const std::string& stackTrace,
                                   LogType type) {
    if (logString.empty() || isReporting)
        return;
    const std::string hit = NAMES[int(type)] + logString + stackTrace;
    if (strcasecmp(hit.c_str(), lastHit.c_str()) == 0)
        return; // only the same once more; an older one may come again
    lastHit = hit;
    std::string stack(Trim(stackTrace));
    if (stack.empty())
        stack = Trim(StackTrace());
    if (stack.size() > LONGEST_STACK)
        stack.resize(CUT_STACK);
    isReporting = true;
    ZibFirebaseCrashlytics::SendReport(logString, stack, type);
    isReporting = false;
}

// --- Updates of the game

void ZibGoogleAnalytics::CheckVersion() {
    const std::string last = App().plainStore->GetText(AppVersionKey, "0");
    if (last == APP_VERSION)
        return;
    App().plainStore->SetText(AppVersionKey, APP_VERSION);
    ZibLog::Warn("App Updated from : " + last + " to " + APP_VERSION);
    DeleteCache(false);
}

void ZibGoogleAnalytics::DeleteCache(bool reDownloadNow) {
    ZibLog::Warn("--- Delete Cache configs. ReDownloadNow: " + TrueOrFalse(reDownloadNow));
    LevelsConfigDownloader::Instance()->DeleteCache();
    ZibEventManager::Instance()->NowEvent(ZibasAPIUserDeviceManager::EVENT_LAST_FETCH_GAME);
    ZibEventManager::Instance()->NowEvent(ZibFireConfigManager::EVENT_FETCH_CONFIG_KEY);
    App().obscuredStore->DeleteKey(ZibasAPIUserDeviceManager::PP_KEY_LAST_GAME);
    if (!reDownloadNow)
        return;
    LevelsConfigDownloader::Instance()->DownloadNow();
    ZibasAPIUserDeviceManager::Instance()->GetUserNow();
    ZibFireConfigManager::Instance()->FetchDataAsync();
}

} // namespace orbrush
