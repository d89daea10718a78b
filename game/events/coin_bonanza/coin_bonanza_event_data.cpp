#include "game/events/coin_bonanza/coin_bonanza_event_data.h"

#include "game/core/time/unbiased_time.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {

void CoinBonanzaEventData::Describe(Members& m) {
    m.Add("IsFestiveEvent", &CoinBonanzaEventData::IsFestiveEvent);
    m.Add("StartTime", &CoinBonanzaEventData::StartTime);
    m.Add("EndTime", &CoinBonanzaEventData::EndTime);
    m.Add("LevelCoinsMap", &CoinBonanzaEventData::LevelCoinsMap);
    m.Add("TimeSpentInSec", &CoinBonanzaEventData::TimeSpentInSec);
    m.Add("StartLevel", &CoinBonanzaEventData::StartLevel);
}

CoinBonanzaEventData CoinBonanzaEventData::Begin(double minutes, bool isFestive) {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return {.IsFestiveEvent = isFestive,
            .StartTime = now,
            .EndTime = now + TimeSpan::FromMinutes(minutes),
            .StartLevel = UnlockManager::MaxLevelUnlocked()};
}

int CoinBonanzaEventData::TotalCollectedCoins() const {
    int total = 0;
    for (const auto& [level, coins] : LevelCoinsMap)
        total += coins;
    return total;
}

} // namespace orbrush
