#pragma once

#include <deque>
#include <map>
#include <string>

namespace orbrush {

/// What a report of a crash carries with it: the last things that happened, and facts by key.
/// Reached by App().Service<CrashReports>().
class CrashReports {
public:
    void AddLine(std::string line) {
        lines.push_back(std::move(line));
        if (lines.size() > KEPT_LINES)
            lines.pop_front();
    }
    void SetKey(const std::string& key, const std::string& value) { keys[key] = value; }

    const std::deque<std::string>& Lines() const { return lines; }
    const std::map<std::string, std::string>& Keys() const { return keys; }

private:
    static constexpr size_t KEPT_LINES = 200;
    std::deque<std::string> lines;
    std::map<std::string, std::string> keys;
};

} // namespace orbrush
