#include "game/season_pass/past_seasons.h"

#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {
namespace {

using Records = std::vector<PlayerPassProgress>; // the one that was left last stands last

Records All() {
    return ZibJsonConvert::DeserializeObscuredPrefs<Records>(PastSeasons::PP_KEY);
}

void Save(const Records& records) {
    ZibJsonConvert::SerializeObscuredPrefs(PastSeasons::PP_KEY, records);
}

} // namespace

void PastSeasons::Keep(const PlayerPassProgress& left) {
    if (left.CurrentSeasonMonth == 0)
        return;
    Records records = All();
    std::erase_if(records, [&](const PlayerPassProgress& each) { return each.IsOf(left.Season()); });
    records.push_back(left);
    if (records.size() > MOST)
        records.erase(records.begin());
    Save(records);
}

std::optional<PlayerPassProgress> PastSeasons::Last() {
    const Records records = All();
    return records.empty() ? std::nullopt : std::optional(records.back());
}

PlayerPassProgress PastSeasons::Continue(PassSeason season) {
    Records records = All();
    const auto known =
        std::ranges::find_if(records, [&](const PlayerPassProgress& each) { return each.IsOf(season); });
    PlayerPassProgress progress;
    if (known == records.end()) {
        progress.StartNewSeason(season);
        return progress;
    }
    progress = *known;
    records.erase(known);
    Save(records);
    return progress;
}

} // namespace orbrush
