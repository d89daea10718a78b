#include "game/tournament/waiting_stars.h"

#include "engine/store/obscured_store.h"
#include "game/core/time/unbiased_time.h"

#include <algorithm>

namespace orbrush {

void WaitingStars::Stars::Describe(Members& m) {
    m.Add("stars", &Stars::stars);
    m.Add("won", &Stars::won);
}

/// A wrong clock may have dated them ahead.
void WaitingStars::Load() {
    levels = ZibJsonConvert::DeserializeObscuredPrefs<std::map<std::string, Stars>>(PP_KEY);
    for (auto& [level, each] : levels)
        each.won = std::min(each.won, ZibUnbiasedTime::UtcNow());
}

void WaitingStars::Save() const {
    if (levels.empty())
        App().obscuredStore->DeleteKey(PP_KEY);
    else
        ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, levels);
}

void WaitingStars::Add(const std::string& level, int stars, DateTime won) {
    Stars& known = levels[level];
    known = {std::max(known.stars, stars), won};
    Save();
}

CustomScore WaitingStars::Of(const std::optional<TourneyInfo>& tourney) const {
    CustomScore score;
    for (const auto& [level, each] : levels)
        if (!tourney || (tourney->StartDate <= each.won && each.won < tourney->EndDate))
            score.AddScore(level, each.stars);
    return score;
}

void WaitingStars::Drop(const CustomScore& known) {
    if (std::erase_if(levels,
                      [&](const auto& each) { return known.GetValue(each.first, 0) >= each.second.stars; }))
        Save();
}

void WaitingStars::DropBefore(DateTime date) {
    if (std::erase_if(levels, [&](const auto& each) { return each.second.won < date; }))
        Save();
}

} // namespace orbrush
