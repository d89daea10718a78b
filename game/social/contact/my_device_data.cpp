#include "game/social/contact/my_device_data.h"

#include "game/core/version.h"
#include "game/services/billing_manager.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr size_t LAST_PURCHASES = 10;
} // namespace

void MyDeviceData::Describe(Members& m) {
    m.Add("tier", &MyDeviceData::tier);
    m.Add("buildTime", &MyDeviceData::buildTime);
    m.Add("buildVersion", &MyDeviceData::buildVersion);
    m.Add("gaVersion", &MyDeviceData::gaVersion);
    m.Add("device", &MyDeviceData::device);
    m.Add("data", &MyDeviceData::data);
    m.Add("gameStore", &MyDeviceData::gameStore);
    m.Add("purchases", &MyDeviceData::purchases).LeaveOutWhenEmpty();
    m.Add("billingStatus", &MyDeviceData::billingStatus).LeaveOutWhenEmpty();
}

MyDeviceData MyDeviceData::Collect() {
    const std::string build = std::to_string(BUILD_NUMBER), version = APP_VERSION;
    MyDeviceData all{.tier = LocalAnalytics::GetDollarsInAppPurchase(),
                     .buildTime = BUILT_AT + (" - " + build),
                     .buildVersion = version + "-" + build,
                     .gaVersion = version + "-A-" + build,
                     .data = LocalAnalytics::Instance()->LocalData};
    all.device.Initialize();
    all.gameStore.Initialize();
    if (BillingManager::HasInstance()) {
        const auto& purchased = BillingManager::Instance()->PastTransactions().Purchased();
        const size_t count = std::min(purchased.size(), LAST_PURCHASES);
        all.purchases.assign(purchased.end() - std::ptrdiff_t(count), purchased.end());
        all.billingStatus = BillingManager::Instance()->LastConnectionStatus;
    }
    return all;
}

} // namespace orbrush
