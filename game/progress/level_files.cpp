#include "game/progress/level_files.h"

#include "engine/base/log.h"

#include <fstream>
#include <sstream>

namespace orbrush {
namespace {

bool ReadText(const std::string& path, std::string& text, std::vector<std::string>* faults) {
    std::ifstream file(path, std::ios::binary);
    if (!file) {
        LogError(path + ": can't be read");
        if (faults)
            faults->push_back(path + ": can't be read");
        return false;
    }
    std::ostringstream stream;
    stream << file.rdbuf();
    text = std::move(stream).str();
    return true;
}

} // namespace

std::string LevelFiles::GridPath(int level) const {
    return folder + "Levels/config_level_data_" + std::to_string(level) + ".csv";
}

LevelConfigFileData LevelFiles::ReadTable(const std::string& path) {
    LevelConfigFileData data;
    std::string text;
    if (ReadText(path, text, &data.faults))
        data = ParseLevelConfig(text, path);
    return data;
}

bool LevelFiles::ReadPointRules(PointRules& rules, std::vector<std::string>* faults) const {
    std::string text;
    return ReadText(PointRulesPath(), text, faults) && rules.Parse(text, PointRulesPath(), faults);
}

bool LevelFiles::ReadGrid(int level, MapData& mapData, std::vector<std::string>* faults) const {
    std::string text;
    return ReadText(GridPath(level), text, faults) && mapData.LoadData(text, GridPath(level), faults);
}

} // namespace orbrush
