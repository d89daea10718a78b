#pragma once

#include "game/core/singleton.h"
#include "game/services/reports/revenue.h"

namespace orbrush {

/// Hears of what brings the makers forward: levels won, purchases, advertisements that were seen. Tells the
/// player's record, the reports and the attribution service.
class GoalManager : public ZibSingleton<GoalManager> {
public:
    static constexpr int CONVERSION_LEVELS[] = {25, 50, 100, 200}; // goals, when they are won first

    void LevelCompleted(int level);
    void IapPaid(const PaidProduct& product);
    void AdPaid(const PaidAd& ad);
    /// Interstitials and videos that were paid for on this device.
    static int AdCount();
};

} // namespace orbrush
