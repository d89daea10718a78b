/*
 * Keeps star counts by level key and sums them anew on each call; AddScore returns its own object
 * so that calls can be chained.
 */
#include "game/spare/tournament/score_format.h"

#include "engine/reflect/describe.h"

namespace orbrush {

void ScoreFormat::Describe(Members& m) {
    m.Add("Stars", &ScoreFormat::Stars);
}

ScoreFormat& ScoreFormat::AddScore(const std::string& key, int value) {
    Stars[key] = value;
    return *this;
}

int ScoreFormat::GetStars() const {
    int total = 0;
    for (const auto& [level, stars] : Stars)
        total += stars;
    return total;
}

} // namespace orbrush
