#pragma once

#include "engine/base/date_time.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/text/localization.h"

namespace orbrush {
class Picture;
}

namespace orbrush::CollectibleEvent {

/// What lies in the bubbles. Saves hold the numbers.
enum class CollectibleIds { Heart = 1, Hexagon, Moon, Drizzle, Leaf, Prism };

rowIds NameOf(CollectibleIds kind);
/// As it flies to its counter, or lies in a bubble whose colour is seen around it. Another kind than these is
/// a star.
Picture PictureOf(CollectibleIds kind, bool isInBubble = false);

/// So many things of one kind, and what they bring.
struct CollectibleTask {
    CollectibleIds CollectibleId = CollectibleIds::Heart;
    int Counter = 0; // may pass the end
    int EndCounter = 1;
    bool IsAwarded = false; // is written for older versions of the game
    GiftReward Reward;

    bool IsCompleted() const { return Counter >= EndCounter; }
    int Missing() const { return IsCompleted() ? 0 : EndCounter - Counter; }
    std::string ToString() const; // for the log
    static void Describe(Members& members);
};

/// The tasks come in turn, each time with a newly drawn end.
struct CollectibleEventTasks {
    static int Count();
    static CollectibleTask Make(int index);
};

/// The event that runs, or ran last.
struct CollectibleEventModel {
    DateTime StartTime, EndTime;
    bool IsIntroShown = false; // is written for older versions of the game
    CollectibleTask Task;
    int EventStartLevel = 1;
    int CompletedTasksCount = 0;
    int TimeSpentInSec = 0; // in levels

    static CollectibleEventModel Begin(int taskIndex, double minutes);
    void AssignNewTask(int taskIndex);
    static void Describe(Members& members);
};

} // namespace orbrush::CollectibleEvent
