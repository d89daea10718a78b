#pragma once

#include <deque>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// Reports of what went wrong, a file each in the player's folder, and what accompanies them: the last things
/// that happened, and facts by key. Nothing leaves this machine, and none of it says who the player is.
/// Reached by App().Service<CrashReports>().
class CrashReports {
public:
    static constexpr const char* FOLDER = "crash_reports";
    static constexpr size_t KEPT_REPORTS = 20; // of each kind

    CrashReports();
    /// Also reports the death of the process. For programs, not for tests that run many games in one process.
    void CatchCrashes();

    void AddLine(const std::string& line);
    void SetKey(const std::string& key, const std::string& value);
    void SetCollection(bool on) { isCollecting = on; }
    /// What the game has survived, with the functions that led there. It is on the disk when this returns.
    void Report(const std::string& text, const std::string& stack);

    const std::deque<std::string>& Lines() const { return lines; }
    const std::map<std::string, std::string>& Keys() const { return keys; }
    const std::filesystem::path& Folder() const { return folder; }

private:
    std::string Trail() const;
    void FinishCrashes();
    void DropOldest(const std::string& kind);
    std::vector<std::filesystem::path> Files(const std::string& kind) const;
    std::filesystem::path NewFile(const std::string& kind, const std::string& ending);

    static constexpr size_t KEPT_LINES = 200, LONGEST_LINE = 200, LONGEST_TEXT = 2000;
    std::filesystem::path folder;
    std::deque<std::string> lines;
    std::map<std::string, std::string> keys;
    bool isCollecting = true, catchesCrashes = false;
};

} // namespace orbrush
