#pragma once

#include "game/core/singleton.h"

#include <cstdint>

namespace orbrush {

/// What the game knows of how this player has played and paid.
class LocalAnalytics : public ZibSingleton<LocalAnalytics> {
public:
    struct Data {
        int64_t NumUniqueDays = 0; // on which the game was played
        int64_t TierValue = 0;     // of all purchases, as the shop classes them
        double IapRevenue = 0;
    };
    Data LocalData;
    bool IsContinuedSession = false; // the player was away for a moment only

    static constexpr const char* PP_FIRST_SESSION = "LocalAnalytics.FirstSession"; // by the device's clock

    /// Whether the game was opened for the first time less than that many seconds ago.
    static bool IsNewFreshUser(double maxTime = 100);
    static int64_t GetDollarsInAppPurchase() { return Instance()->LocalData.TierValue; }

    void Init() override;
};

} // namespace orbrush
