#pragma once

#include "game/core/singleton.h"

#include <optional>
#include <string>
#include <string_view>

namespace orbrush {

class Members;

/// Whether there is a newer version of the game: from a table on the makers' server, read twice a day.
class AppVersionReader : public ZibSingleton<AppVersionReader> {
public:
    bool UpdateAvailable = false;
    bool ForceUpdateRequired = false; // this version is too old to go on
    bool IsFutureVersion = false;     // newer than the table knows

    /// Compares part by part, "1.9" below "1.10", and "1.2" below "1.2.0". False for what is no version.
    static bool IsLessThan(const std::string& current, const std::string& target);
    static std::string GetMyPlatform();
    static bool IsBetaVersion() { return false; } // this build is for everybody
    static std::string GetMyGameId();

    void Init() override;
    void RefreshPause() override;

private:
    static constexpr int LOAD_REFRESH_HOURS = 12;
    static constexpr const char* PP_KEY_APP_VERSION_CSV = "AppVersionReader.AppVersionKey";
    static constexpr const char* EVENT_LOAD_APPVERSION_CSV = "AppVersionReader.EVENT_LOAD_APPVERSION_CSV";

    struct AppVersionInfo {
        std::string MinimumVersionRequired, LatestGameVersion;
        static void Describe(Members& members);
    };

    void FileDownloaded(const std::string& csv);
    static std::optional<AppVersionInfo> ParseAppVersionCsv(std::string_view csv);
    void SetUpdateInfo(const AppVersionInfo& info);
};

} // namespace orbrush
