#pragma once

#include "game/core/kinds/boost_type.h"
#include "game/core/singleton.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// What can earn a face. Saves know the tasks by these names.
enum class TaskTypeToUnlockAvatar {
    None,
    UseBomb,
    UseFireball,
    UseThunder,
    UseRainbow,
    CollectGoldPin,
    TourneyRank,
    PassPurchase,
    DicePackPurchase,
    SpinWheelPurchase,
    PiggyPurchase,
    UseSpinWheel,
    OpenCoinBag,
    WatchVideoAd,
    WatchPlus5VideoAd,
    Complete5TiersInPass,
    Win50Levels,
    WatchCoinBasedVideoAd,
    InventoryCoins1000,
    Open10CoinBag,
};
EnumNames NamesOf(TaskTypeToUnlockAvatar);

/// Faces that are earned by playing, or come with a purchase. All faces are free today: the lists
/// StaticAvatars and AnimatedAvatars of settings/CustomizationData.json have none. Earned ones wait here
/// until a screen hands them out.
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
};

} // namespace orbrush
