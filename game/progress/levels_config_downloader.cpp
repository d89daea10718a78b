#include "game/progress/levels_config_downloader.h"

#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/core/net/download_text.h"
#include "game/core/store/preferences.h"
#include "game/core/time/mended_dates.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"

namespace orbrush {

/// A clock that was wrong may have left a date far ahead.
void LevelsConfigDownloader::Init() {
    const bool hasCopy = !App().obscuredStore->GetText(PP_KEY).empty();
    const DateTime fetched = ZibPlayerPrefs::GetDate(PP_LAST_FETCH_DATE);
    if (!hasCopy || IsLongAgo(fetched, App().DeviceTime(), TimeSpan::FromHours(REFRESH_HOURS)))
        DownloadNow();
}

void LevelsConfigDownloader::DownloadNow() {
    DownloadText::Instance()->Download(
        Addresses::Get().dataServer + CLOUD_PATH,
        [self = Ref<LevelsConfigDownloader>(this)](const std::string& text) {
            if (self)
                self->FileDownloaded(text);
        },
        true);
}

/// What is no table, such as the page on which a hotel asks who is there, leaves the last one in its place.
void LevelsConfigDownloader::FileDownloaded(const std::string& fileText) {
    if (fileText.empty() || ParseLevelConfig(fileText, "downloaded level table").Version == 0)
        return;
    App().obscuredStore->SetText(PP_KEY, fileText);
    ZibPlayerPrefs::SetDate(PP_LAST_FETCH_DATE, App().DeviceTime());
    GlobalData::LoadLevelData(true);
}

void LevelsConfigDownloader::DeleteCache() {
    App().obscuredStore->DeleteKey(PP_KEY);
    App().plainStore->DeleteKey(PP_LAST_FETCH_DATE);
}

LevelConfigFileData LevelsConfigDownloader::GetRawData() {
    const std::string downloaded = CanLoadFromCloud ? App().obscuredStore->GetText(PP_KEY) : "";
    LevelConfigFileData table = LevelFiles(App().options.resources).ReadTable();
    const int builtIn = table.Version;
    if (!downloaded.empty())
        table = ChooseLevelConfig(std::move(table), downloaded);
    levelConfigVersion = table.Version;
    ZibLog::Info("Level table " + std::to_string(table.Version) +
                 (table.Version == builtIn ? ", the built-in one" : ", downloaded"));
    return table;
}

} // namespace orbrush
