#pragma once

#include "game/tools/windows/tester_window.h"

namespace orbrush {

/// Chooses where the levels come from: their table as a whole, and the grids of single ones. Players' levels
/// come back when the console goes.
class ConfigDebugConsole final : public TesterWindow {
public:
    // Further tables, beside the built-in one and that of LevelsConfigDownloader
    static constexpr const char *CONFIF_KEY = "LevelConfig_URL",
                                *CONFIG_KEY_INTERNAL = "LevelConfig_INTERNAL";
    /// In the player's folder. A table in it is called GameLevelsConfig.csv, a grid config_level_data_12.txt.
    static constexpr const char* FOLDER_NAME = "LocalLevels";
    enum Source { LOCAL, CLOUD, DOWNLOADED, INTERNAL };

    std::string configURL, levelURL;   // of a table, of a grid
    std::string levelNumber, from, to; // of which levels
    std::string errorStr;              // what the tester should know

    void DownloadUrlCsv();
    void DownloadInternalCsv();
    void DownloadUrlLevel();
    void DownloadFromInternalFolder();
    void UseTable(Source source);

    void OnCreated() override;
    void OnDisabled() override;

private:
    void Show() override;
    void ShowTables();
    void ShowGrids();
    void ShowCloud();
    void UpdateConfigFile();

    Source currentConfig = LOCAL;
    bool hasChanged = false; // the table in use, which may be the built-in one where players have a newer one
};

} // namespace orbrush
