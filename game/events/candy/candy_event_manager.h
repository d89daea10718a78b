#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/events/candy/candy_event.h"
#include "game/events/kit/event_record.h"
#include "game/map/show_ad_popup.h"

#include <vector>

namespace orbrush {

/// In December each won level puts a candy into a bag. Thirty within two days make it a present.
class CandyEventManager : public ZibSingleton<CandyEventManager> {
public:
    static constexpr const char *PP_DATA_KEY = "CandyEventManager.EventData",
                                *PP_CANDY_COOLDOWN_TIME_KEY = "CandyEventManager.CandyCoolDownTime";
    static constexpr int EVENT_TIME_IN_MINUTES = 2880;

    static constexpr Notice<> Changed;

    bool IsEventLive() const;
    /// A full bag waits for the player, however late it is.
    bool AreMaxCandiesCollected() const { return EventData && EventData->IsFull() && !EventData->IsPaid(); }
    bool CanStartEvent() const;
    TimeSpan GetRemainingTime() const;
    const CandyEvent* Event() const { return EventData ? &*EventData : nullptr; }

    void GenerateCandyEvent();
    void CancelCandyEvent(); // not before tomorrow
    /// What is in the full bag is the player's from now on; gives it, once.
    std::vector<GiftReward> TakeReward();
    void IncrementTotalCandies(int count);
    void FinishEvent();

    void Init() override;

private:
    void JoinMap();
    void JoinLevels();
    bool LevelStarted();
    void SaveData() const;

    EventRecord<CandyEvent> EventData{PP_DATA_KEY};
    DateTime nextCandyEventTime;
};

} // namespace orbrush
