#pragma once

#include "game/core/singleton.h"
#include "game/services/social/game_service_manager.h"

namespace orbrush {

/// The highest level that the player has won, on this device or, by the leaderboard, on another.
class ScoreManager : public ZibSingleton<ScoreManager> {
public:
    static constexpr const char* HIGH_SCORE = "HighScorePP";
    static constexpr const char* LEADERBOARD = GameServiceManager::SCORE_LEADERBOARD_ID;
    static constexpr int TESTERS_SCORE = 49900; // from here on, a version that is being tested tells nobody

    /// Also of levels that came from the player's other devices.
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
    static int64_t Kept();
    static void Keep(int64_t score);
};

} // namespace orbrush
