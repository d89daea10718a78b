#pragma once

#include "game/economy/app_config.h"

#include <utility>
#include <vector>

namespace orbrush {

/// Shots for a continue, some of them special ones.
struct ContinueBubblePack {
    int normalBubbleCount;
    std::vector<AppConfig::BoosterPack> specialBubblePacks;

    ContinueBubblePack(int normalBubbleCount, std::vector<AppConfig::BoosterPack> specialBubblePacks)
        : normalBubbleCount(normalBubbleCount), specialBubblePacks(std::move(specialBubblePacks)) {}
};

} // namespace orbrush
