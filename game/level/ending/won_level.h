#pragma once

#include "engine/reflect/describe.h"

#include <map>
#include <string>

namespace orbrush {

/// What there is to save of a level that was won.
struct WonLevel {
    int level = 0;
    int score = 0;                      // with all shots that were left over
    int stars = 0;                      // by that score
    int playCount = 0;                  // tries at the level, this one included
    bool isNewest = false;              // no higher level was open
    std::map<std::string, int> brought; // what others have to know of it, by names of their own

    // --- Known once it is saved
    int bestScore = 0;
    bool isRecord = false;   // better than an earlier win
    int newStars = 0;        // more than ever before
    bool hasGoldPin = false; // for a win at the first try
    bool opensNext = false;  // it was won for the first time

    int Brought(const std::string& name) const {
        const auto found = brought.find(name);
        return found == brought.end() ? 0 : found->second;
    }
    bool IsFirstTry() const { return isNewest && playCount <= 1; }

    static void Describe(Members& m) {
        m.Add("level", &WonLevel::level);
        m.Add("score", &WonLevel::score);
        m.Add("stars", &WonLevel::stars);
        m.Add("playCount", &WonLevel::playCount);
        m.Add("isNewest", &WonLevel::isNewest);
        m.Add("brought", &WonLevel::brought);
    }
};

} // namespace orbrush
