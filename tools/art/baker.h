#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace orbrush::art {

// Every drawing of the art folder but the kit's, by name: "ui/button_green".
std::vector<std::string> DrawingNames(const std::filesystem::path& artFolder);

// Brings the atlases in OUTPUT/<scale>/ up to date and gives the number of those that it wrote.
// Every mistake in a drawing is collected: the ArtError names them all, a line each.
int BakeAtlases(const std::filesystem::path& artFolder, const std::filesystem::path& output,
                const std::vector<std::string>& scales);

} // namespace orbrush::art
