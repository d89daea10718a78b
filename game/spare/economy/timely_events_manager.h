#pragma once

#include "engine/base/date_time.h"
#include "game/spare/core/obscured.h"

#include <string>
#include <vector>

namespace orbrush {

/// Small bonuses that come again after a while, also over the end of the game.
class TimelyEventsManager {
public:
    enum BonusEvents { None, Life };
    struct BonusEventState {
        BonusEvents eventName = None;
        ObscuredInt numCoins = 0;
        DateTime nextTime;
        std::string key; // in the player's saves; none: it isn't kept
        float refreshDelayInSeconds = 0;
    };
    static constexpr const char* LIFE_KEY = "LIFE_KEY";
    static constexpr float LIFE_TIME = 1000; // seconds

    static std::vector<BonusEventState>& BonusEventInfo();
    static DateTime GetNextFireTime(int bonusEventValue);
    static bool CheckVisibility(int bonusEventValue);
    /// It was taken.
    static void ResetTime(int eventName);
};

} // namespace orbrush
