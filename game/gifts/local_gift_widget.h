#pragma once

#include "game/core/updater.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

class FreeGiftUI;

/// The gift for playing on, as a button over its timer (PlayGiftManager): when the time has come the player
/// opens one of three boxes. What the two looks of that button have in common.
class LocalGiftWidget : public ZibUpdater {
public:
    static constexpr size_t BOXES = 3;

    static bool IsUnlocked();
    virtual void ButtonClicked() = 0;

    /// Opens the screen with three boxes.
    void AwardGift(float time);
    /// Of different kinds or amounts, as far as there are enough.
    std::vector<GiftReward> GetLocalGifts(size_t count) const;
    const std::vector<GiftReward>& Rewards() const { return rewards; }
    /// It is the player's from now on, and the wait for the next one begins. It is pending until somebody
    /// lets it fly.
    virtual GiftReward GiveSelectedGift(size_t selected);

protected:
    virtual int GetMyQuantity(GiftType type) const = 0;
    GiftReward NewLocalGift() const;

    bool isGiftReady = false, isLocked = false;
    std::vector<GiftReward> rewards; // on offer
};

} // namespace orbrush
