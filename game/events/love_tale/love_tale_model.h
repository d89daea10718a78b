#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

#include <vector>

namespace orbrush {

/// A run through the love tale, as it is saved: twelve levels in three stages, each of which ends with a
/// gift. What is lost leads back to the beginning of its stage.
struct LoveTaleModel {
    static constexpr int TOTAL_LEVEL = 12, STAGES = 3, MAX_LIFES = 3, MAX_VIDEOS = 5;
    static constexpr TimeSpan LENGTH = TimeSpan::FromHours(36), PAUSE = TimeSpan::FromHours(144);

    std::vector<int> levels = std::vector<int>(TOTAL_LEVEL);  // 1: won
    std::vector<int> rewardStages = std::vector<int>(STAGES); // 1: its gift was paid
    std::vector<int> rewardMilestone = {3, 7, 12};            // so many won levels end a stage
    int stagesClearedCount = -1; // the last stage that was ended, from 0 on; a restart leaves it as it is
    int currentLevelIndex = 0;   // the next level, from 0 on
    int currentRewardIndex = 0;  // the next gift
    int totalPendingLife = MAX_LIFES;
    int currentRound = 0;                 // runs that were won to their end; tells which levels are played
    int numberOfToundWithoutClearing = 0; // restarts of this run
    int videoAdCounter = 0;               // watched for the next restart
    bool IsIntroShown = false;
    bool IsEventFailedShown = false;
    bool IsMapVisted = false;
    bool IsEventEnd = false;
    bool IsEventStarted = false;
    bool IsStreakOn = false; // nothing was lost yet
    DateTime StartTime, EndTime, WaitTimeForNextAppearance;
    int TimeSpentInSec = 0; // in its levels

    /// Whether it can be played on; a record from elsewhere may have any numbers.
    bool IsSound() const;
    bool IsLive() const;
    bool Mend();

    // --- Stages, from 0 on. On the map one that was just won still is the present one, and full.
    static int GetStageIndex(int level, bool isGameScene = true);
    static int GetMappedIndex(int level, bool isGameScene = true); // within its stage
    static int GetMaxCountPerStage(int stage);
    static int GetFirstLevelOf(int stage);

    // --- The way
    /// The next level is won. True when it was the last of a stage.
    bool MarkLevelComplete();
    /// Where a lost level leads back to.
    int GetFailPoint() const;
    void ResetCurrentActiveStage();
    int GetClearedLevelseCount() const;
    /// Stages that lie behind the player in this run.
    int FinishedStages() const;
    void ResetAndRestartEvent();

    // --- Gifts at the end of a stage
    bool IsGiftAvailable() const { return GetGiftIndex() >= 0; }
    int GetGiftIndex() const; // -1: none is due
    void MarkRewardAsTaken();
    bool IsAllRewardGiven() const;

    void IncreaseVideoCounter();

    static void Describe(Members& members);

private:
    std::vector<int> GetRewardStages() const { return rewardStages; }
    std::vector<int> GetRewardMileStone() const { return rewardMilestone; }
};

} // namespace orbrush
