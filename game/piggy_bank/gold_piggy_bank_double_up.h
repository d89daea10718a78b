#pragma once

#include "engine/motion/tween.h"

#include <array>

namespace orbrush {

class PlaneTweener;
class ZibButtonInteractable;

/// More coins for a video, after a piggy bank was bought. A needle swings over factors.
class GoldPiggyBankDoubleUp final : public Component {
public:
    /// When there is something to multiply, and a video.
    static void Offer();

    Ref<PlaneTweener> planeTweener;
    Ref<Object> movingIndicator;
    Ref<ZibButtonInteractable> claimButton, notNowButton, closeButton;

    void Show(int lastRewardedCoins);
    void Claim();
    void NotNow() { Close(); }
    void Close();

    static void Describe(Members& members);

private:
    void Swing();
    void SetInteractable(bool on);

    int lastRewardedCoins = 0;
    TweenHandle tween;
};

} // namespace orbrush
