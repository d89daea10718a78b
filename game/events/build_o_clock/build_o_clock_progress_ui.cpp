#include "game/events/build_o_clock/build_o_clock_progress_ui.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/ui/progress_bar.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/random.h"
#include "game/economy/gifts/reward_chest.h"
#include "game/economy/unlock_manager.h"
#include "game/events/build_o_clock/build_o_clock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<BuildOClockProgressUI> WINDOW("BuildOClockProgressUI");
const ComponentName<BuildOClockEventOverlay> OVERLAY("BuildOClockEventOverlay");

BuildOClockManager& Manager() {
    return *BuildOClockManager::Instance();
}

std::string ChestPicture(int chest, bool isOpen) {
    return "events/build_o_clock/chest_" + std::to_string(chest) + (isOpen ? "_open" : "");
}

/// When something has been finished there is praise in place of the explanation.
rowIds Words(bool isBuilding, bool isPraise) {
    if (isPraise)
        return ZibRandom::pickRandom(rowIds::ID_BUILD_O_CLOCK_APPRECIATION_1,
                                     rowIds::ID_BUILD_O_CLOCK_APPRECIATION_2,
                                     rowIds::ID_BUILD_O_CLOCK_APPRECIATION_3);
    return isBuilding ? rowIds::ID_BUILD_O_CLOCK_INFO : rowIds::ID_PIN_FEST_INFO;
}

} // namespace

void BuildOClockProgressUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, BuildOClockProgressUI, tweener, window, drawn, prismTideImage, edge, pin, front,
                     headerTxt, appreciationsText, timerTxt, progressText, progressBar, chests, greenTicks,
                     playBtn, claimBtn, closeBtn);
    m.Operation("OnPlay", &BuildOClockProgressUI::OnPlay);
    m.Operation("OnClaim", &BuildOClockProgressUI::OnClaim);
}

ShowAdPopup::Wait BuildOClockProgressUI::Open() {
    return ShowAdPopup::UntilClosed(
        MapPopUps::Show(ZibAssetBundleManager::Instance()->GetEventPopUp("BuildOClockProgress")));
}

void BuildOClockProgressUI::OnEnabled() {
    ZibUpdater::OnEnabled();
    const BuildOClockEvent& event = *Manager().Event();
    const bool isBuilding = event.Theme == BuildOClockThemeType::Building;
    const std::string place = std::string("events/build_o_clock/") + (isBuilding ? "prism" : "fest");
    window->sprite = App().pictures->Find(place + "_window");
    drawn->sprite = App().pictures->Find(place + "_drawn");
    prismTideImage->sprite = App().pictures->Find(place);
    edge->Get<Image>()->sprite = App().pictures->Find(place + "_edge");
    front->sprite = App().pictures->Find(place + "_front");
    headerTxt->Set(TextStrings::Get(isBuilding ? rowIds::ID_BUILD_O_CLOCK_TITLE : rowIds::ID_PIN_FEST_TITLE));
    appreciationsText->Set(TextStrings::Get(Words(isBuilding, Manager().IsRewardAvailable())));
    ShowProgress();
    ZibUpdate();
}

void BuildOClockProgressUI::ShowProgress() {
    const BuildOClockEvent& event = *Manager().Event();
    const bool canClaim = Manager().IsRewardAvailable();
    playBtn->SetActive(!canClaim);
    claimBtn->SetActive(canClaim);
    closeBtn->SetActive(!canClaim);
    for (size_t i = 0; i < chests.size(); ++i) {
        const bool isTaken = int(i) < event.TakenChests();
        chests[i]->sprite = App().pictures->Find(ChestPicture(int(i) + 1, isTaken));
        greenTicks.at(i)->SetActive(isTaken);
    }
    progressText->Set(std::to_string(event.TotalGoldPinsCollected) + "/" +
                      std::to_string(event.TargetGoldPins));
    const float share = event.Progress();
    if (share < seen) // it is another one by now
        seen = 0;
    ShowBuilt(seen);
    progressBar->SetValue(seen);
    progressBar->SetValue(share, 1);
    Tween(this)
        .Value(seen, share, 1, [this](float now) { ShowBuilt(now); })
        .SetEase(Ease::OutCubic)
        .SetRealTime();
    seen = share;
}

/// What is built, with the newest pin on its edge, or below it where the title would hide the pin.
void BuildOClockProgressUI::ShowBuilt(float share) {
    prismTideImage->fillAmount = share;
    edge->SetActive(share < 1);
    constexpr float BELOW_TITLE = 452;
    const float height = share * prismTideImage->GetObject().LocalRect().Size().y;
    edge->SetAnchoredPosition({0, height});
    pin->SetAnchoredPosition({0, std::min(0.0f, BELOW_TITLE - height)});
}

void BuildOClockProgressUI::ZibUpdate() {
    if (!ShowTimeLeft(timerTxt, Manager().GetRemainingTime()))
        tweener->Close();
}

void BuildOClockProgressUI::OnPlay() {
    tweener->Close();
    LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
}

void BuildOClockProgressUI::OnClaim() {
    const int chest = Manager().Event()->Chest();
    const std::vector<GiftReward> gifts = Manager().TakeRewards();
    tweener->Close();
    if (!gifts.empty())
        RewardChest::Open(*ShowAdPopup::Instance()->UIParent, ChestPicture(chest, false),
                          ChestPicture(chest, true), gifts);
}

// --- On the map

void BuildOClockEventOverlay::OnStarted() {
    MapEventButton::OnStarted();
    BuildOClockManager::Changed.Add(this, &BuildOClockEventOverlay::ZibUpdate);
    ZibUpdate();
}

void BuildOClockEventOverlay::ZibUpdate() {
    if (!ShowWhile(Manager().IsEventLive()))
        return Manager().FinishEvent();
    const BuildOClockEvent& event = *Manager().Event();
    const bool isBuilding = event.Theme == BuildOClockThemeType::Building;
    state->picture->sprite =
        App().pictures->Find(isBuilding ? "events/build_o_clock/lighthouse" : "stakes/gold_pin");
    if (Manager().IsRewardAvailable())
        state->ShowReady(rowIds::ID_COLLECT);
    else
        state->ShowLabel(std::to_string(event.TotalGoldPinsCollected % BuildOClockEvent::PINS_A_CHEST) + "/" +
                         std::to_string(BuildOClockEvent::PINS_A_CHEST));
}

void BuildOClockEventOverlay::OnClick() {
    MapEventButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("PrismTide", "MapButton");
    if (Manager().IsEventLive())
        BuildOClockProgressUI::Open();
}

} // namespace orbrush
