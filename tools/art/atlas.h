#pragma once

#include "tools/art/picture.h"

#include <filesystem>
#include <vector>

namespace orbrush::art {

// Writes NAME.pixels, where each picture is packed by itself, and NAME.atlas, which tells where, in the form
// that engine/draw reads.
void WriteAtlas(const std::filesystem::path& folder, const std::string& name, std::vector<Picture> pictures);

// Whether both files are there, and as long as they were written.
bool IsWhole(const std::filesystem::path& folder, const std::string& name);

} // namespace orbrush::art
