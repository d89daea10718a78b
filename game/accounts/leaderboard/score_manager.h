#pragma once

#include "game/core/singleton.h"

namespace orbrush {

struct WonLevel;

/// The highest level that the player has won, on this device or, by the leaderboard, on another.
class ScoreManager : public ZibSingleton<ScoreManager> {
public:
    static constexpr const char* HIGH_SCORE = "HighScorePP";
    static constexpr const char* LEADERBOARD = "LevelScore";

    int64_t HighScore() const;
    void SubmitScore(int score);
    /// Opens them up to that one, which comes from outside.
    static void CheckLevelsAreUnlocked(int64_t levelNumber);

    void Init() override;

private:
    static constexpr const char* FETCH_EVENT = "EventFetchScore";
    static constexpr float FETCH_HOURS = 48;
    void GameServiceDataLoaded();
    Routine FetchScore();
    static void Keep(int64_t score);
};

} // namespace orbrush
