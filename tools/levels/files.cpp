#include "tools/levels/files.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>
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

namespace {

std::string Fresh(const std::string& path) {
    return path + ".new";
}

void WriteFresh(const std::map<std::string, std::string>& texts) {
    try {
        for (const auto& [path, text] : texts)
            WriteFile(Fresh(path), text);
    } catch (...) {
        std::error_code ignored;
        for (const auto& [path, text] : texts)
            std::filesystem::remove(Fresh(path), ignored);
        throw;
    }
}

} // namespace

void ReplaceFiles(const std::map<std::string, std::string>& texts) {
    WriteFresh(texts);
    for (const auto& [path, text] : texts)
        std::filesystem::rename(Fresh(path), path);
}

void ReplaceTogether(const std::map<std::string, std::string>& texts, const std::string& plan) {
    std::string paths;
    for (const auto& [path, text] : texts)
        paths += path + '\n';
    WriteFresh(texts);
    ReplaceFiles({{plan, paths}}); // from here on it will be done
    FinishReplacing(plan);
}

void FinishReplacing(const std::string& plan) {
    if (!std::filesystem::exists(plan))
        return;
    std::istringstream paths(ReadFile(plan));
    for (std::string path; std::getline(paths, path);)
        if (std::filesystem::exists(Fresh(path)))
            std::filesystem::rename(Fresh(path), path);
    std::filesystem::remove(plan);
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
