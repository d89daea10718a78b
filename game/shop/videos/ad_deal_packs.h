#pragma once

#include "game/services/billing/product.h"

#include <string>

namespace orbrush {

/// What the packs of the season's offer hold for who watches videos instead of paying, and how many:
/// "AdDealPacks" in resources/settings/AppConfig.json.
struct AdDealPackManager {
    static ProductContents GetRewardNumbers(const std::string& productId);
    static int GetTotalNumberOfAdsToWatch(const std::string& productId);
};

} // namespace orbrush
