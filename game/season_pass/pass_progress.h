#pragma once

#include "game/economy/unlock_manager.h"
#include "game/season_pass/pass_season.h"

#include <map>
#include <optional>
#include <vector>

namespace orbrush {

/// What the player's other devices have to know of the pass.
struct PassData {
    bool IsPassPurchased = false;
    int CurrentTier = 0;
    int CurrentSeasonMonth = 0;
    DateTime CurrentSeasonEndDate;
    /// How many tiers' paid rewards the buyers of the pass have, or have had. Older versions tell nothing of
    /// it.
    std::optional<int> PaidTiers;

    static void Describe(Members& members);
};

/// The player's way through one season: the rules of the ladder, without gifts and screens. Each tier is
/// passed by taking its reward; whoever owns the paid track passes it with the paid one.
struct PlayerPassProgress {
    static constexpr int FIRST_TARGET = 10, HIGHEST_TARGET = 35; // gold pins for a tier

    bool IsPassPurchased = false;
    bool IsEventStartNotified = false;
    bool IsEventEndNotified = false;    // to an owner of the paid track
    bool IsFreePassEndNotified = false; // to everyone else
    int PassPurchaseOnTier = 0;
    int CurrentTier = 0; // as many as there are once all are passed
    int CurrentTierGoldPinTarget = FIRST_TARGET;
    int CurrentSeasonMonth = 0; // 0 before the first season
    DateTime CurrentSeasonEndDate;
    int TotalGoldPinsCollected = 0;      // towards the current tier
    std::map<int, int> DayFirstPinMap;   // pins by the season's day, since the target was last looked at
    std::map<int, int> LevelFirstPinMap; // by the level
    std::vector<int> TierIdsForCollectedPaidRewards, TierIdsForCollectedFreeRewards;
    int StartLevel = UnlockManager::MaxLevelUnlocked();

    void StartNewSeason(PassSeason season);
    bool IsOf(PassSeason season) const {
        return CurrentSeasonMonth == season.month && CurrentSeasonEndDate.Year() == season.year;
    }
    PassSeason Season() const { return {CurrentSeasonEndDate.Year(), CurrentSeasonMonth}; }
    bool IsComplete() const { return CurrentSeasonMonth > 0 && CurrentTier >= Season().Tiers(); }

    void AddPins(int level, int day, int count);
    void BuyPass();

    bool IsCollected(int tier, bool isPaid) const;
    /// The paid track has no limit of one tier a day.
    bool IsCurrentTierReady(int day) const {
        return IsPassPurchased || day - PassSeason::FIRST_DAY >= CurrentTier - 1;
    }
    bool HasEnoughPins() const {
        return CurrentTier == 0 || TotalGoldPinsCollected >= CurrentTierGoldPinTarget;
    }
    bool CanCollect(int tier, bool isPaid, int day) const;
    bool IsRewardAvailable(int day) const;
    /// True when the next tier opens by it.
    bool Collect(int tier, bool isPaid);

    /// All is taken, and the player hasn't been told so: once with all free rewards, and once more when the
    /// paid ones are taken, too.
    bool IsEndUntold(int day) const;
    void EndTold() { (IsPassPurchased ? IsEventEndNotified : IsFreePassEndNotified) = true; }

    PassData Data() const;
    /// Takes what another device has reached in the same season.
    void OnDataFetchedFromServer(const PassData& data);

    static void Describe(Members& members);

private:
    void UnlockNewTier();
    int GetTargetFirstPins();
    void MarkCollected(int tier, bool isPaid);
};

} // namespace orbrush
