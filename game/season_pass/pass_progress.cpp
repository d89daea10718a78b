#include "game/season_pass/pass_progress.h"

#include <algorithm>
#include <cmath>

namespace orbrush {

void PassData::Describe(Members& m) {
    m.Add("IsPassPurchased", &PassData::IsPassPurchased);
    m.Add("CurrentTier", &PassData::CurrentTier);
    m.Add("CurrentSeasonMonth", &PassData::CurrentSeasonMonth);
    m.Add("CurrentSeasonEndDate", &PassData::CurrentSeasonEndDate);
    m.Add("PaidTiers", &PassData::PaidTiers);
}

void PlayerPassProgress::Describe(Members& m) {
    using Record = PlayerPassProgress;
    m.Add("IsPassPurchased", &Record::IsPassPurchased);
    m.Add("IsEventStartNotified", &Record::IsEventStartNotified);
    m.Add("IsEventEndNotified", &Record::IsEventEndNotified);
    m.Add("IsFreePassEndNotified", &Record::IsFreePassEndNotified);
    m.Add("PassPurchaseOnTier", &Record::PassPurchaseOnTier);
    m.Add("CurrentTier", &Record::CurrentTier);
    m.Add("CurrentTierGoldPinTarget", &Record::CurrentTierGoldPinTarget);
    m.Add("CurrentSeasonMonth", &Record::CurrentSeasonMonth);
    m.Add("CurrentSeasonEndDate", &Record::CurrentSeasonEndDate);
    m.Add("TotalGoldPinsCollected", &Record::TotalGoldPinsCollected);
    m.Add("DayFirstPinMap", &Record::DayFirstPinMap);
    m.Add("LevelFirstPinMap", &Record::LevelFirstPinMap);
    m.Add("TierIdsForCollectedPaidRewards", &Record::TierIdsForCollectedPaidRewards);
    m.Add("TierIdsForCollectedFreeRewards", &Record::TierIdsForCollectedFreeRewards);
    m.Add("StartLevel", &Record::StartLevel);
}

void PlayerPassProgress::StartNewSeason(PassSeason season) {
    const int startLevel = StartLevel;
    *this = {};
    StartLevel = startLevel;
    CurrentSeasonMonth = season.month;
    CurrentSeasonEndDate = season.End();
}

void PlayerPassProgress::AddPins(int level, int day, int count) {
    LevelFirstPinMap[level] += count;
    DayFirstPinMap[day - PassSeason::FIRST_DAY] += count;
    TotalGoldPinsCollected += count;
}

/// The first paid reward comes with the purchase.
void PlayerPassProgress::BuyPass() {
    IsPassPurchased = true;
    PassPurchaseOnTier = CurrentTier;
    MarkCollected(0, true);
}

// --- Rewards

bool PlayerPassProgress::IsCollected(int tier, bool isPaid) const {
    const std::vector<int>& collected =
        isPaid ? TierIdsForCollectedPaidRewards : TierIdsForCollectedFreeRewards;
    return std::ranges::find(collected, tier) != collected.end();
}

void PlayerPassProgress::MarkCollected(int tier, bool isPaid) {
    if (!IsCollected(tier, isPaid))
        (isPaid ? TierIdsForCollectedPaidRewards : TierIdsForCollectedFreeRewards).push_back(tier);
}

bool PlayerPassProgress::CanCollect(int tier, bool isPaid, int day) const {
    if (tier < 0 || tier >= Season().Tiers() || IsCollected(tier, isPaid) || (isPaid && !IsPassPurchased))
        return false;
    return tier < CurrentTier || (tier == CurrentTier && IsCurrentTierReady(day) && HasEnoughPins());
}

bool PlayerPassProgress::IsRewardAvailable(int day) const {
    if (CurrentSeasonMonth == 0)
        return false;
    for (int tier = 0; tier <= CurrentTier; ++tier)
        if (CanCollect(tier, false, day) || CanCollect(tier, true, day))
            return true;
    return false;
}

bool PlayerPassProgress::Collect(int tier, bool isPaid) {
    MarkCollected(tier, isPaid);
    const bool waitsForPaid = IsPassPurchased && !IsCollected(tier, true);
    if (tier != CurrentTier || waitsForPaid)
        return false;
    UnlockNewTier();
    return true;
}

bool PlayerPassProgress::IsEndUntold(int day) const {
    const bool isTold = IsPassPurchased ? IsEventEndNotified : IsFreePassEndNotified;
    return IsComplete() && !isTold && !IsRewardAvailable(day);
}

// --- Tiers

void PlayerPassProgress::UnlockNewTier() {
    ++CurrentTier;
    if (IsComplete())
        return;
    if (CurrentTier > 1) // the first one was free
        TotalGoldPinsCollected -= CurrentTierGoldPinTarget;
    CurrentTierGoldPinTarget = GetTargetFirstPins();
}

/// As many as the player wins on an average day, in whole tens. It never falls, and is looked at once there
/// are five days to go by.
int PlayerPassProgress::GetTargetFirstPins() {
    constexpr size_t DAYS_NEEDED = 5;
    if (DayFirstPinMap.size() < DAYS_NEEDED)
        return CurrentTierGoldPinTarget;
    int pins = 0;
    for (const auto& [day, count] : DayFirstPinMap)
        pins += count;
    const float average = float(pins) / float(DayFirstPinMap.size());
    DayFirstPinMap.clear();
    const int wanted = 10 * int(std::ceil(average / 10));
    return wanted < CurrentTierGoldPinTarget ? CurrentTierGoldPinTarget : std::min(wanted, HIGHEST_TARGET);
}

// --- Another device

PassData PlayerPassProgress::Data() const {
    return {IsPassPurchased, CurrentTier, CurrentSeasonMonth, CurrentSeasonEndDate,
            IsPassPurchased ? std::optional(CurrentTier) : std::nullopt};
}

/// What lies below the tier of that device was taken there, or waits there. A copy that brings nothing new
/// takes nothing away; what only this device has reached is had here, also with a pass that was bought there.
/// Paid rewards of tiers that were reached without the pass are nobody's yet: who hears of them first has
/// them.
void PlayerPassProgress::OnDataFetchedFromServer(const PassData& data) {
    const int reached = std::min(data.CurrentTier, Season().Tiers());
    const bool isFurther = reached > CurrentTier;
    if (isFurther) {
        CurrentTier = reached;
        TotalGoldPinsCollected = 0;
        DayFirstPinMap.clear();
        LevelFirstPinMap.clear();
        MarkCollected(0, false); // else nobody gets past it
        for (int tier = 1; tier < CurrentTier; ++tier)
            MarkCollected(tier, false);
    }
    if (data.IsPassPurchased && (isFurther || !IsPassPurchased)) {
        BuyPass();
        const int paid = std::min(data.PaidTiers.value_or(reached), reached);
        for (int tier = 1; tier < paid; ++tier)
            MarkCollected(tier, true);
    }
}

} // namespace orbrush
