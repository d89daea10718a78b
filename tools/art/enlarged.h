#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace orbrush::art {

// Pictures that the game also shows much larger than they were drawn: they get more pixels, or they would
// blur.
class Enlarged {
public:
    // A line each: a picture or a folder, and by how much. The file may be missing.
    Enlarged(const std::filesystem::path& file, const std::vector<std::string>& pictures);

    // How many pixels a picture has where others have one.
    int DetailOf(const std::string& picture) const;

private:
    struct Line {
        std::string name;
        int detail;
    };
    std::vector<Line> lines;
};

} // namespace orbrush::art
