/*
 * Runs a scratch card from the draw to the handing over of its prize. Initialize has to come
 * first: it picks the cover, draws the prize and lays out the items. After Show, the mask camera's
 * signals report the scratching, and a rested finger, a nearly bare card, a return from pause or a
 * tap on the low-memory cover leads to HighLightRewards, which acts once. The win view follows,
 * and OnClose destroys the screen and passes the gift to whoever showed the card.
 */
#include "game/daily/scratch/scratch_card_handler.h"

#include "engine/app/memory.h"
#include "engine/motion/tween.h"
#include "game/daily/scratch/scratch_card_items.h"
#include "game/daily/scratch/scratch_card_mask_camera.h"
#include "game/economy/reason_label.h"
#include "game/services/low_memory_trigger.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {

const ComponentName<ScratchCardHandler> SCRATCH_CARD_HANDLER("ScratchCardHandler");
const ComponentName<ScratchCardLowMemoryHandler> LOW_MEMORY_HANDLER("ScratchCardLowMemoryHandler");
const ComponentName<ScrtchCardTapToRevealHandler> TAP_TO_REVEAL("ScrtchCardTapToRevealHandler");

constexpr float IDLE = 2, UNTIL_WIN_VIEW = 2.1f, FOLDING = 0.5f; // seconds
constexpr long LOW_END_MEGABYTES = 2047;
constexpr float RECENTLY = 300; // seconds since the device ran short of memory

} // namespace

// --- Which cover

void ScratchCardLowMemoryHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ScratchCardLowMemoryHandler, objectsForHighMemory, objectsForLowMemory);
}

void ScratchCardLowMemoryHandler::SetData(bool isLowMemory) {
    for (const Ref<Object>& object : objectsForHighMemory)
        object->SetActive(!isLowMemory);
    for (const Ref<Object>& object : objectsForLowMemory)
        object->SetActive(isLowMemory);
}

void ScrtchCardTapToRevealHandler::Describe(Members& m) {
    Component::Describe(m);
    m.Add("scratchCardHandler", &ScrtchCardTapToRevealHandler::scratchCardHandler).Required();
}

void ScrtchCardTapToRevealHandler::OnEnabled() {
    // The last tap left the cover folded to no height, so it is unfolded before it can be tapped
    // again.
    GetObject().SetLocalScale(1);
    canClick = true;
}

void ScrtchCardTapToRevealHandler::OnPointerClick(PointerData&) {
    // Further taps during the fold are ignored.
    if (!std::exchange(canClick, false))
        return;
    Tween(this).Scale(Vec3(1, 0, 1), FOLDING).OnComplete([this] {
        scratchCardHandler->HighlightRewardsForLowMemoryDevices();
        GetObject().SetActive(false);
    });
}

// --- The card

void ScratchCardHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ScratchCardHandler, maskCamera, itemsHandler, lowMemoryHandler,
                     panelScratchCardWinView, card, hint);
    m.Operation("OnClose", &ScratchCardHandler::OnClose);
    m.Operation("HighlightRewardsForLowMemoryDevices",
                &ScratchCardHandler::HighlightRewardsForLowMemoryDevices);
}

void ScratchCardHandler::OnCreated() {
    // Both signals belong to the class ScratchCardMaskCamera, not to this card's own maskCamera.
    ScratchCardMaskCamera::onScratch.Add(this, &ScratchCardHandler::OnScratch);
    ScratchCardMaskCamera::onPercentageUpade.Add(this, &ScratchCardHandler::OnScratchCardPercentageChange);
}

bool ScratchCardHandler::IsLowEndDevice() {
    // Either reason is enough: a device with 2048 megabytes still gets the tap cover if it ran
    // short of memory within the last 300 seconds.
    return MegabytesOfMemory() <= LOW_END_MEGABYTES ||
           (ZibLowMemoryTrigger::HasInstance() && ZibLowMemoryTrigger::Instance()->IsLowMemory(RECENTLY));
}

GiftReward ScratchCardHandler::Initialize() {
    lowMemoryHandler->SetData(IsLowEndDevice());
    rewardItem = rewards.GetReward();
    itemsHandler->SetGifts(
        ScratchCardRewardSO::GenerateGifts(rewardItem, itemsHandler->scratchCardItems.size()));
    // The gift holds the total quantity, not that of the drawn item, and the win view shows the
    // same total.
    return giftToGive = GiftReward(rewardItem.type, rewards.GetTotalRewardsQuantity(),
                                   ReasonLabel::Daily_Login_Scratch_Card);
}

void ScratchCardHandler::Show(std::function<void(const GiftReward&)> onClose) {
    onCloseAction = std::move(onClose);
    card->Show();
}

void ScratchCardHandler::OnScratch(bool isStarted) {
    isScratching = isStarted;
    // A new touch stops the running wait, so the card is not revealed under a finger that has just
    // come back.
    idleCheck.Stop();
    if (!isStarted)
        idleCheck = StartRoutine(RevealWhenIdle());
}

Routine ScratchCardHandler::RevealWhenIdle() {
    // Judged when the finger lifts: at 39 percent nothing is started, at 40 the reveal comes after
    // 2 seconds of rest.
    if (completedPercentage < ENOUGH)
        co_return;
    co_await Seconds(IDLE);
    HighLightRewards();
}

void ScratchCardHandler::OnScratchCardPercentageChange(float percentage) {
    completedPercentage = percentage;
    if (percentage >= NEARLY_ALL && isScratching)
        HighLightRewards();
}

void ScratchCardHandler::OnPause(bool paused) {
    // A card scratched at all before the pause is revealed outright, even at 1 percent; an
    // untouched one stays covered.
    if (!paused && completedPercentage > 0)
        HighlightRewardsForLowMemoryDevices();
}

void ScratchCardHandler::HighlightRewardsForLowMemoryDevices() {
    completedPercentage = 100;
    HighLightRewards();
}

void ScratchCardHandler::HighLightRewards() {
    if (std::exchange(isScratchCompleted, true))
        return;
    maskCamera->CompleteScratch();
    hint->SetActive(false);
    itemsHandler->HighlightRewards(rewardItem.type);
    // Winning items wait 1 second and then move for 1 second (MoveRewardsToCenter), so at 2.1
    // seconds the view opens just after they arrive. Change these times together.
    Delay(UNTIL_WIN_VIEW,
          [this] { panelScratchCardWinView->Show(rewardItem.type, rewards.GetTotalRewardsQuantity()); });
}

/// The card is gone for good; the next one is drawn anew.
void ScratchCardHandler::OnClose() {
    // Taking the callback out makes a second close do nothing, so the gift is handed over once.
    // Before Show there is none, and the card stays.
    const auto closed = std::exchange(onCloseAction, nullptr);
    if (!closed)
        return;
    // The gift and the callback are copied into the closure, and this is left out, because the
    // screen with this component is destroyed before closed runs.
    card->Close([closed, gift = giftToGive, screen = Ref<Object>(&GetObject())] {
        if (screen)
            screen->Destroy();
        closed(gift);
    });
}

} // namespace orbrush
