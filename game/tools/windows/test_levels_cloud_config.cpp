#include "game/tools/windows/test_levels_cloud_config.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "game/core/log.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"
#include "game/progress/levels_config_downloader.h"

#include <cstdio>
#include <filesystem>

namespace orbrush {
namespace {

namespace fs = std::filesystem;

bool AreSame(const fs::path& one, const fs::path& other) {
    return fs::exists(one) && ReadFile(one) == ReadFile(other);
}

std::string Stamp() {
    const DateTime now = App().DeviceTime().ToLocal();
    char text[32];
    std::snprintf(text, sizeof text, "%02d%02d%02d%02d%02d%02d", now.Year() % 100, now.Month(), now.Day(),
                  now.Hour(), now.Minute(), now.Second());
    return text;
}

std::string Copy(const fs::path& table, const fs::path& mirror) {
    if (AreSame(mirror, table))
        return "Local files are same. No need to copy: " + mirror.string();
    fs::create_directories(mirror.parent_path());
    if (fs::exists(mirror)) {
        const std::string backup = mirror.string() + "- " + Stamp();
        ZibLog::Info("Backing original file to : " + backup);
        fs::copy_file(mirror, backup, fs::copy_options::overwrite_existing);
    }
    fs::copy_file(table, mirror, fs::copy_options::overwrite_existing);
    return "Copying to : " + mirror.string();
}

} // namespace

void TestLevelsCloudConfig::TestLocalNow() {
    LevelsConfigDownloader& downloader = *LevelsConfigDownloader::Instance();
    downloader.CanLoadFromCloud = false;
    GlobalData::LoadLevelData(true);
    downloader.CanLoadFromCloud = true;
}

std::string TestLevelsCloudConfig::CopyS3Local() {
    ZibLog::Info("-----COPYING-----");
    std::string result;
    try {
        result = Copy(LevelFiles(App().options.resources).TablePath(),
                      App().options.saves + "/service" + LevelsConfigDownloader::CLOUD_PATH);
    } catch (const fs::filesystem_error& error) {
        result = error.what();
    }
    ZibLog::Info(result);
    ZibLog::Info("----------");
    return result;
}

} // namespace orbrush
