#include "game/tools/windows/config_debug_console.h"

#include "engine/base/text.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/net/download_text.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"
#include "game/progress/levels_config_downloader.h"
#include "game/progress/stored_grids.h"
#include "game/tools/windows/test_levels_cloud_config.h"
#include "game/ui/popup/toast.h"

#include <algorithm>
#include <filesystem>
#include <utility>

namespace orbrush {
namespace {

const ComponentName<ConfigDebugConsole> CONFIG_DEBUG_CONSOLE("ConfigDebugConsole");

std::filesystem::path Folder() {
    return std::filesystem::path(App().options.saves) / ConfigDebugConsole::FOLDER_NAME;
}

/// Empty when there is none.
std::string ReadLocal(const std::string& name) {
    return ReadFile(Folder() / name).value_or("");
}

std::string StoredTable(ConfigDebugConsole::Source source) {
    if (source == ConfigDebugConsole::CLOUD)
        return App().obscuredStore->GetText(LevelsConfigDownloader::PP_KEY);
    return App().plainStore->GetText(source == ConfigDebugConsole::DOWNLOADED
                                         ? ConfigDebugConsole::CONFIF_KEY
                                         : ConfigDebugConsole::CONFIG_KEY_INTERNAL);
}

} // namespace

void ConfigDebugConsole::OnCreated() {
    std::error_code error; // then there simply are no levels in it
    std::filesystem::create_directories(Folder(), error);
}

void ConfigDebugConsole::OnDisabled() {
    StoredGrids::UseDownloadedLevel() = false;
    currentConfig = LOCAL;
    if (std::exchange(hasChanged, false) && LevelsConfigDownloader::HasInstance())
        GlobalData::LoadLevelData(true);
}

// --- The window

void ConfigDebugConsole::Show() {
    ShowTables();
    ShowGrids();
    ShowCloud();
}

void ConfigDebugConsole::ShowTables() {
    Heading("Levels Config");
    Field(configURL, "Address of a table", true);
    if (Button("Download")) {
        DownloadUrlCsv();
        DownloadInternalCsv();
    }
    NewRow();
    constexpr std::pair<const char*, Source> SOURCES[] = {{"Use Downloaded", DOWNLOADED},
                                                          {"Use Cloud", CLOUD},
                                                          {"Use Local", LOCAL},
                                                          {"Use Internal", INTERNAL}};
    for (const auto& [caption, source] : SOURCES)
        if (Choice(caption, currentConfig == source) && currentConfig != source)
            UseTable(source);
    Label("In use: version " + std::to_string(LevelsConfigDownloader::Instance()->levelConfigVersion) +
          " of " + std::to_string(GlobalData::LevelConfigDataMap().size()) + " levels");
    Label("info: " + errorStr);
}

void ConfigDebugConsole::ShowGrids() {
    Heading("Levels");
    Field(levelNumber, "Level");
    Field(levelURL, "Address", true);
    if (Button("Download"))
        DownloadUrlLevel();
    NewRow();
    Field(from, "From");
    Field(to, "To");
    if (Button("Download From\n Intrnal"))
        DownloadFromInternalFolder();
    NewRow();
    bool& useDownloaded = StoredGrids::UseDownloadedLevel();
    if (Choice("Use Local Levels", !useDownloaded))
        useDownloaded = false;
    if (Choice("Use Downloaded Levels", useDownloaded))
        useDownloaded = true;
}

void ConfigDebugConsole::ShowCloud() {
    Heading("As the makers' server has it");
    if (Button("TestCloudnow"))
        LevelsConfigDownloader::Instance()->DownloadNow();
    if (Button("TestLocalNow")) {
        TestLevelsCloudConfig::TestLocalNow();
        hasChanged = true;
    }
    if (Button("CopyS3Local"))
        errorStr = TestLevelsCloudConfig::CopyS3Local();
}

// --- Tables

void ConfigDebugConsole::DownloadUrlCsv() {
    if (configURL.empty())
        return;
    DownloadText::Instance()->Download(
        configURL,
        [self = Ref<ConfigDebugConsole>(this)](const std::string& text) {
            if (!self)
                return;
            self->errorStr = "File Downloaded";
            ZibLog::Info(text);
            if (!text.empty())
                App().plainStore->SetText(CONFIF_KEY, text);
        },
        false);
}

void ConfigDebugConsole::DownloadInternalCsv() {
    if (const std::string text = ReadLocal("GameLevelsConfig.csv"); !text.empty())
        App().plainStore->SetText(CONFIG_KEY_INTERNAL, text);
}

void ConfigDebugConsole::UseTable(Source source) {
    currentConfig = source;
    hasChanged = true;
    errorStr.clear();
    UpdateConfigFile();
}

/// Levels that the chosen table lacks stay as they are built in, as with any table that players get.
void ConfigDebugConsole::UpdateConfigFile() {
    LevelConfigFileData table = LevelFiles(App().options.resources).ReadTable();
    if (currentConfig != LOCAL) {
        const std::string text = StoredTable(currentConfig);
        LevelConfigFileData chosen = ParseLevelConfig(text, "the chosen table");
        if (text.empty())
            errorStr =
                currentConfig == DOWNLOADED ? "Download the file first" : "Cloud CSV is not downloaded yet";
        else if (!chosen.faults.empty())
            errorStr = chosen.faults.front();
        if (!chosen.Data.empty()) {
            chosen.Data.merge(table.Data);
            table = std::move(chosen);
        }
    }
    LevelsConfigDownloader::Instance()->levelConfigVersion = table.Version;
    GlobalData::LevelDataLoaded(std::move(table.Data));
}

// --- Grids

void ConfigDebugConsole::DownloadUrlLevel() {
    const int level = NumberIn(levelNumber);
    if (levelURL.empty())
        return;
    if (level < 1) {
        errorStr = "Which level is it?";
        return;
    }
    DownloadText::Instance()->Download(
        levelURL,
        [self = Ref<ConfigDebugConsole>(this), level](const std::string& text) {
            if (!self)
                return;
            self->errorStr = "File Downloaded";
            if (!text.empty())
                StoredGrids::Keep(level, text);
            ZibToast::Instance()->Show("Downloaded");
        },
        false);
}

void ConfigDebugConsole::DownloadFromInternalFolder() {
    const int first = NumberIn(from), last = std::min(NumberIn(to), GlobalData::MAX_LEVEL);
    if (first < 1 || last < first)
        return;
    for (int level = first; level <= last; ++level)
        if (const std::string grid = ReadLocal("config_level_data_" + std::to_string(level) + ".txt");
            !grid.empty())
            StoredGrids::Keep(level, grid);
    ZibToast::Instance()->Show("Saved");
}

} // namespace orbrush
