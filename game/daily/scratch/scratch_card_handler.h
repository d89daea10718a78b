#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "engine/ui/pointer_events.h"
#include "game/daily/scratch/scratch_card_reward.h"

#include <functional>

namespace orbrush {

class PlaneTweener;
class ScratchCardItemsHandler;
class ScratchCardMaskCamera;
class ScratchCardWinView;

/// On a device that is short of memory, a cover that one tap folds away takes the place of the other.
class ScratchCardLowMemoryHandler final : public Component {
public:
    std::vector<Ref<Object>> objectsForHighMemory, objectsForLowMemory;
    void SetData(bool isLowMemory);
    static void Describe(Members& members);
};

/// A card with nine things under its cover. Which of them wins is drawn before it is seen; whoever shows it
/// keeps the gift (PendingGifts) until the player has scratched it free. One card serves once.
class ScratchCardHandler final : public Component {
public:
    // --- Set in the template
    Ref<ScratchCardMaskCamera> maskCamera;
    Ref<ScratchCardItemsHandler> itemsHandler;
    Ref<ScratchCardLowMemoryHandler> lowMemoryHandler;
    Ref<ScratchCardWinView> panelScratchCardWinView;
    Ref<PlaneTweener> card;
    Ref<Object> hint; // what to do with it

    static constexpr float ENOUGH = 40, NEARLY_ALL = 90; // percent: when the finger rests, and at once

    /// Draws the card, and gives what it holds in all.
    GiftReward Initialize();
    void Show(std::function<void(const GiftReward&)> onClose);
    void OnClose();
    void HighlightRewardsForLowMemoryDevices();

    void OnCreated() override;
    void OnPause(bool paused) override;
    static void Describe(Members& members);

private:
    void OnScratch(bool isStarted);
    void OnScratchCardPercentageChange(float percentage);
    Routine RevealWhenIdle();
    void HighLightRewards();
    static bool IsLowEndDevice();

    ScratchCardRewardSO rewards;
    ScratchCardGiftItem rewardItem;
    GiftReward giftToGive;
    float completedPercentage = 0;
    bool isScratching = false, isScratchCompleted = false;
    RoutineHandle idleCheck;
    std::function<void(const GiftReward&)> onCloseAction;
};

/// The cover that is tapped.
class ScrtchCardTapToRevealHandler final : public Component, public IPointerClick {
public:
    Ref<ScratchCardHandler> scratchCardHandler;
    void OnEnabled() override;
    void OnPointerClick(PointerData& pointer) override;
    static void Describe(Members& members);

private:
    bool canClick = true;
};

} // namespace orbrush
