#pragma once

#include "tools/art/kit.h"

#include <filesystem>
#include <utility>
#include <vector>

namespace orbrush::art {

// Draws pictures side by side, on a light and on a dark ground, for the artist's eye.
void DrawSheet(const std::filesystem::path& file,
               const std::vector<std::pair<std::string, Drawing>>& drawings, double scale);

} // namespace orbrush::art
