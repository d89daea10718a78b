#include "game/events/candy/candy_event_popup.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/extensions.h"
#include "game/economy/gifts/reward_chest.h"
#include "game/economy/unlock_manager.h"
#include "game/events/candy/candy_event_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_pop_ups.h"
#include "game/map/map_ui.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<CandyEventPopup> POP_UP("CandyEventPopup");
const ComponentName<CandyEventCard> CARD("CandyEventCard");
const ComponentName<CandyEventOverlay> OVERLAY("CandyEventOverlay");

CandyEventManager& Candies() {
    return *CandyEventManager::Instance();
}

const char* BagPicture() {
    const CandyEvent* event = Candies().Event();
    return event && event->TotalCandiesCollected > 0 ? "events/candy/bag" : "events/candy/bag_empty";
}

std::string Count(const CandyEvent& event) {
    return std::to_string(event.TotalCandiesCollected) + "/" + std::to_string(event.TargetCandies);
}

} // namespace

void CandyEventPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CandyEventPopup, planeTweener, timer, progressText, running, startBtn, playBtn,
                     collectButton, bag);
    m.Operation("OnPlay", &CandyEventPopup::OnPlay);
    m.Operation("GiveReward", &CandyEventPopup::GiveReward);
    m.Operation("OnClose", &CandyEventPopup::OnClose);
}

ShowAdPopup::Wait CandyEventPopup::Open(bool isEventStart) {
    const Ref<Object> popUp =
        MapPopUps::Show(ZibAssetBundleManager::Instance()->GetCandyPopup("CandyEventUI"));
    popUp->Get<CandyEventPopup>()->Show(isEventStart);
    return ShowAdPopup::UntilClosed(popUp);
}

void CandyEventPopup::Show(bool isEventStart) {
    isEventStartPopup = isEventStart;
    isAnswered = false;
    const bool isFull = Candies().AreMaxCandiesCollected();
    startBtn->SetActive(isEventStart);
    playBtn->SetActive(!isEventStart && !isFull);
    collectButton->SetActive(isFull);
    running->SetActive(!isEventStart);
    timer->GetObject().GetParent()->SetActive(!isFull); // a full bag has all the time in the world
    bag->sprite = App().pictures->Find(isEventStart ? "events/candy/bag" : BagPicture());
    if (const CandyEvent* event = Candies().Event())
        progressText->Set(Count(*event));
    ZibUpdate();
}

void CandyEventPopup::ZibUpdate() {
    if (isEventStartPopup || isAnswered || Candies().AreMaxCandiesCollected())
        return;
    if (!ShowTimeLeft(timer, Candies().GetRemainingTime()))
        planeTweener->Close();
}

void CandyEventPopup::OnPlay() {
    if (std::exchange(isAnswered, true))
        return;
    if (isEventStartPopup)
        Candies().GenerateCandyEvent();
    planeTweener->Close();
    LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
}

/// The bag closes, shakes and is a present.
void CandyEventPopup::GiveReward() {
    if (std::exchange(isAnswered, true))
        return;
    const std::vector<GiftReward> gifts = Candies().TakeReward();
    planeTweener->Close();
    if (!gifts.empty())
        RewardChest::Open(*ShowAdPopup::Instance()->UIParent, "events/candy/bag", "events/candy/bag_empty",
                          gifts);
}

void CandyEventPopup::OnClose() {
    if (Candies().AreMaxCandiesCollected())
        return GiveReward();
    if (isEventStartPopup && !std::exchange(isAnswered, true))
        Candies().CancelCandyEvent();
    planeTweener->Close();
}

// --- On the page of the events

void CandyEventCard::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CandyEventCard, timerText, progressText);
    m.Operation("Open", &CandyEventCard::Open);
}

void CandyEventCard::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

void CandyEventCard::ZibUpdate() {
    ShowTimeLeft(timerText, Candies().GetRemainingTime());
    if (const CandyEvent* event = Candies().Event())
        progressText->Set(Count(*event));
}

void CandyEventCard::Open() {
    MapUI::Instance()->OnMap([] { CandyEventPopup::Open(false); });
}

// --- In the slot

void CandyEventOverlay::Describe(Members& m) {
    Component::Describe(m);
    m.Add("state", &CandyEventOverlay::state).Required();
    m.Operation("OnClickPanel", &CandyEventOverlay::OnClickPanel);
}

void CandyEventOverlay::OnStarted() {
    CandyEventManager::Changed.Add(this, &CandyEventOverlay::ZibUpdate);
    ZibUpdate();
}

void CandyEventOverlay::ZibUpdate() {
    const CandyEvent* event = Candies().Event();
    if (!event)
        return;
    state->picture->sprite = App().pictures->Find(BagPicture());
    state->ShowProgress(event->TotalCandiesCollected, event->TargetCandies);
    if (Candies().AreMaxCandiesCollected())
        state->ShowReady(rowIds::ID_COLLECT);
    else
        state->ShowLabel(ZibExtensions::ToZibString(Candies().GetRemainingTime()));
}

void CandyEventOverlay::OnClickPanel() {
    ZibFirebaseAnalytics::SendButtonHit("CandyEvent", "MapButton", "");
    CandyEventPopup::Open(false);
}

} // namespace orbrush
