#pragma once

#include "game/progress/level_table.h"
#include "game/progress/map_data.h"

#include <string>
#include <vector>

namespace orbrush {

/// What is wrong with a level as it stands, without playing it: unknown bubbles, cells that hang on
/// nothing, a board that would not fit its walls, stars out of order ... Empty when it is sound.
std::vector<std::string> CheckLevel(const MapData& mapData, const LevelConfigData& row);

} // namespace orbrush
