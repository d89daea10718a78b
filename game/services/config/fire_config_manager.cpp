#include "game/services/config/fire_config_manager.h"

#include "engine/object/routine.h"
#include "game/core/log.h"
#include "game/core/time/event_manager.h"
#include "game/services/config/fire_config.h"
#include "game/services/constants.h"
#include "game/services/reports/local_analytics.h"
#include "platform/remote_config/remote_config.h"

namespace orbrush {

void ZibFireConfigManager::Init() {
    App().Service<RemoteConfig>().SetDefaults(ZibFireConfig::defaultConfigValues());
    RefreshPause();
}

void ZibFireConfigManager::RefreshPause() {
    if (LocalAnalytics::Instance()->IsContinuedSession())
        return;
    refresh.Stop();
    refresh = StartRoutine(RefreshLater());
}

Routine ZibFireConfigManager::RefreshLater() {
    co_await Seconds(Constants::RefreshConstants::FIRECONFIG_REFRESH_AFTER);
    if (ZibEventManager::Instance()->IsReady(EVENT_FETCH_CONFIG_KEY, true))
        FetchDataAsync();
}

void ZibFireConfigManager::FetchNextIn(float hours) {
    ZibEventManager::Instance()->ForceRegisterEvent(EVENT_FETCH_CONFIG_KEY, hours * 3600);
}

void ZibFireConfigManager::FetchDataAsync() {
    using Fetched = RemoteConfig::Fetched;
    ZibLog::Info("Fetching the settings from afar");
    FetchNextIn(EVENT_FETCH_CONFIG_FAIL_HOURS); // unless it succeeds
    App().Service<RemoteConfig>().Fetch([](const Fetched& fetched) {
        if (fetched.status == RemoteConfig::FetchStatus::Pending)
            return ZibLog::Info("The settings from afar are still on their way");
        if (fetched.reason == RemoteConfig::FailureReason::Throttled)
            return ZibLog::Error("No settings from afar before " + FormatText(fetched.throttledUntil));
        if (fetched.status == RemoteConfig::FetchStatus::Failure)
            return ZibLog::Warn("The settings from afar can't be fetched");
        App().Service<RemoteConfig>().ActivateFetched(); // first, so that nobody reads old ones
        FetchNextIn(EVENT_FETCH_CONFIG_HOURS);
        ZibLog::Warn("The settings from afar are of " + FormatText(fetched.time));
        ConfigUpdated();
    });
}

} // namespace orbrush
