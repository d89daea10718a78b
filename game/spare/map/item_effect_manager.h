#pragma once

#include "game/core/singleton.h"

#include <functional>

namespace orbrush {

class MapRewardController;

/// The bursts of the map, by what they bring, and the buttons that they can fly to: `map/ItemEffects`.
class ItemEffectManager final : public ZibSingletonScene<ItemEffectManager> {
public:
    Ref<MapRewardController> piggyController, raidController, keyController, starController,
        goldPinController;
    Ref<Object> piggyDestination, raidDestination, keyDestination, tourneyDestination, seasonPassDestination,
        starDuelDestination, prismTide;

    /// No burst is part of the map's visit: it goes on at once.
    void Play(const std::function<void()>& onComplete) const {
        if (onComplete)
            onComplete();
    }

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
