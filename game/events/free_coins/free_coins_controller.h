#pragma once

#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/events/free_coins/free_coin_model.h"
#include "game/events/kit/event_record.h"

#include <functional>

namespace orbrush {

/// Once a day a pot waits for four hours. Five videos fill it, some minutes apart, and a full one is twenty
/// coins.
class FreeCoinsController : public ZibSingleton<FreeCoinsController> {
public:
    static constexpr const char* FREE_COIN_DATA_KEY = "FreeCoinKey";
    static constexpr int MIN_LEVEL_TO_UNLOCK = 65;

    static bool IsEventUnlocked();
    bool IsEventLive() const { return IsEventUnlocked() && freeCoinModel.IsLive(); }
    bool IsRewardReady() const { return freeCoinModel && freeCoinModel->IsRewardReady(); }
    int GetVideoCounter() const { return freeCoinModel ? freeCoinModel->videoAdCounter : 0; }
    TimeSpan GetRemainingTime() const;
    /// Until the next video.
    TimeSpan GetWaitTime() const;

    /// One of the two comes when the player is back.
    void WatchVideo(std::function<void()> seen, std::function<void()> missed);
    /// The pot is empty, its window is over, and what was in it is pending.
    GiftReward TakeReward();

    void Init() override;

private:
    void MapOpened();
    void OnAdSuccessfullySeen();
    void SetEventEnd();

    EventRecord<FreeCoinModel> freeCoinModel{FREE_COIN_DATA_KEY};
};

} // namespace orbrush
