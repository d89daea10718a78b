#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/events/collectible/collectible_task.h"
#include "game/events/kit/event_record.h"

#include <functional>
#include <utility>

namespace orbrush {

/// For two days the newest levels hold things of one kind. Enough of them bring a reward, and the next task
/// begins. Where the player is among the tasks is kept from one event to the next.
class CollectibleEventManager : public ZibSingleton<CollectibleEventManager> {
public:
    static constexpr const char* PP_DATA_KEY = "CollectibleEventManager.EventData_2";
    static constexpr const char* PP_TASK_INDEX = "CollectibleEventManager.TaskIndex";
    static constexpr int TOTAL_TIME_IN_HOURS = 48;

    /// Also when the next task has begun.
    static constexpr Notice<> OnEventStart;

    bool IsEventLive() const { return EventModel.IsLive(); }
    TimeSpan RemainingTime() const { return EventModel.TimeLeft(); }

    // --- The task
    int CollectedBubbles() const;
    int TargetBubbles() const { return EventModel ? EventModel->Task.EndCounter : 0; }
    int RewardCount() const { return EventModel ? EventModel->Task.Reward.quantity : 0; }
    Picture RewardIcon() const;
    CollectibleEvent::CollectibleIds BubbleId() const;
    Picture GetTaskSprite() const;
    std::string GetTaskDescription() const;
    /// How many of them the player has won since this was asked last.
    int TakeNewBubbles() { return std::exchange(totalCollectedBubbles, 0); }

    // --- For the map
    bool CanStartEvent() const;
    void StartEvent();
    Ref<Object> ShowEventInfoPopUp() const;
    /// Also when the event ran out before the player came back.
    bool IsRewardReady() const { return EventModel && EventModel->Task.IsCompleted(); }
    /// The reward is the player's from now on, wherever it still has to fly; the next task begins. Gives
    /// what is pending.
    GiftReward TakeReward();
    void FinishEvent();

    void Init() override;

private:
    static bool IsTester();
    void JoinMap();
    void JoinLevels();
    bool LevelStarted();
    void LevelWon(int number);
    int GetBubbleCollectedInThisLvl() const;

    EventRecord<CollectibleEvent::CollectibleEventModel> EventModel{PP_DATA_KEY};
    int CurrentTaskIndex = 0;
    int totalValidBubbles = 0; // that lie in the level: each counts with its win, popped or not
    int totalCollectedBubbles = 0;
};

} // namespace orbrush
