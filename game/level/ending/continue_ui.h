#pragma once

#include "engine/object/object.h"

#include <functional>
#include <string>

namespace orbrush {

class Button;
class ContinueOffer;
class CountdownTimer;
class PerksInfoOnGameLose;
class PlaneTweener;
class TweenMe;
class ZibAudioSource;
class ZibText;
enum class ContinueWay;

/// Offers more shots when none is left: for gems, for a video, or free to members. It waits for nine seconds;
/// then, or when the player closes it, a second panel shows what is at stake and asks once more.
class ContinueUI final : public Component {
public:
    static constexpr float CONTINUE_TIME = 9;                // seconds
    static constexpr int CLOSE_BUBBLES = 30, CLOSE_ROWS = 4; // fewer than either: the level was nearly won
    static constexpr const char* PP_KEY_TOTAL_CONTINUE_COUNT = "ContinueUI.PP_KEY_TOTAL_CONTINUE_COUNT";
    static constexpr const char* VIPAccessViewCountString = "VIPAccessViewCount";
    enum class UI { None, TimerUI, CloseContinue, PerksLoseUI };

    // --- Set in the scene
    Ref<PlaneTweener> myTweener;
    Ref<Object> TimerUI, CloseContinue; // one of them shows how it stands
    Ref<CountdownTimer> timer;
    Ref<ZibText> title, description;
    Ref<ZibText> costText, CostText_Red; // red while the player has too few gems
    Ref<TweenMe> rewardedAd;
    Ref<ZibText> videoBubbleText;
    Ref<ContinueOffer> offer;
    Ref<Object> pinWarning; // what only who goes on keeps
    Ref<Button> ContinueCloseBtn;
    Ref<PerksInfoOnGameLose> perksInfo;
    Ref<ZibAudioSource> audioSource;

    void LevelStarted();
    void ShowUI(bool enabled);
    int ContinuePrice() const { return continuePrice; }
    bool CanShowRewardedVideo() const;

    // --- What the player can do, here and on the second panel
    void ContinuePressed();
    void FreeContinuePressed();
    void RewardedVideoPressed();
    void ClosePressed();
    void OnPurchase();
    void SubscriptionBuyPopUp();
    /// While a panel goes away, a tap on it neither buys anything nor closes it again.
    void Leave(PlaneTweener& panel, std::function<void()> onClosed);

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Open();
    void SetStyle();
    void ShowPinWarning();
    void ShowCost();
    void ShowOffer();
    void CheckVisibility();
    void Continue(ContinueWay way, int price);
    void OnPurchaseAwarded(const std::string& productId);
    void UsePaidContinue();
    void LetClose(bool on);
    bool CanGoOn() const;
    static int PriceOf(int step);
    static int VIPOfferPeriod();
    static void CountDeclined();

    UI currentUI = UI::None;
    int continueCounter = 0;      // step on the ladder of prices
    int videoContinueCounter = 0; // in this level
    int continuePrice = 0, videoBubbles = 0;
    bool isClose = false;
    bool IsVIP = false; // who isn't one is asked now and then, in place of the offer for money
    bool isLeaving = false;
    bool isBuying = false; // what comes in is for this offer
};

} // namespace orbrush
