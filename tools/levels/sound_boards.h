#pragma once

#include "game/progress/level_files.h"
#include "tools/levels/logbook.h"

#include <set>
#include <string>

namespace orbrush::levels {

/// The boards that were played without a fault, so that a check plays only what has changed since then. They
/// are known to the program that played them: one that was built anew may judge otherwise.
class SoundBoards {
public:
    /// Without a file nothing is known, and nothing kept.
    SoundBoards(std::string file, const LevelFiles& files);

    /// All that a level's games depend on, as one number; 0 is none.
    static size_t NumberOf(int level, const MapData& mapData, const LogEntry& entry);
    bool Has(size_t number) const { return numbers.contains(number); }
    void Add(size_t number) { numbers.insert(number); }
    void Write() const;

private:
    const std::string file;
    size_t judge = 0; // the program with the rules that it has read
    std::set<size_t> numbers;
};

} // namespace orbrush::levels
