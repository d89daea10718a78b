#include "game/events/love_tale/love_tale_model.h"

#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"

#include <algorithm>

namespace orbrush {

void LoveTaleModel::Describe(Members& m) {
    m.Add("levels", &LoveTaleModel::levels);
    m.Add("rewardStages", &LoveTaleModel::rewardStages);
    m.Add("rewardMilestone", &LoveTaleModel::rewardMilestone);
    m.Add("stagesClearedCount", &LoveTaleModel::stagesClearedCount);
    m.Add("currentLevelIndex", &LoveTaleModel::currentLevelIndex);
    m.Add("currentRewardIndex", &LoveTaleModel::currentRewardIndex);
    m.Add("totalPendingLife", &LoveTaleModel::totalPendingLife);
    m.Add("currentRound", &LoveTaleModel::currentRound);
    m.Add("numberOfToundWithoutClearing", &LoveTaleModel::numberOfToundWithoutClearing);
    m.Add("videoAdCounter", &LoveTaleModel::videoAdCounter);
    m.Add("IsIntroShown", &LoveTaleModel::IsIntroShown);
    m.Add("IsEventFailedShown", &LoveTaleModel::IsEventFailedShown);
    m.Add("IsMapVisted", &LoveTaleModel::IsMapVisted);
    m.Add("IsEventEnd", &LoveTaleModel::IsEventEnd);
    m.Add("IsEventStarted", &LoveTaleModel::IsEventStarted);
    m.Add("IsStreakOn", &LoveTaleModel::IsStreakOn);
    m.Add("StartTime", &LoveTaleModel::StartTime);
    m.Add("EndTime", &LoveTaleModel::EndTime);
    m.Add("WaitTimeForNextAppearance", &LoveTaleModel::WaitTimeForNextAppearance);
    m.Add("TimeSpentInSec", &LoveTaleModel::TimeSpentInSec);
    m.Computed("GetRewardStages", &LoveTaleModel::GetRewardStages);
    m.Computed("GetRewardMileStone", &LoveTaleModel::GetRewardMileStone);
}

bool LoveTaleModel::IsSound() const {
    return levels.size() == TOTAL_LEVEL && rewardStages.size() == STAGES &&
           rewardMilestone == LoveTaleModel().rewardMilestone && currentLevelIndex >= 0 &&
           currentLevelIndex <= TOTAL_LEVEL && currentRewardIndex >= 0 && currentRewardIndex <= STAGES &&
           currentRound >= 0 && numberOfToundWithoutClearing >= 0;
}

/// Whatever clock a run has ended by, it stays over.
bool LoveTaleModel::IsLive() const {
    return !IsEventEnd && ZibUnbiasedTime::UtcNow() < EndTime;
}

bool LoveTaleModel::Mend() {
    const bool wasAhead = MendClock(StartTime, EndTime);
    return MendWait(WaitTimeForNextAppearance, PAUSE) || wasAhead;
}

// --- Stages

int LoveTaleModel::GetStageIndex(int level, bool isGameScene) {
    const int first = isGameScene ? 3 : 4, second = isGameScene ? 7 : 8;
    return level < first ? 0 : level < second ? 1 : 2;
}

int LoveTaleModel::GetMappedIndex(int level, bool isGameScene) {
    return level - GetFirstLevelOf(GetStageIndex(level, isGameScene));
}

int LoveTaleModel::GetFirstLevelOf(int stage) {
    constexpr int LEVELS[] = {0, 3, 7};
    return LEVELS[std::clamp(stage, 0, STAGES - 1)];
}

int LoveTaleModel::GetMaxCountPerStage(int stage) {
    constexpr int LEVELS[] = {3, 4, 5};
    return LEVELS[std::clamp(stage, 0, STAGES - 1)];
}

// --- The way

bool LoveTaleModel::MarkLevelComplete() {
    if (currentLevelIndex >= TOTAL_LEVEL)
        return false;
    levels[size_t(currentLevelIndex)] = 1;
    ++currentLevelIndex;
    const int before = stagesClearedCount;
    if (const int finished = FinishedStages(); finished > 0)
        stagesClearedCount = finished - 1;
    return stagesClearedCount != before;
}

int LoveTaleModel::FinishedStages() const {
    return int(std::ranges::count_if(rewardMilestone, [this](int end) { return end <= currentLevelIndex; }));
}

int LoveTaleModel::GetFailPoint() const {
    const int finished = FinishedStages();
    return finished == 0 ? 0 : rewardMilestone[size_t(finished - 1)];
}

void LoveTaleModel::ResetCurrentActiveStage() {
    currentLevelIndex = GetFailPoint();
    std::fill(levels.begin() + currentLevelIndex, levels.end(), 0);
    IsStreakOn = false;
}

int LoveTaleModel::GetClearedLevelseCount() const {
    return int(std::ranges::count_if(levels, [](int level) { return level > 0; }));
}

void LoveTaleModel::ResetAndRestartEvent() {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    std::ranges::fill(levels, 0);
    std::ranges::fill(rewardStages, 0);
    currentLevelIndex = currentRewardIndex = videoAdCounter = 0;
    StartTime = now;
    EndTime = now + LENGTH;
    WaitTimeForNextAppearance = now + PAUSE;
    IsEventFailedShown = IsEventEnd = false;
    IsEventStarted = IsStreakOn = true;
    totalPendingLife = MAX_LIFES;
    ++numberOfToundWithoutClearing;
}

// --- Gifts

int LoveTaleModel::GetGiftIndex() const {
    for (int stage = 0; stage < STAGES; ++stage)
        if (rewardMilestone[size_t(stage)] == currentLevelIndex && rewardStages[size_t(stage)] == 0)
            return stage;
    return -1;
}

void LoveTaleModel::MarkRewardAsTaken() {
    if (currentRewardIndex < STAGES)
        rewardStages[size_t(currentRewardIndex++)] = 1;
}

bool LoveTaleModel::IsAllRewardGiven() const {
    return std::ranges::all_of(rewardStages, [](int isPaid) { return isPaid != 0; });
}

void LoveTaleModel::IncreaseVideoCounter() {
    videoAdCounter = std::clamp(videoAdCounter + 1, 0, MAX_VIDEOS);
}

} // namespace orbrush
