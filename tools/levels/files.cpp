#include "tools/levels/files.h"

#include <filesystem>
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

void ReplaceFiles(const std::map<std::string, std::string>& texts) {
    const auto fresh = [](const std::string& path) { return path + ".new"; };
    try {
        for (const auto& [path, text] : texts)
            WriteFile(fresh(path), text);
    } catch (...) {
        std::error_code ignored;
        for (const auto& [path, text] : texts)
            std::filesystem::remove(fresh(path), ignored);
        throw;
    }
    for (const auto& [path, text] : texts)
        std::filesystem::rename(fresh(path), path);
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
