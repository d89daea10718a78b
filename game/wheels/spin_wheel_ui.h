#pragma once

#include "game/wheels/map_wheel.h"

namespace orbrush {

class SpinWheelUIPremium;
class TweenMe;
class ZibText;

/// The daily wheel: a free spin a day, and more for coins at a price that rises until the next free one.
/// After a prize it may turn into the premium wheel.
class SpinWheelUI final : public MapWheel {
public:
    // --- Set in the template
    Ref<Object> buySpinButton;
    Ref<ZibText> nextFreeSpinText; // goes with its parent
    Ref<ZibText> buySpinPrice, redBuySpinPrice;
    Ref<TweenMe> coinUIObj; // the player's coins, while there is something to buy

    void BuySpinClicked();
    void CloseSpinWheel();

    void OnStarted() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void Check();
    void ShowOffer();
    void ShowWait(); // for the next free spin
    void ShowCoins(bool on);
    void Spend() override;
    void OnGiftRewarded() override;
    void ShowPremiumSpinWheel(WheelKind kind);
    void OnAnimationFinish(int);

    float configAdjustFactor = 1;
    Ref<SpinWheelUIPremium> premiumSpinwheel;
};

} // namespace orbrush
