#pragma once

#include "engine/base/log.h"
#include "game/core/crashlytics.h"
#include "game/core/singleton.h"

#include <string>

namespace orbrush {

/// Tells the reports on which screen the player is, hands errors of the log to the crash reports, and has
/// everything from afar fetched anew when the game was updated.
class ZibGoogleAnalytics : public ZibSingleton<ZibGoogleAnalytics> {
public:
    static constexpr const char* DEFAULT_SCREEN_NAME = "DefaultScreen"; // never reported
    static constexpr const char* AppVersionKey = "Version";

    void SetScreen(const std::string& screenName);
    static bool IsValidScreen(const std::string& name) {
        return !name.empty() && name != DEFAULT_SCREEN_NAME;
    }
    /// Of the configurations. Without `reDownloadNow` they come with the next session.
    static void DeleteCache(bool reDownloadNow);

    void Init() override;
    void Save() override;
    void RefreshPause() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    using LogType = ZibFirebaseCrashlytics::LogType;
    static constexpr size_t LONGEST_STACK = 2000, CUT_STACK = 1000; // letters

    void OnSceneLoaded(Scene& scene, bool isAdded);
    void HandleLog(const std::string& logString, const std::string& stackTrace, LogType type);
    void CheckVersion();

    int logListener = 0;
    bool isReporting = false; // an error in the middle of that isn't reported, too
    std::string lastHit;
};

} // namespace orbrush
