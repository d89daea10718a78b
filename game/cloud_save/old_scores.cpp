#include "game/cloud_save/old_scores.h"

#include "engine/store/obscured_store.h"
#include "game/cloud_save/cloud_scores.h"
#include "game/cloud_save/score_records.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {
namespace {

using Scores = ZibasScoreManager::LevelScores;

/// The oldest form has the bare score for each level.
std::map<std::string, Scores> ReadAll() {
    const std::string text = App().obscuredStore->GetText(OldScores::SCORE_MAP_PP_KEY);
    if (text.empty())
        return {};
    std::map<std::string, Scores> all;
    if (ZibJsonConvert::PopulateObject(text, all))
        return all;
    all.clear();
    for (const auto& [user, levels] :
         ZibJsonConvert::Deserialize<std::map<std::string, std::map<int64_t, int64_t>>>(text))
        for (const auto& [level, score] : levels)
            all[user][level] = {score, -1};
    return all;
}

std::vector<std::string> Migrated() {
    return ZibJsonConvert::DeserializeObscuredPrefs<std::vector<std::string>>(
        OldScores::MIGRATED_OLD_USERS_KEY);
}

} // namespace

bool OldScores::IsOldUserMigrated(const std::string& oldUser) {
    const std::vector<std::string> migrated = Migrated();
    return std::ranges::find(migrated, oldUser) != migrated.end();
}

void OldScores::MigrateMyOldCloudScore(const std::string& oldUser) {
    std::vector<ZibasScore> rows;
    const Scores scores = ReadAll()[oldUser];
    for (const auto& [level, best] : scores)
        rows.push_back(
            {.LevelId = level, .GoldPinRushLevel = best.GoldPinRushLevel, .ScoreValue = best.Score});
    ZibasScoreManager::Instance()->TakeOver(rows);
    std::vector<std::string> migrated = Migrated();
    migrated.push_back(oldUser);
    ZibJsonConvert::SerializeObscuredPrefs(MIGRATED_OLD_USERS_KEY, migrated);
}

} // namespace orbrush
