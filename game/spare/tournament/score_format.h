#pragma once

#include <map>
#include <string>

namespace orbrush {

class Members;

/// The stars of each level, by its number. The newest result counts, also a worse one.
struct ScoreFormat {
    std::map<std::string, int> Stars;

    ScoreFormat& AddScore(const std::string& key, int value);
    int GetStars() const;
    static void Describe(Members& members);
};

} // namespace orbrush
