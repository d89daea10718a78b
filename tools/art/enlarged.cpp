#include "tools/art/enlarged.h"

#include "tools/art/source.h"

#include <algorithm>
#include <fstream>
#include <sstream>

namespace orbrush::art {

namespace {

constexpr int MOST = 4;

bool IsWithin(const std::string& picture, const std::string& name) {
    return picture == name || picture.starts_with(name + "/");
}

} // namespace

Enlarged::Enlarged(const std::filesystem::path& file, const std::vector<std::string>& pictures) {
    std::ifstream stream(file);
    int number = 0;
    for (std::string text; std::getline(stream, text);) {
        ++number;
        std::istringstream words(text.substr(0, text.find('#')));
        Line line;
        if (!(words >> line.name))
            continue;
        const std::string place = file.string() + ":" + std::to_string(number) + ": ";
        if (!(words >> line.detail) || line.detail < 2 || line.detail > MOST)
            throw ArtError(place + "after the name stands a number from 2 to " + std::to_string(MOST));
        if (std::ranges::none_of(pictures, [&](auto& picture) { return IsWithin(picture, line.name); }))
            throw ArtError(place + "no picture or folder '" + line.name + "'");
        lines.push_back(std::move(line));
    }
}

int Enlarged::DetailOf(const std::string& picture) const {
    const auto line = std::ranges::find_if(lines, [&](auto& l) { return IsWithin(picture, l.name); });
    return line == lines.end() ? 1 : line->detail;
}

} // namespace orbrush::art
