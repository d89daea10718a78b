#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

// What the makers hear of the gold piggy bank.

inline void SendDoublePiggyBankHit(bool eventStart) {
    ZibFirebaseAnalytics::Log("GoldPiggyBank",
                              {{"Result", eventStart ? "GoldPiggyShown" : "GoldPiggyReject"}});
}

inline void SendDoublePiggyBankPurchaseHit(const std::string& eventStart, int coins) {
    ZibFirebaseAnalytics::Log("GoldPiggyBank", {{"Result", eventStart}, {"Category", coins}});
}

} // namespace orbrush
