#pragma once

#include "game/wheels/map_wheel.h"

namespace orbrush {

class ZibText;

/// The wheel with the larger prizes. Its spin is bought with money, or earned by three videos; then it turns
/// by itself. One that was paid for earlier, and has not turned yet, turns as soon as it is shown.
class SpinWheelUIPremium final : public MapWheel {
public:
    WheelKind kind = WheelKind::Paid; // of the wheel that is shown

    // --- Set in the template
    Ref<ZibButtonInteractable> buttonAdSpin, buttonPurchaseButton;
    Ref<ZibText> priceText;
    Ref<ZibText> adsCounter; // "1/3"
    Ref<Object> timerObject; // while the next video waits
    Ref<ZibText> timerText;
    Ref<ZibText> titleText;
    Ref<Object> specialRewardPoint; // where the coins come from that a purchase brings

    void BuySpinClicked();
    void OnWatchAdClicked();
    void CloseSpinWheel();

    /// Coins that come with each purchase. Belongs into the step that awards it.
    static void GivePurchaseBonus();

    void OnStarted() override;
    void OnDestroyed() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void UpdateUI();
    void LookForOwedSpin();
    void SpinOwed(WheelKind owed);
    void OnPurchaseFailed();
    void HoldToOffer(bool on);
    void Spend() override;
    void OnWheelStopped(int segment) override;
    void OnGiftRewarded() override;
    void OnAnimationEvent(int);

    bool isAsking = false; // the store, or for a video
};

} // namespace orbrush
