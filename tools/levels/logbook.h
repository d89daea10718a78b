#pragma once

#include "tools/levels/workshop.h"

#include <map>

namespace orbrush::levels {

/// What is known of a finished level, beside its grid file.
struct LogEntry {
    int variant = 0;
    std::string idea;
    Effort effort = Effort::EASY;
    int stage = 0;
    float factor = 0, miss = 0;
    LevelConfigData row;
    Figures figures;
};

/// Whether a level must not be harder than the end of its world. The first worlds are mild all over, and what
/// practises a new piece has a small board of its own.
bool IsEasierThanEnd(int level);
/// Where the average player wins that often, the end of a world is no end.
bool IsTooEasyForEnd(int level, float average);
constexpr int EndOfWorld(int level) {
    return (level + WORLD - 1) / WORLD * WORLD;
}

/// The file in which every finished level has its line, so that a run that was stopped goes on with those
/// that are missing. A damaged line is an error that names it: else its level would be drawn anew.
class Logbook {
public:
    explicit Logbook(std::string path);
    const std::map<int, LogEntry>& Entries() const { return entries; }
    std::map<int, std::string> Ideas() const;   // by level
    void Add(int level, const LogEntry& entry); // and to the file at once
    void Write() const;                         // all anew, in order
    const std::string& Path() const { return path; }
    std::string Text() const; // that Write writes
    /// Each of these levels gets what is known of another one. The file stays as it is.
    void Exchange(const std::map<int, int>& sources);

    /// Lets no planned level become harder than the end of its world, as that was measured.
    void KeepBelowEnds(std::vector<LevelPlan>& plans) const;

private:
    std::string path;
    std::map<int, LogEntry> entries;
};

} // namespace orbrush::levels
