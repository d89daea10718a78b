#pragma once

#include "tools/art/picture.h"

#include <filesystem>
#include <vector>

namespace orbrush::art {

constexpr int PAGE_SIZE = 2048;

struct Place {
    int page, x, y;
};

// Finds room for rectangles on as few pages as it can; `pages` gets the used size of each.
std::vector<Place> Pack(const std::vector<std::pair<int, int>>& sizes,
                        std::vector<std::pair<int, int>>& pages);

// Writes NAME-0.page ... and NAME.atlas, in the form that engine/draw reads.
void WriteAtlas(const std::filesystem::path& folder, const std::string& name, std::vector<Picture> pictures);

} // namespace orbrush::art
