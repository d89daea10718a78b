#pragma once

#include "game/economy/game_store_data.h"
#include "game/services/billing/transaction_history.h"
#include "game/services/device_record.h"
#include "game/services/reports/local_analytics.h"

#include <string>
#include <vector>

namespace orbrush {

/// What a mail to the makers tells of the device, the player's progress and purchases.
struct MyDeviceData {
    int64_t tier = 0;
    std::string buildTime, buildVersion, gaVersion;
    RegisterDeviceRequest device;
    LocalAnalytics::Data data;
    GameStoreData gameStore;
    std::vector<BillingTransaction> purchases; // the last ones
    std::string billingStatus;                 // of the store's last answer

    static MyDeviceData Collect();
    static void Describe(Members& members);
};

} // namespace orbrush
