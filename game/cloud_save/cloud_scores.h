#pragma once

#include "game/cloud_save/score_records.h"
#include "game/core/singleton.h"

#include <deque>
#include <map>
#include <vector>

namespace orbrush {

/// What the makers' service is known to hold of an account's levels, and the way of that into the player's
/// own progress. Progress belongs to the device; what is known of the cloud is kept for each account.
class ZibasScoreManager : public ZibSingleton<ZibasScoreManager> {
public:
    static constexpr const char* MY_SCORE_MAP_PP_KEY = "ZibasScore.MY_SCORE_MAP_PP_KEY";

    struct ScoreTuple {
        int64_t Score = 0;
        int GoldPinRushLevel = -1;
        static void Describe(Members& members);
    };
    using LevelScores = std::map<int64_t, ScoreTuple>; // by the level

    // Both are of the account that is signed in.
    static bool HasScoreLoadedOnce();
    static LevelScores KnownScores();
    /// All that the service has. It may be less than before, when it had to go back to an older copy: then it
    /// gets the rest again.
    void AllScoresLoaded(const std::vector<ZibasScore>& scoreList);
    /// News from the service.
    void ScoreListLoaded(const std::vector<ZibasScore>& scoreList);
    /// Into the player's own progress, over the next frames, wherever it is better.
    void TakeOver(const std::vector<ZibasScore>& scoreList);

private:
    static constexpr int ROWS_IN_ONE_FRAME = 200;
    Routine SyncLocalFromCloud();
    std::deque<ZibasScore> arrived; // and not yet in the player's progress
    RoutineHandle sync;
};

} // namespace orbrush
