#include "game/events/flip_it/flip_it_run.h"

#include "game/core/random.h"
#include "game/economy/reason_label.h"

#include <algorithm>

namespace orbrush {

void FlipItRun::Describe(Members& m) {
    m.Add("CurrentTier", &FlipItRun::CurrentTier);
    m.Add("ContinueTier", &FlipItRun::ContinueTier);
    m.Add("ContinueCount", &FlipItRun::ContinueCount);
    m.Add("CurrentWinningPercentChance", &FlipItRun::CurrentWinningPercentChance);
    m.Add("CollectedRewards", &FlipItRun::CollectedRewards);
    m.Add("IsLost", &FlipItRun::IsLost);
}

bool FlipItRun::WinningPossiblity() {
    if (CurrentTier == 1 || CurrentTier == ContinueTier)
        return true;
    const bool isWon = ZibRandom::getRandomWeightageBool(CurrentWinningPercentChance);
    if (isWon)
        CurrentWinningPercentChance -= 10;
    return isWon;
}

FlipItFace FlipItRun::Turn() {
    IsLost = !WinningPossiblity();
    if (IsLost)
        return {};
    const std::vector<GiftReward> rewards = GetRandomReward();
    CollectedRewards.resize(TYPES.size());
    for (const GiftReward& reward : rewards)
        CollectedRewards[size_t(std::ranges::find(TYPES, reward.type) - TYPES.begin())] += reward.quantity;
    ++CurrentTier;
    return {rewards};
}

std::vector<GiftReward> FlipItRun::GetRandomReward() const {
    constexpr int WEIGHTS[] = {5, 6, 5, 4}; // of each type
    std::vector<GiftType> pool;
    for (size_t i = 0; i < TYPES.size(); ++i)
        pool.insert(pool.end(), size_t(WEIGHTS[i]), TYPES[i]);
    std::vector<GiftReward> rewards;
    for (int i = 0; i < GetRewardQuantity(); ++i) {
        const GiftType type = ZibRandom::pickRandom(pool);
        const auto same = std::ranges::find(rewards, type, &GiftReward::type);
        if (same == rewards.end())
            rewards.emplace_back(type, 1, ReasonLabel::FlipIt);
        else
            ++same->quantity;
    }
    return rewards;
}

/// The next card wins for sure, and the luck begins anew.
void FlipItRun::Continue() {
    IsLost = false;
    ContinueTier = CurrentTier;
    CurrentWinningPercentChance = FlipItRun().CurrentWinningPercentChance;
}

std::vector<GiftReward> FlipItRun::Collected() const {
    std::vector<GiftReward> rewards;
    for (size_t i = 0; i < std::min(TYPES.size(), CollectedRewards.size()); ++i)
        if (CollectedRewards[i] > 0)
            rewards.emplace_back(TYPES[i], CollectedRewards[i], ReasonLabel::FlipIt);
    return rewards;
}

} // namespace orbrush
