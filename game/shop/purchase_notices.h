#pragma once

#include "game/core/singleton.h"
#include "game/services/billing_manager.h"

namespace orbrush {

class StoreSheet;

/// Tells the player how a purchase goes, wherever in the game it was begun or comes in.
class PurchaseNotices : public ZibSingleton<PurchaseNotices> {
public:
    void Init() override;

private:
    void Tell(BillingManager::State notice);
    void TellOfFailure();
    void ShowSheet();

    Ref<StoreSheet> sheet; // made when it is first needed
    bool isFailureShown = false;
};

} // namespace orbrush
