#include "game/services/local_analytics.h"

#include "game/core/store/preferences.h"

namespace orbrush {

void LocalAnalytics::Init() {
    if (!ZibPlayerPrefs::HasKey(PP_FIRST_SESSION))
        ZibPlayerPrefs::SetDate(PP_FIRST_SESSION, App().DeviceTime());
}

bool LocalAnalytics::IsNewFreshUser(double maxTime) {
    const DateTime first = ZibPlayerPrefs::GetDate(PP_FIRST_SESSION, DateTime());
    return (App().DeviceTime() - first).TotalSeconds() < maxTime;
}

} // namespace orbrush
