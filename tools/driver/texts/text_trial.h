#pragma once

#include "engine/draw/text.h"

#include <functional>
#include <map>
#include <set>
#include <string>

namespace orbrush {

/// Lets a part of the screen speak every language in turn, and notes what can't be read.
class TextTrial {
public:
    /// The game speaks English, and does so again afterwards. `where` begins each line about this part.
    void Try(const Object& part, const std::function<std::string(const Text&, const std::string& row)>& where,
             const std::function<bool(const Text&)>& isAtRest);

    /// One line a fault: "templates/x.xml:12: ID_PLAY is cut in DE FR: Spielen".
    std::set<std::string> Faults() const;

private:
    struct Found {
        std::string languages, longest;
    };
    std::map<std::string, Found> faults; // by all but the languages
};

} // namespace orbrush
