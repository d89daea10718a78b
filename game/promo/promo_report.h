#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

/// What the makers hear of a touch on one of their other games.
inline void SendCrossPromoClickHit(const std::string& appName, const std::string& adType,
                                   const std::string& iconName, const std::string& interstitialName,
                                   const std::string& location) {
    ZibFirebaseAnalytics::Log("CrossPromoClicked", {{"Category", appName},
                                                    {"Type", adType},
                                                    {"Name", iconName},
                                                    {"Other", interstitialName},
                                                    {"Source", location}});
}

} // namespace orbrush
