#pragma once

#include <string>

namespace orbrush {

/// What older games have kept here of levels, by who the player was before there were accounts. It is taken
/// over once, when the service has been asked for the same.
struct OldScores {
    static constexpr const char* SCORE_MAP_PP_KEY = "ZibasScoreMapKey";
    static constexpr const char* MIGRATED_OLD_USERS_KEY = "ZibasScore.MIGRATED_OLD_USERS_KEY";

    static bool IsOldUserMigrated(const std::string& oldUser);
    static void MigrateMyOldCloudScore(const std::string& oldUser);
};

} // namespace orbrush
