#pragma once

#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

// What the makers hear of the gold piggy bank.

inline void SendDoublePiggyBankHit(bool eventStart) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("GoldPiggyBank", {{RESULT, eventStart ? "GoldPiggyShown" : "GoldPiggyReject"}});
}

inline void SendDoublePiggyBankPurchaseHit(const std::string& eventStart, int coins) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("GoldPiggyBank", {{RESULT, eventStart}, {CATEGORY, coins}});
}

} // namespace orbrush
