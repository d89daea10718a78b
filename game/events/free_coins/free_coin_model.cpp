#include "game/events/free_coins/free_coin_model.h"

#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/unlock_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr TimeSpan LENGTH = TimeSpan::FromHours(4);
constexpr TimeSpan WAIT_TIME_FOR_NEXT_APPEARANCE = TimeSpan::FromHours(20);
constexpr TimeSpan AD_WAIT_TIME = TimeSpan::FromMinutes(5);

} // namespace

void FreeCoinModel::Describe(Members& m) {
    m.Add("videoAdCounter", &FreeCoinModel::videoAdCounter);
    m.Add("coins", &FreeCoinModel::coins);
    m.Add("IsEventStarted", &FreeCoinModel::IsEventStarted);
    m.Add("IsEventEnd", &FreeCoinModel::IsEventEnd);
    m.Add("StartTime", &FreeCoinModel::StartTime);
    m.Add("EndTime", &FreeCoinModel::EndTime);
    m.Add("WaitTimeForNextAppearance", &FreeCoinModel::WaitTimeForNextAppearance);
    m.Add("lastVideoSeenTime", &FreeCoinModel::lastVideoSeenTime);
    m.Add("nextAdTime", &FreeCoinModel::nextAdTime);
    m.Add("StartLevel", &FreeCoinModel::StartLevel);
}

FreeCoinModel FreeCoinModel::Begin() {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return {.IsEventStarted = true,
            .StartTime = now,
            .EndTime = now + LENGTH,
            .lastVideoSeenTime = now,
            .nextAdTime = now,
            .StartLevel = UnlockManager::MaxLevelUnlocked()};
}

bool FreeCoinModel::IsLive() const {
    return IsEventStarted && !IsEventEnd && ZibUnbiasedTime::UtcNow() < EndTime;
}

void FreeCoinModel::CountVideo() {
    videoAdCounter = std::min(videoAdCounter + 1, MAX_ADS_COUNT);
    coins = std::min(coins + COINS_PER_AD, MAX_COINS);
    lastVideoSeenTime = ZibUnbiasedTime::UtcNow();
    nextAdTime = lastVideoSeenTime + AD_WAIT_TIME;
}

/// One that ran out while nobody looked ended when its time was over.
void FreeCoinModel::End() {
    IsEventStarted = false;
    IsEventEnd = true;
    EndTime = std::min(EndTime, ZibUnbiasedTime::UtcNow());
    WaitTimeForNextAppearance = EndTime + WAIT_TIME_FOR_NEXT_APPEARANCE;
}

bool FreeCoinModel::Mend() {
    const bool wasAhead = MendClock(StartTime, EndTime);
    const bool hadToWait = MendWait(WaitTimeForNextAppearance, WAIT_TIME_FOR_NEXT_APPEARANCE);
    return MendWait(nextAdTime, AD_WAIT_TIME) || wasAhead || hadToWait;
}

} // namespace orbrush
