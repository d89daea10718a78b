#pragma once

#include "game/progress/map_data.h"

#include <string>
#include <vector>

namespace orbrush::levels {

struct SheetEntry {
    std::string title, idea, note;
    MapData mapData;
};
/// Draws levels side by side as coloured dots, to judge them at a glance. A heading may stand above them.
void DrawSheet(const std::vector<SheetEntry>& entries, int columns, const std::string& path,
               const std::string& heading = "");

} // namespace orbrush::levels
