#pragma once

#include "engine/draw/text.h"

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace orbrush {

/// Lets texts on the screen speak every language in turn, and notes what can't be read.
class TextTrial {
public:
    TextTrial();
    /// The game speaks English, and does so again afterwards. `place` tells where to look for a row that
    /// can't be read.
    void Try(const std::vector<Ref<Text>>& texts, const std::function<bool(const Text&)>& isAtRest,
             const std::function<std::string(const std::string& row)>& place);

    /// One line a fault: "templates/x.xml:12: Panel/PlayButton/Label ID_PLAY is cut in DE FR: Spielen".
    std::set<std::string> Faults() const;

private:
    struct Found {
        std::string place; // the first
        std::set<std::string> languages;
        std::string longest;
    };
    std::map<std::string, Found> faults; // by the text and what is wrong with it
    struct Limit {
        std::string path, problem;
    };
    std::vector<Limit> limits; // what tools/texts/limits.txt allows
};

} // namespace orbrush
