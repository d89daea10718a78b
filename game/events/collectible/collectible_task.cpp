#include "game/events/collectible/collectible_task.h"

#include "engine/reflect/describe.h"
#include "game/board/view/bubble_holder.h"
#include "game/core/random.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/text/row_ids.h"

#include <algorithm>
#include <iterator>

namespace orbrush::CollectibleEvent {
namespace {

struct Prize {
    GiftType type;
    int quantity;
};

struct Task {
    CollectibleIds kind;
    int least; // or one or two steps more
    Prize prize;
};

constexpr int STEP = 5;

using enum CollectibleIds;
using enum GiftType;
constexpr Task TASKS[] = {
    {Hexagon, 20, {THUNDER, 1}}, {Leaf, 30, {GEMS, 5}},        {Heart, 40, {THUNDER, 1}},
    {Moon, 15, {GEMS, 5}},       {Prism, 45, {THUNDER, 1}},    {Drizzle, 15, {GEMS, 5}},
    {Moon, 55, {THUNDER, 1}},    {Drizzle, 50, {FIREBALL, 1}}, {Leaf, 70, {GEMS, 10}},
    {Prism, 75, {THUNDER, 1}},   {Heart, 65, {FIREBALL, 1}},   {Hexagon, 60, {GEMS, 10}},
    {Prism, 80, {BOMB, 2}},      {Heart, 50, {COLORFUL, 2}},   {Hexagon, 85, {GEMS, 15}},
    {Moon, 60, {BOMB, 2}},       {Drizzle, 90, {COLORFUL, 2}}, {Leaf, 75, {GEMS, 15}},
};

} // namespace

rowIds NameOf(CollectibleIds kind) {
    switch (kind) {
    case Heart:
        return rowIds::ID_HEART;
    case Hexagon:
        return rowIds::ID_HEXAGON;
    case Moon:
        return rowIds::ID_MOON;
    case Drizzle:
        return rowIds::ID_DRIZZLE;
    case Leaf:
        return rowIds::ID_LEAF;
    case Prism:
        return rowIds::ID_PRISM;
    }
    return rowIds::ID_STARS;
}

Picture PictureOf(CollectibleIds kind, bool isInBubble) {
    const BubbleHolder::Sets& sprites = BubbleHolder::Instance()->Sprites();
    const BubbleHolder::Collectibles& all =
        isInBubble ? sprites.CollectiblesInBubbles : sprites.CollectibleSprites;
    switch (kind) {
    case Heart:
        return all.Heart;
    case Hexagon:
        return all.Hexagon;
    case Moon:
        return all.Moon;
    case Drizzle:
        return all.Drizzle;
    case Leaf:
        return all.Leaf;
    case Prism:
        return all.Prism;
    }
    return SpriteLoader::Instance()->fillStar;
}

// --- Tasks

void CollectibleTask::Describe(Members& m) {
    m.Add("CollectibleId", &CollectibleTask::CollectibleId);
    m.Add("Counter", &CollectibleTask::Counter);
    m.Add("EndCounter", &CollectibleTask::EndCounter);
    m.Add("IsAwarded", &CollectibleTask::IsAwarded);
    m.Add("Reward", &CollectibleTask::Reward);
}

int CollectibleEventTasks::Count() {
    return int(std::size(TASKS));
}

CollectibleTask CollectibleEventTasks::Make(int index) {
    const Task& task = TASKS[std::clamp(index, 0, Count() - 1)];
    return {.CollectibleId = task.kind,
            .EndCounter = ZibRandom::pickRandom(task.least, task.least + STEP, task.least + 2 * STEP),
            .Reward = GiftReward(task.prize.type, task.prize.quantity, ReasonLabel::Collectible)};
}

// --- The event

void CollectibleEventModel::Describe(Members& m) {
    m.Add("StartTime", &CollectibleEventModel::StartTime);
    m.Add("EndTime", &CollectibleEventModel::EndTime);
    m.Add("IsIntroShown", &CollectibleEventModel::IsIntroShown);
    m.Add("Task", &CollectibleEventModel::Task);
    m.Add("EventStartLevel", &CollectibleEventModel::EventStartLevel);
    m.Add("CompletedTasksCount", &CollectibleEventModel::CompletedTasksCount);
    m.Add("TimeSpentInSec", &CollectibleEventModel::TimeSpentInSec);
}

CollectibleEventModel CollectibleEventModel::Begin(int taskIndex, double minutes) {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return {.StartTime = now,
            .EndTime = now + TimeSpan::FromMinutes(minutes),
            .Task = CollectibleEventTasks::Make(taskIndex),
            .EventStartLevel = UnlockManager::MaxLevelUnlocked()};
}

void CollectibleEventModel::AssignNewTask(int taskIndex) {
    Task = CollectibleEventTasks::Make(taskIndex);
    ++CompletedTasksCount;
}

} // namespace orbrush::CollectibleEvent
