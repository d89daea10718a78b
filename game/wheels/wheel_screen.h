#pragma once

#include "game/core/updater.h"
#include "game/wheels/wheel_table.h"

#include <vector>

namespace orbrush {

class LuckyWheel;
class PlaneTweener;
class WheelFace;
class ZibButtonInteractable;

/// What all screens with a wheel have in common. The prize is the player's from the moment in which the wheel
/// begins to turn: whatever happens to the screen, it comes then with the next visit to the map.
class WheelScreen : public ZibUpdater {
public:
    // --- Set in the template
    Ref<LuckyWheel> wheel;
    Ref<WheelFace> face;
    Ref<ZibButtonInteractable> close; // locked from the first touch of the wheel until the prize is given
    Ref<Object> spinButton;           // invites to turn the wheel
    Ref<PlaneTweener> spinUITween;

    static void Describe(Members& members);

protected:
    /// Decides on the next spin: where the wheel stops, and what that gives.
    void Arm(int segment, std::vector<GiftReward> prize);
    void SetSpinning(bool on);
    bool IsSpinning() const { return isWheelSpinning; }

    /// Takes what the spin costs. One step of the store with the prize.
    virtual void Spend() {}
    virtual void OnWheelStopped(int segment) {}
    /// Everything has arrived.
    virtual void OnGiftRewarded() = 0;

    WheelTable table; // of what is shown

private:
    void OnWheelStarted();
    void OnWheelFinished(int segment);
    void HandOut(int segment);

    std::vector<GiftReward> won;
    bool isWheelSpinning = false;
};

} // namespace orbrush
