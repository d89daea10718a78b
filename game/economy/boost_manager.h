#pragma once

#include "engine/object/notice.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/singleton.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

enum class ReasonLabel;

/// The player's boosters: how many there are of each kind, and which are selected for the next level. Counts
/// are in the store when a call returns; the selection lasts until the level begins or the player goes home.
class BoostManager : public ZibSingleton<BoostManager> {
public:
    static constexpr const char* PP_KEY = "ppKeyBoostPurchased";
    // The free pack of a booster on the level that opens it.
    static constexpr int FREE_INGAME_BOOST_COUNT = 2;
    static constexpr int FREE_PRELEVEL_BOOST_COUNT = 2;

    /// None: any may have changed.
    static constexpr Notice<BoostType> BoostChanged;

    /// What the newest level begins with, for nothing: each event adds its own.
    static constexpr Notice<std::vector<BoostType>&> LevelPowers;

    int GetBoostCount(BoostType boost) const;
    /// From its level on, and before who owns one: packs may bring it early.
    bool CanUse(BoostType boost) const;
    const std::map<BoostType, int>& Purchased() const { return boostPurchased; }
    static int GetOrigCost(BoostType boost); // in gems
    void AddBoost(BoostType boost, int quantity, bool showToast, ReasonLabel reason, bool playAudio,
                  int price);
    /// Takes one, if there is any.
    bool SpendBoost(BoostType boost);
    /// One that was spent and not used (see UnusedPurchases).
    void GiveBack(BoostType boost) { ChangeCount(boost, 1); }
    /// For a price in gems; false when there are too few. Only a booster's free pack costs nothing.
    bool BuyBoost(BoostType boost, int quantity, int price);

    // --- For the next level
    /// Selects a booster that costs nothing.
    void AddFreeAwardedBoost(BoostType boost);
    bool IsFreeBoost(BoostType boost) const { return boost == freePreLevelBooster && IsSelected(boost); }
    bool IsPreLevelBoostActivated(BoostType boost) const;
    bool IsSelected(BoostType boost) const;
    void Select(BoostType boost); // whatever else is
    /// Boosters of the bonus world and others exclude each other.
    void TogglePreLevelBoost(BoostType boost);
    void ClearSelectedBooster();
    /// The level begins: takes what was selected from what the player owns.
    void MarkPreLevelBoostUsed();
    /// Drops what the level can't use.
    void CheckForValidBoost(bool checkForBonusWorldboost);

    /// What the current level opens, or None.
    static BoostType GetLevelBooster();

    std::vector<BoostType> preLevelBoosts; // selected
    BoostType freePreLevelBooster = BoostType::None;
    bool isGoldPinRushActive = false;  // the last level began with its powers
    bool isAwardingFreeReward = false; // a level shows its free bubble

    void Init() override;

private:
    void SceneLoaded(Scene& scene, bool isAdded);
    void ChangeCount(BoostType boost, int change);
    static bool CanBeSelected(BoostType boost);

    std::map<BoostType, int> boostPurchased;
};

} // namespace orbrush
