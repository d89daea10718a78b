#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// What can be bought with money. Nothing yet.
class BillingManager : public ZibSingleton<BillingManager> {
public:
    /// What a product holds.
    struct Currency {
        int Gold = 0, Diamond = 0;
        int Bomb = 0, Colorful = 0, Lightning = 0, Fireball = 0; // boosters
        int Hearts = 0, InfiniteLifeHours = 0;
    };
};

} // namespace orbrush
