#pragma once

#include "engine/base/vector.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"

#include <functional>
#include <vector>

namespace orbrush {

/// To join: the economy, with coins or boosters for the player.
/// The one door by which rewards come to the player. Where the scene has a GiftUI and time runs, they fly to
/// their counters first; wherever they are then, neither a change of scene nor a kill loses them or gives
/// them twice:
///
///     GiftManager::Instance()->GiveGift(GiftReward(GiftType::GEMS, 5, ReasonLabel::QuestGift),
///                                       box.Position());
///
/// What says that a reward was claimed belongs into the same step of the obscured store (Together) as the
/// call.
class GiftManager : public ZibSingleton<GiftManager> {
public:
    using GiftReward = orbrush::GiftReward;
    using GiftType = orbrush::GiftType;
    using Action = std::function<void()>;      // called once, when all is given
    using StartPosition = std::optional<Vec3>; // none: where the gift screen has put it

    void GiveGift(const GiftReward& mygift, StartPosition initialPos = {}, Action onAwarded = nullptr);
    /// All at once, side by side.
    void GiveGifts(const std::vector<GiftReward>& myGiftsList, Action onRewarded = nullptr);
    /// One after the other: every so many seconds, or as soon as the one before has landed.
    void GiveGiftInSequence(const std::vector<GiftReward>& myGiftsList, StartPosition initialPos,
                            std::optional<float> delayInSeq = {}, Action onAwarded = nullptr);
    /// All gather in the middle, in rows, and fly off together. With fewer positions than gifts the last one
    /// counts on.
    void GiveGiftsInBurst(const std::vector<GiftReward>& myGiftsList,
                          const std::vector<StartPosition>& initialPos = {}, Action onAwarded = nullptr,
                          Vec3 secPos = {});
    /// One that is pending already (PendingGifts).
    void GivePending(const GiftReward& gift, StartPosition initialPos = {}, Action onAwarded = nullptr);
    /// Those of them that still are.
    void GivePending(std::vector<GiftReward> gifts);
    /// The same, all from one place. `onAwarded` comes also when none is left to be given.
    void GivePending(std::vector<GiftReward> gifts, StartPosition initialPos, Action onAwarded);
    void AddGems(int gems, ReasonLabel label, StartPosition initialPos = {});

    /// Hands a gift to its owner, without a picture. False when nobody can take it.
    bool AwardGiftImmediately(const GiftReward& mygift);

    // --- Rewards by chance
    /// A booster that the player can use, more likely one that runs short. The caller sets quantity and
    /// reason.
    GiftReward GetRandomGift(bool includeJackpot, bool includeCoins, bool includeInfiniteLife) const;
    /// Each booster as likely as that weight says, against 12 for gems.
    GiftReward GetRandomGift(int weightage, bool includeJackpot, bool includeCoins,
                             bool includeInfiniteLife) const;
    GiftReward GetGameWinVideoGiftBoxReward() const;
    GiftReward GetKeyRushReward() const;

    static Picture GetGiftIcon(GiftType type);

private:
    static bool CanFly();
    void AwardAll(const std::vector<GiftReward>& gifts, const Action& onAwarded);
};

} // namespace orbrush
