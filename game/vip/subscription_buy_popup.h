#pragma once

#include "engine/object/object.h"

#include <string>
#include <vector>

namespace orbrush {

class SubscriptionUIRewardItem;
class ZibText;

/// Offers the VIP subscription with all its perks, and shows who has it how long it lasts.
class SubscriptionBuyPopUp final : public Component {
public:
    Ref<ZibText> goldenPlanPriceTxt;
    Ref<Object> goldenPlanBuyBtn, goldenPlanActivatedBtn; // one of them is there
    std::vector<Ref<SubscriptionUIRewardItem>> items;

    static std::string Price(); // or "Buy", without the store
    void ShowPopUp(const std::string& source);
    void BuyGoldenPlan();
    void ShowSubscriptionHelpPopUp();
    void ClosePopUp();
    static void Describe(Members& members);

private:
    void SetData();
    void ShowGoldenPlan();
    void OnPlanPurchase();
    void Report(const std::string& result) const;

    std::string clickSource;
};

} // namespace orbrush
