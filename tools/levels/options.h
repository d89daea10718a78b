#pragma once

#include "tools/levels/journey.h"

#include <set>
#include <string>
#include <thread>
#include <vector>

namespace orbrush::levels {

/// What the command line asks for.
struct Options {
    std::vector<std::string> words;
    int seed = 7, threads = int(std::thread::hardware_concurrency()), games = 60, step = 1, stage = 1,
        level = 0, rows = 9;
    std::string resources = "resources", sources = "tools/levels";

    int From() const { return words.size() > 1 ? std::stoi(words[1]) : 1; }
    int To() const { return words.size() > 2 ? std::stoi(words[2]) : LEVELS; }
    std::set<int> only; // empty for all from the one to the other
    bool Wants(int level) const {
        return level >= From() && level <= To() && (level - From()) % step == 0 &&
               (only.empty() || only.count(level));
    }
};

} // namespace orbrush::levels
