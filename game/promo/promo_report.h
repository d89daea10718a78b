#pragma once

#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

/// What the makers hear of a touch on one of their other games.
inline void SendCrossPromoClickHit(const std::string& appName, const std::string& adType,
                                   const std::string& iconName, const std::string& interstitialName,
                                   const std::string& location) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("CrossPromoClicked", {{CATEGORY, appName},
                                                    {TYPE, adType},
                                                    {NAME, iconName},
                                                    {OTHER, interstitialName},
                                                    {SOURCE, location}});
}

} // namespace orbrush
