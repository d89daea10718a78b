#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Which season the game dresses up for. None yet.
class SeasonalPackManager : public ZibSingleton<SeasonalPackManager> {
public:
    bool IsChristmas = false;
};

} // namespace orbrush
