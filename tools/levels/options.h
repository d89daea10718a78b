#pragma once

#include <set>
#include <string>
#include <thread>
#include <vector>

namespace orbrush::levels {

/// What the command line asks for.
struct Options {
    std::vector<std::string> words; // the command and what belongs to it
    int seed = 7;
    int threads = int(std::max(1u, std::thread::hardware_concurrency()));
    int step = 1;       // from one level to the next
    std::set<int> only; // empty for all from the one to the other
    int games = 60;     // for `look`
    int stage = 1;      // these three for boards that are drawn to look at
    int level = 0;      // 0 for a usual one
    int rows = 9;
    int batch = 50; // levels that change places with each other
    std::string resources = "resources", sources = "tools/levels";
    std::string soundBoards; // the file that tells which ones needn't be played again; none plays all

    // The first and the last level that the command names; without them all.
    int From() const;
    int To() const;
    bool Wants(int level) const;
};

/// Words that can't be what they should be are an error that names them.
Options ReadOptions(int count, char** arguments);

} // namespace orbrush::levels
