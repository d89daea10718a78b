#include "game/spare/economy/coin_manager.h"

#include "engine/store/preference_store.h"

#include <algorithm>
#include <limits>

namespace orbrush {
int CoinManager::GetCoins() const {
    return App().plainStore->GetInt(LOCAL_NUM_COINS_KEY, DEFAULT_STARTING_COINS);
}

void CoinManager::Store(int64_t coins) {
    App().plainStore->SetInt(LOCAL_NUM_COINS_KEY,
                             int(std::min<int64_t>(coins, std::numeric_limits<int>::max())));
    NumCoinsChanged();
}

void CoinManager::Add(int value) {
    if (value > 0)
        Store(int64_t(GetCoins()) + value);
}

void CoinManager::Set(int value) {
    if (value > 0)
        Store(value);
}

bool CoinManager::Subtract(int value) {
    if (value < 0 || GetCoins() < value)
        return false;
    Store(GetCoins() - value);
    return true;
}

void CoinManager::AddFlying(int value) {
    flying += value;
    Add(value);
}

void CoinManager::Arrived(int value) {
    flying -= value;
    NumCoinsChanged();
}

} // namespace orbrush
