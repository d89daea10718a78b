#pragma once

#include "game/core/store/preferences.h"
#include "game/economy/item_manager.h"
#include "game/services/billing/billing_settings.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/shop/sales/sale_manager.h"
#include "game/spare/shop/spare_sales.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {

/// The whole game, and the store in which it sells.
class PurchaseTest : public FlowTest {
protected:
    using Ids = BillingManager::Ids;

    PurchaseTest() {
        StepSeconds(1); // in which the store opens
        while (const auto byChance = SaleManager::GetIAPSaleInfo())
            SpareSales::Remove(*byChance);
        ZibPlayerPrefs::SetDate("LastSale", app->DeviceTime()); // no other for a while
    }

    AppStore& Books() { return app->Service<AppStore>(); }
    BillingManager& Billing() { return *BillingManager::Instance(); }
    void Ask(const std::string& product) { Billing().Purchase(product, "Test"); }
    void Buy(const std::string& product, StorePayment payment = StorePayment::AtOnce) {
        Ask(product);
        Books().Confirm(payment);
    }
    /// The game dies here, and the player starts it again and goes to the map, where everything arrives.
    void KillAndReturn() {
        app->obscuredStore->Kill();
        app->plainStore->Kill();
        startsAt = trueTime = app->DeviceTime(); // its clock is right
        machineClock = app->ReadMachineClock();
        app.reset();
        app = Start();
        StartToHome(*app);
        StepSeconds(1);
        GoToMap();
    }
    void GoToMap() {
        app->scenes.Load("Map");
        StepSeconds(8);
    }
};

} // namespace orbrush
