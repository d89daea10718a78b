#pragma once

#include "game/core/kinds/theme_code.h"
#include "game/core/singleton.h"

namespace orbrush {

/// Which season the game dresses up for. None yet.
class SeasonalPackManager : public ZibSingleton<SeasonalPackManager> {
public:
    enum PackType {
        NONE,
        WELCOME,
        PREMIUM,
        INDEPENDENCE,
        CHRISTMAS,
        VALENTINES,
        EASTER,
        ENVIRONMENTDAY,
        HALLOWEEN
    };

    ThemeCode season = ThemeCode::Regular;
    bool IsChristmas = false;
};

} // namespace orbrush
