#pragma once

#include "engine/object/object.h"

namespace orbrush {

class ZibText;

/// Beside the price in coins there is one more way to get shots, on both panels of ContinueUI: a free one,
/// one for money, or the offer to become a VIP, who gets some free each day.
class ContinueOffer final : public Component {
public:
    Ref<Object> pay; // the price in coins
    Ref<Object> freeContinueBtn, buySubscriptionBtn, iapObject;
    Ref<ZibText> freeContinueText;
    Ref<ZibText> iapBallsText, iapGemsText, iapPriceText; // what there is for the money

    void Show(int freeContinues, bool isVIP);
    static void Describe(Members& members);

private:
    void StandAbovePrice(bool on);
};

} // namespace orbrush
