#include "game/events/collectible/collectible_event_ui.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/ui/progress_bar.h"
#include "game/core/extensions.h"
#include "game/economy/unlock_manager.h"
#include "game/events/collectible/collectible_event_manager.h"
#include "game/events/collectible/filled_jar.h"
#include "game/map/level_select_controller.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<CollectibleEventOverlay> OVERLAY("CollectibleEventOverlay");
const ComponentName<CollectibleEventUI> WINDOW("CollectibleEventUI");

CollectibleEventManager& Jar() {
    return *CollectibleEventManager::Instance();
}

} // namespace

void CollectibleTaskView::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CollectibleTaskView, taskIcon, rewardIcon, rewardCount);
}

void CollectibleTaskView::ShowTask() {
    taskIcon->sprite = Jar().GetTaskSprite();
    rewardIcon->sprite = Jar().RewardIcon();
    rewardCount->Set("x" + std::to_string(Jar().RewardCount()));
}

// --- In the slot

void CollectibleEventOverlay::Describe(Members& m) {
    CollectibleTaskView::Describe(m);
    m.Add("state", &CollectibleEventOverlay::state).Required();
    m.Operation("ShowEventInfoPopUp", &CollectibleEventOverlay::ShowEventInfoPopUp);
}

void CollectibleEventOverlay::OnStarted() {
    CollectibleEventManager::OnEventStart.Add(this, &CollectibleEventOverlay::SetUI);
    SetUI();
    StartRoutine(ProgressBarValueUpdate());
}

/// What the last levels have brought comes in when the player can see it.
Routine CollectibleEventOverlay::ProgressBarValueUpdate() {
    const int brought = Jar().TakeNewBubbles();
    if (brought == 0)
        co_return;
    const int collected = Jar().CollectedBubbles(), target = Jar().TargetBubbles();
    state->ShowProgress(std::max(0, collected - brought), target);
    co_await Until([] { return !ZibLoading::HasInstance() || ZibLoading::Instance()->IsSnowFlakeHidden(); });
    if (Jar().CollectedBubbles() == collected) // else it is the next task's by now
        state->ShowProgress(collected, target, 1);
}

void CollectibleEventOverlay::SetUI() {
    ShowTask();
    state->ShowProgress(Jar().CollectedBubbles(), Jar().TargetBubbles());
    ZibUpdate();
}

void CollectibleEventOverlay::ZibUpdate() {
    state->ShowLabel(ZibExtensions::ToZibString(Jar().RemainingTime()));
}

void CollectibleEventOverlay::ShowEventInfoPopUp() {
    Jar().ShowEventInfoPopUp();
    ZibFirebaseAnalytics::SendButtonHit("CollectibleEvent", "MapButton", "");
}

// --- The window

void CollectibleEventUI::Describe(Members& m) {
    CollectibleTaskView::Describe(m);
    ORBRUSH_REQUIRED(m, CollectibleEventUI, timerTxt, progressTxt, taskDescription, progressBarController,
                     jar, falling, mTweener);
    m.Operation("OnPlayBtnClick", &CollectibleEventUI::OnPlayBtnClick);
}

void CollectibleEventUI::OnEnabled() {
    CollectibleTaskView::OnEnabled();
    ShowTask();
    falling->sprite = CollectibleJar::PieceOf(Jar().BubbleId());
    taskDescription->Set(Jar().GetTaskDescription());
    const int collected = Jar().CollectedBubbles(), target = std::max(Jar().TargetBubbles(), 1);
    progressTxt->Set(std::to_string(collected) + "/" + std::to_string(target));
    progressBarController->SetValue(float(collected) / float(target));
    if (seen > collected) // it is another jar by now
        seen = 0;
    jar->Fill(Jar().BubbleId(), float(seen) / float(target), float(collected) / float(target));
    seen = collected;
    ZibUpdate();
}

void CollectibleEventUI::ZibUpdate() {
    if (!ShowTimeLeft(timerTxt, Jar().RemainingTime()))
        mTweener->Close();
}

void CollectibleEventUI::OnPlayBtnClick() {
    mTweener->Close();
    LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
}

} // namespace orbrush
