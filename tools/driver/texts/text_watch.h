#pragma once

#include "tools/driver/texts/text_trial.h"

#include <map>
#include <string>

namespace orbrush {

/// Watches a game that is played in English. Whatever comes to rest on the screen is tried in all languages,
/// once.
class TextWatch {
public:
    std::string place; // in the script, for whoever has to find the screen again

    void Step();
    std::set<std::string> Faults() const { return trial.Faults(); }

private:
    void Look();
    struct Stand {
        Vec2 at, corner; // in pixels
    };
    std::map<const Text*, Stand> stands; // of all texts, at the last look
    std::set<std::string> tried;         // objects with the rows that they showed
    TextTrial trial;
    int steps = 0;
};

} // namespace orbrush
