#pragma once

#include "game/core/singleton.h"
#include "game/progress/level_table.h"

#include <string>

namespace orbrush {

/// Fetches a newer level table from the makers' server now and then, and chooses between it and the built-in
/// one.
class LevelsConfigDownloader : public ZibSingleton<LevelsConfigDownloader> {
public:
    static constexpr double REFRESH_HOURS = 6;
    static constexpr const char* PP_KEY = "LevelConfigKeyGameLevelsConfig";
    static constexpr const char* PP_LAST_FETCH_DATE = "LevelConfigFetchDateGameLevelsConfig";
    static constexpr const char* CLOUD_PATH = "/orbrush/gameconfig/GameLevelsConfig.csv";

    bool CanLoadFromCloud = true; // off while a tester looks at the built-in levels
    int levelConfigVersion = 0;   // of the table in use

    /// The table to play by.
    LevelConfigFileData GetRawData();
    void DownloadNow();
    void FileDownloaded(const std::string& fileText);
    void DeleteCache();

    void Init() override;
    void RefreshPause() override { Init(); }
};

} // namespace orbrush
