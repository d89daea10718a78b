#pragma once

#include "engine/reflect/describe.h"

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

/// A face that isn't free. Its picture is resources/art/faces/earned/<uniqueid>.
struct EarnedAvatar {
    std::string id;
    int uniqueid = 0;
    int coinsCost = 0;
    TaskTypeToUnlockAvatar taskName = TaskTypeToUnlockAvatar::None;
    std::vector<int> AvailableOnDays; // of the week, from Sunday on
    static void Describe(Members& members);
};

/// Faces to earn by tasks, to buy, and those that come with a purchase:
/// resources/settings/EarnedAvatars.json. The game gives all of its own away: see CustomizationData.
struct AvatarsData {
    std::vector<EarnedAvatar> StaticAvatars, GradientAvatars, AnimatedAvatars;

    static const AvatarsData& Instance();

    // Null when there is none.
    const EarnedAvatar* GetAvatarInfo(int uniqueid) const;
    const EarnedAvatar* GetAvatarInfo(const std::string& id) const;
    const EarnedAvatar* GetAvatarOfTask(TaskTypeToUnlockAvatar task) const;

    static void Describe(Members& members);
};

} // namespace orbrush
