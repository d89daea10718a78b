#pragma once

#include "game/core/kinds/boost_type.h"
#include "game/core/singleton.h"
#include "game/spare/profile/avatar_catalogue.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// Who earns which of AvatarsData's faces by playing, or gets one with a purchase. They wait here until a
/// screen hands them out.
class AvatarTasks final : public ZibSingleton<AvatarTasks> {
public:
    using Task = TaskTypeToUnlockAvatar;

    // --- What happens in the game
    void OnBoosterUsed(BoostType boost);
    void UseSpinWheel();
    void CheckIfSpinWheelPurchaseAvatarCanUnLock() { Unlock(Task::SpinWheelPurchase); }
    void CoinsAddedToInventory(int coinCount);
    void RewardedVideoAdWatched() { UnlockWithLuck(Task::WatchVideoAd); }
    void PreLevelBallRewardAdWatched() { UnlockWithChance(Task::WatchPlus5VideoAd, 10); }
    void CoinBasedRewardAdWatched() { UnlockWithChance(Task::WatchCoinBasedVideoAd, 10); }
    void CoinBagOpenedInMap();
    void PassTierChange(int tierNum);
    void GoldPinCollected() { Count(Task::CollectGoldPin, 500); }
    void CheckForWinStreak();
    void PurchaseSuccess(const std::string& product);
    /// All counted tasks are five steps from their end, and luck never fails.
    void DoForTesters();
    void SpendDiceRollTicket() { Count(Task::DicePackPurchase, 300); }

    // --- What came of it
    /// The face that the task earns, unless the player has it.
    std::optional<int> CanUnlockAvatar(Task task) const;
    int GetCountForTask(Task task) const;
    const std::vector<int>& GetUnlockedAvatarIds() const { return earned; }
    void ClearUnlockedAvatarIds();
    /// What comes with a product today; -1 for none.
    int GetAvatarIdForIAPPurchaseReward(const std::string& product) const;

    void Init() override;

private:
    int UpdateMilestoneCount(Task task);
    void Count(Task task, int enough);
    void Unlock(Task task);
    void UnlockWithLuck(Task task);
    void UnlockWithChance(Task task, float percent);

    std::map<Task, int> milestones;
    std::vector<int> earned;
    bool enableForTesters = false;
};

} // namespace orbrush
