#pragma once

#include "game/core/kinds/boost_type.h"
#include "game/core/singleton.h"
#include "game/services/reports/level_report.h"

#include <string>

namespace orbrush {

/// Watches one level from its start to its end. Analytics and live events listen to its news.
class LevelPlayMonitor : public ZibSingleton<LevelPlayMonitor> {
public:
    static constexpr int BOOST_BALLS_ADDITION = 3;
    static constexpr const char* PP_LAST_LTV = "last_ltv";
    static constexpr const char* PP_LAST_FREE_BOOSTER = "LevelPlayMonitor.FreeBoosterLevel";

    struct Start {
        int levelNum, actualLvl, balls;
        std::string gameType; // "Gameplay", "wager" or "LoveTales"
    };
    Signal<const Start&> Started;
    Signal<const LevelReport&> Finished;
    /// On levels behind a pay wall: an action of the present phase, and its price or count.
    Signal<const std::string&, int> Continued;

    void LevelStarted(int currentLevel, int actualLvl, int bubbles, const std::string& gameType);
    void BallShooted();
    void BoostUsed(BoostType boost);
    static int GetBoostEquivalentBalls(BoostType boost);
    void PhaseFinished();
    void LevelFinished(bool won, bool usedLevelUp, int score);

    void ContinueShown(int coinPrice) { SendContinueEvent("ContinueShow", coinPrice); }
    void ContinueDeclined(int coinPrice) { SendContinueEvent("ContinueDeclined", coinPrice); }
    void ContinuePurchased(int coinPrice) { SendContinueEvent("ContinuePurchased", coinPrice); }
    void ContinuedByVideo(int balls) { SendContinueEvent("ContinueByVideo", balls); }

    /// The free pack of the booster that the newest level opens, once. Tells which one was given, or None.
    BoostType GiveFreeBooster();

    static std::string GetScreenName(int level);
    static std::string GetCurrentScreenName();
    int CurrentPhase() const { return currentPhase; }

private:
    bool IsWatched() const;
    void SendContinueEvent(const std::string& action, int value);

    int myLevelNum = 0, mappedLvlNum = 0;
    int myBallCount = 0, phaseBallCount = 0, currentPhase = 0;
    double startTime = 0;
};

} // namespace orbrush
