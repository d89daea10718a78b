#include "tools/levels/files.h"

#include <fstream>
#include <iterator>
#include <stdexcept>

namespace orbrush::levels {

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw std::runtime_error(path + ": can't be read");
    return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const std::string& path, const std::string& text) {
    std::ofstream file(path, std::ios::binary);
    file << text;
    if (!file.flush())
        throw std::runtime_error(path + ": can't be written");
}

PointRules ReadPointRules(const LevelFiles& files) {
    PointRules rules;
    if (!files.ReadPointRules(rules))
        throw std::runtime_error(files.PointRulesPath() + ": can't be read");
    return rules;
}

MapData ReadBoard(const std::string& path) {
    MapData mapData;
    std::vector<std::string> faults;
    if (!mapData.LoadData(ReadFile(path), path, &faults) && faults.empty())
        faults.push_back(path + ": there is no bubble in it");
    if (!faults.empty())
        throw std::runtime_error(faults.front());
    return mapData;
}

} // namespace orbrush::levels
