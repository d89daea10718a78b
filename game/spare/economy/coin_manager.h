#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"

namespace orbrush {

/// A purse beside the player's wallet (ItemManager), for whatever shall be counted apart from the game's
/// coins.
class CoinManager : public ZibSingleton<CoinManager> {
public:
    static constexpr int DEFAULT_STARTING_COINS = 10;
    static constexpr const char* LOCAL_NUM_COINS_KEY = "SampleCoinManagerKey";

    static constexpr Notice<> NumCoinsChanged;

    int GetCoins() const;
    /// Without those that still fly to the counter.
    int GetArrivedCoins() const { return GetCoins() - flying; }
    /// Less than one changes nothing.
    void Add(int value);
    void Set(int value);
    /// False, and nothing is taken, when there are too few.
    bool Subtract(int value);

    /// They are the player's at once, and counted before his eyes when they arrive.
    void AddFlying(int value);
    void Arrived(int value);

private:
    void Store(int64_t coins);
    int flying = 0;
};

} // namespace orbrush
