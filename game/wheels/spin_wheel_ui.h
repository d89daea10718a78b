#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/wheels/wheel_screen.h"
#include "game/wheels/wheel_table.h"

namespace orbrush {

class Animator;
class SpinWheelUIPremium;
class TweenMe;
class ZibText;

/// The daily wheel: a free spin a day, and more for coins at a price that rises until the next free one.
/// After a prize it may turn into the premium wheel.
class SpinWheelUI final : public WheelScreen {
public:
    // --- Set in the template
    Ref<Object> buySpinButton;
    Ref<ZibText> nextFreeSpinText; // goes with its parent
    Ref<ZibText> buySpinPrice, redBuySpinPrice;
    Ref<TweenMe> coinUIObj; // the player's coins, while there is something to buy
    ObjectTemplate jackpotReward;
    Ref<Object> jackpotRewardParent;
    Ref<Animator> animator; // on its way to the premium wheel

    void Show();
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

    WheelTable table;
    float configAdjustFactor = 1;
    Ref<SpinWheelUIPremium> premiumSpinwheel;
};

/// One row a gift: what a jackpot holds.
void ListJackpot(const std::vector<GiftReward>& gifts, const ObjectTemplate& row, Object& parent);

} // namespace orbrush
