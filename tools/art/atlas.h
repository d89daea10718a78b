#pragma once

#include "tools/art/picture.h"

#include <filesystem>
#include <vector>

namespace orbrush::art {

// Writes NAME.pixels, where each picture is packed by itself, and NAME.atlas, which tells where, in the form
// that engine/draw reads.
void WriteAtlas(const std::filesystem::path& folder, const std::string& name, std::vector<Picture> pictures);

} // namespace orbrush::art
