#pragma once

#include "engine/object/object.h"

namespace orbrush {

class ZibText;

/// The VIP subscription in the shop, and what a tournament tells of it.
class SubscriptionStore final : public Component {
public:
    Ref<Object> goBecomeVIP, goSubscribed; // one of them is there
    Ref<ZibText> price;

    void SetButtons();
    void BuyVIPAccess();

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
