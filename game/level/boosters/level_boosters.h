#pragma once

#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/kinds/boost_type.h"

#include <set>
#include <vector>

namespace orbrush {

class BoosterPlacer;
class PaintSplash;

/// The boosters of a level: plays those into it with which it begins, and knows which ones it has had.
class LevelBoosters final : public Component {
public:
    // --- Set in the scene
    Ref<BoosterPlacer> placer;
    Ref<PaintSplash> paintSplash;
    ObjectTemplate boostPower; // shows a booster that is played into the level

    /// The level can be played from now on. Whoever plays boosters into it first takes TouchLock::Boosters,
    /// and gives it back when they have done their work.
    void LevelStarted();

    /// Plays a booster into the level, with all that the player sees and hears of it. Those that gold pins
    /// bring come one right after the other.
    void AwardBoost(BoostType boost, bool showToast, bool isGoldPinReward);
    void SpawnPreLevelBoost(BoostType boost);
    /// A booster went into the cannon.
    void BoostUsed(BoostType boost);

    /// What it does, and nothing else.
    void MarkPreLvlBoostActive(BoostType boost, bool isGoldPinReward);
    void ActivateDoubleScoreBoost();
    /// Its effect is complete.
    void PreLvlBoostActivated(BoostType boost);
    // True also for a kind that can't be chosen for a level.
    bool IsPreLvlBoostActive(BoostType boost) const;
    bool IsPreLvlBoostApplied(BoostType boost) const;

    /// One of the candidates that is of use now, in a level or before it, or None. A kind that is listed
    /// twice is twice as likely.
    static BoostType GetRandomBoost(std::vector<BoostType> candidates);

    static void Describe(Members& members);

private:
    void CheckBoosterLevel();

    std::set<BoostType> preLvlBoosterActivated, preLvlBoosterApplied;
};

} // namespace orbrush
