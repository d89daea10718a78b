#pragma once

#include "game/economy/gifts/gift_reward.h"
#include "game/ui/input/button.h"

namespace orbrush {

class ClipPlayer;
class TweenMe;

/// A surprise booster for a video, on the first shots of a level: the template "ads/FreeBoost". It goes
/// straight into the cannon.
class FreeBoostButton final : public ZibButtonInteractable {
public:
    static constexpr int SHOTS = 6; // that it stays for

    // --- Set in the template
    Ref<ClipPlayer> animCtrl; // while it can be pressed
    Ref<TweenMe> contentTweenMe;

    static void JoinLevels();
    static bool CanShowFreeButton();
    bool BubbleThresholdMeet() const;
    void OnClick() override;

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void CheckVisibility();
    void EnableButton();
    void DisableButton();
    void WacthAd();
    static void RewardGift(const GiftReward& won);

    bool wasTaken = false;
    bool isActive = false; // on offer
};

} // namespace orbrush
