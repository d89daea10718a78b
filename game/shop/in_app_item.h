#pragma once

#include "engine/motion/tween.h"
#include "game/services/billing_manager.h"
#include "game/ui/input/button.h"

#include <string>

namespace orbrush {

class Image;
class SaleItem;
class ZibText;

/// A product in the shop: a pack of coins, or a bundle with boosters.
class InAppItem final : public ZibButtonInteractable {
public:
    std::string productId;
    Ref<ZibText> price, count; // count: of coins
    Ref<Image> icon;
    Ref<ZibText> preSaleCount;    // without the sale that runs
    Ref<SaleItem> hangerDiscount; // its percentage
    Ref<ZibText> title, boosters; // of a bundle; it has as many of each booster

    InAppItem() { time = LOCK_TIME; }
    void SetBillingId(const std::string& newProductId);
    void ShowIAPSale();
    void OnClick() override;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    static constexpr float LOCK_TIME = 7; // seconds: in which the store's sheet has come up
    void Refresh();
    void Unlock(BillingManager::State notice);

    TweenHandle sale;
    int saleShown = 0; // percent
};

} // namespace orbrush
