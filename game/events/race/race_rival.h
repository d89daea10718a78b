#pragma once

#include "game/events/race/race_record.h"

namespace orbrush::MultiplayerRace {

/// Invents the rivals of a race, each with the times at which they get ahead.
class RaceRival {
public:
    static std::vector<BasePlayer> Draw(int startLevel, bool isForBeginners,
                                        const std::vector<std::string>& countries);
};

} // namespace orbrush::MultiplayerRace
