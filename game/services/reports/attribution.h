#pragma once

#include "game/services/reports/revenue.h"

namespace orbrush {

/// What the attribution service is told, which knows the campaign that has brought a player.
class SingularSdkManager {
public:
    static void SetCustomerId(const std::string& id);
    static void SetFCMDeviveToken(const std::string& token);
    static void ReportGoal(const std::string& goal);
    static void ReportLevelCompleted(int level);
    static void ReportIAP(const PaidProduct& product);
    static void ReportAdPaid(const PaidAd& ad);
};

} // namespace orbrush
