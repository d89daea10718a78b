#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace orbrush {

/// Leaves a trail that accompanies every crash report, and reports what the game has survived.
class ZibFirebaseCrashlytics {
public:
    enum class LogType { Log, Warning, Error, Exception };

    static void SendLog(const std::string& text);
    static void LastActivity(const std::string& activity);
    static void LastUIScreen(const std::string& screen);
    static void LastUIPopup(const std::string& popupName); // whose template was asked for
    static void LastWindow(const std::string& path);       // that was opened, also when it was kept

    /// Facts that are looked up anew for each scene and each report. Who knows them stands above this.
    using Fact = std::pair<std::string, std::function<std::string()>>;
    static std::vector<Fact>& DefaultCustomKeys() { return State().facts; }
    static void SceneLoaded() { SetDefaultCustomKeys(); }

    /// Errors and exceptions only.
    static void SendReport(const std::string& logString, const std::string& stackTrace, LogType type);
    static bool& IsCrashlyticsEnabled() { return State().isEnabled; }

private:
    struct Trail {
        std::vector<Fact> facts;
        bool isEnabled = true;
    };
    static Trail& State();
    static void SetCustomKey(const std::string& key, const std::string& value);
    static void SetDefaultCustomKeys();
};

} // namespace orbrush
