#pragma once

#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

// What the makers hear of sharing, and of each look that the question for stars can have.

inline void SendShareHit(const std::string& category, const std::string& itemId) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("Share", {{NAME, itemId}, {CATEGORY, category}});
}

inline void SetRateUIViewHit(const std::string& popup) {
    ZibFirebaseAnalytics::SetABTestViewed("RateUI", popup);
}
inline void SetRateUIClickHit(const std::string& popup, const std::string& result) {
    ZibFirebaseAnalytics::SetABTestWin("RateUI", popup, result);
}

} // namespace orbrush
