#pragma once

#include "engine/object/notice.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/ui/input/button.h"

#include <functional>

namespace orbrush {

class LuckyWheel;
class PlaneTweener;
class WheelFace;
enum class Roulette;

/// A wheel of coins that a video turns, once. On the map the player sees it first; after a won level the
/// video comes first.
class RewardVideoRoulette final : public Component {
public:
    /// What it will come to rest on. It is drawn before the video, which then earns the prize.
    struct Spin {
        Roulette part{};
        GiftReward prize;
        static Spin Draw();
    };

    static constexpr const char* EVENT_LAST_SHOWN = "RewardRoulette.LastShown"; // a timer
    static constexpr float HOURS = 1;                                           // until the map has it again

    // --- Set in the template
    Ref<::orbrush::LuckyWheel> LuckyWheel;
    Ref<ZibButtonInteractable> CloseButton; // locked while a spin is to come
    Ref<WheelFace> face;
    Ref<PlaneTweener> SpinUITween;
    Ref<Object> WatchVideoButton;

    static constexpr Notice<> SpinFinished; // and paid
    static int GetCoinPrize(Roulette part);

    /// Whether a video has paid for it already.
    void Show(std::function<void()> callBack, bool isPaid);
    void OnVideoClick();
    void StartWheel(Roulette part, const GiftReward& wonPrize);
    void Close();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    /// Who has a spin to come, or is about to earn one, can't leave before the wheel has turned.
    void HoldToSpin(bool isPaid);
    void OnWheelFinished(int segment);
    GiftReward prize;
};

} // namespace orbrush
