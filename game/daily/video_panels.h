#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/economy/gifts/gift_reward.h"

#include <functional>
#include <vector>

namespace orbrush {

class PlaneTweener;

/// For a few seconds after a daily gift: the same once more, for a video.
class DailyRewardDoubleUp final : public Component {
public:
    using Action = std::function<void()>;
    static constexpr float WAIT_TIME = 5; // seconds

    // --- Set in the template
    Ref<PlaneTweener> planeTweener;
    Ref<Object> closeButton;
    Ref<Object> gifts; // rows of pictures and numbers, as many as a day can bring

    static bool CanOffer();
    /// `onOver` comes when the player goes on, with or without it.
    void Show(const std::vector<GiftReward>& giftRewards, Action onOver = nullptr);
    void DoubleUp();
    void MissOut() { ClosePopup(); }
    void ClosePopup();

    static void Describe(Members& members);

private:
    Routine CloseLater();
    void ShowGifts();
    void End();

    std::vector<GiftReward> rewardedGifts;
    bool isDoubleUpRequested = false;
    RoutineHandle closing;
    Action onOver;
};

} // namespace orbrush
