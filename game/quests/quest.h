#pragma once

#include "engine/base/date_time.h"
#include "game/economy/gifts/gift_reward.h"

#include <string>
#include <vector>

namespace orbrush {

/// What a task counts. Saves keep the numbers.
enum class ZibQuestType { BUBBLE, BABY_BIRD, DRAGON, BOOST, STARS };

inline EnumNames NamesOf(ZibQuestType) {
    return {{"BUBBLE", 0}, {"BABY_BIRD", 1}, {"DRAGON", 2}, {"BOOST", 3}, {"STARS", 4}};
}

struct ZibQuestTask {
    static constexpr const char* STARS = "STARS";

    ZibQuestType type = ZibQuestType::BUBBLE;
    std::string identifier; // a bubble's colour as its number, a booster's name, or STARS
    int counter = 0;        // goes on beyond the end
    int endCounter = 0;
    bool IsAwarded = false;

    bool IsCompleted() const { return counter >= endCounter; }
    bool CanBeClaimed() const { return IsCompleted() && !IsAwarded; }
    bool IsSame(const ZibQuestTask& task) const { return type == task.type && identifier == task.identifier; }
    static void Describe(Members& members);
};

/// Some tasks for the next two hours. It stays the player's quest until its day is over, by the clock where
/// the player is: what was reached in time can be claimed until then.
struct ZibQuest {
    std::vector<ZibQuestTask> tasks;
    GiftReward reward; // for all of them
    bool IsAwarded = false;
    DateTime start, end;

    bool IsActive() const;
    bool IsExpired() const;
    bool IsCompleted() const;
    bool CanBeClaimed() const { return IsCompleted() && !IsAwarded; }
    /// Whether anything of it can.
    bool IsAnythingToClaim() const;
    bool IsAllClaimed() const;
    TimeSpan GetTimeRemaining() const;        // of the day
    TimeSpan GetExpiredTimeRemaining() const; // to reach the tasks

    void UpdateTask(ZibQuestType type, const std::string& identifier, int count);
    static void Describe(Members& members);
};

} // namespace orbrush
