#include "game/events/live_ops/live_ops_view.h"

#include "engine/draw/image.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/store/obscured_store.h"
#include "engine/ui/progress_bar.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/events/live_ops/key_rush_animation.h"
#include "game/events/live_ops/live_ops_manager.h"
#include "game/events/live_ops/live_ops_popup_ui.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<CrownRushPowerupUI> POWERUP("CrownRushPowerupUI");
const ComponentName<LiveOpsView> VIEW("LiveOpsView");
const ComponentName<LiveOpsTimer> TIMER("LiveOpsTimer");

LiveOpsManager& Events() {
    return *LiveOpsManager::Instance();
}

} // namespace

// --- A booster

void CrownRushPowerupUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("Background", &CrownRushPowerupUI::Background).Required();
    ORBRUSH_MEMBERS(m, CrownRushPowerupUI, ActiveBG, PassiveBG);
    m.Add("Check", &CrownRushPowerupUI::Check).Required();
}

void CrownRushPowerupUI::Show(bool isWon) {
    Background->sprite = isWon ? ActiveBG : PassiveBG;
    Check->SetActive(isWon);
}

// --- The event

void LiveOpsView::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LiveOpsView, look, MainPopup, keys, keyCount, chest, chestCalls, crownRush);
    ORBRUSH_MEMBERS(m, LiveOpsView, powerups, keyRushAnimation, isAboutLevel);
    m.Operation("ShowHelp", &LiveOpsView::ShowHelp);
    m.Operation("ShowChest", &LiveOpsView::ShowChest);
}

LiveEvent LiveOpsView::ShownEvent() const {
    const LiveEventModel* event = Events().GetCurrentEvent();
    if (!event || !event->IsLive())
        return LiveEvent::None;
    const bool isElsewhere =
        event->Type == LiveEvent::CrownRush && isAboutLevel && !Events().IsCrownRushLive();
    return isElsewhere ? LiveEvent::None : event->Type;
}

void LiveOpsView::Refresh() {
    const LiveEvent event = LiveOpsManager::HasInstance() ? ShownEvent() : LiveEvent::None;
    look->SetActive(event == LiveEvent::KeyRush || event == LiveEvent::CrownRush);
    if (!look->IsActive())
        return;
    MainPopup->SetActive(event != LiveEvent::CrownRush);
    crownRush->SetActive(event == LiveEvent::CrownRush);

    const int target = Events().KeyTarget(), found = std::min(Events().GetKeysCollected(), target);
    keys->SetValue(float(found) / float(std::max(target, 1)));
    keyCount->Set(std::to_string(found) + "/" + std::to_string(target));
    const bool canOpen = Events().IsKeyChestAvailable();
    chest->SetInteractable(canOpen);
    if (canOpen != chestCalls->IsPlaying())
        canOpen ? chestCalls->Play() : chestCalls->Stop();

    for (size_t i = 0; i < powerups.size(); ++i)
        powerups[i]->Show(int(i) < Events().GetCurrentCrownLevel());
}

void LiveOpsView::ShowHelp() {
    LiveOpsPopupUI::Open();
}

void LiveOpsView::ShowChest() {
    if (openChest || !Events().IsKeyChestAvailable())
        return;
    openChest = keyRushAnimation.Copy(&*PopupCanvas::Instance()->GeneralPopUpParent);
    openChest->Get<KeyRushAnimation>()->liveOpsView = this;
    openChest->SetActive(true);
}

/// The keys go in the same step in which the reward comes.
void LiveOpsView::OpenKeyEventChest(Vec3 place) {
    if (!Events().IsKeyChestAvailable())
        return;
    App().obscuredStore->Together([&] {
        Events().ResetKeyRush();
        GiftManager::Instance()->GiveGift(GiftManager::Instance()->GetKeyRushReward(), place);
    });
    Refresh();
}

// --- Its time

void LiveOpsTimer::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, LiveOpsTimer, KeyRushTimerText, LiveOpsView);
    m.Add("PreLevelPopUp", &LiveOpsTimer::PreLevelPopUp);
}

void LiveOpsTimer::OnEnabled() {
    ZibUpdater::OnEnabled();
    wasLive = false;
    ZibUpdate();
}

void LiveOpsTimer::ZibUpdate() {
    const TimeSpan left = LiveOpsManager::HasInstance() ? Events().GetCurrentEventRemainingTime()
                                                        : LiveOpsManager::NEGATIVE_TIMESPAN;
    const bool isLive = ShowTimeLeft(KeyRushTimerText, left);
    if (wasLive && !isLive)
        ClosePopup();
    wasLive = isLive;
    LiveOpsView->Refresh();
}

/// What it told of the level isn't true any more. Who has pressed Play is on the way already.
void LiveOpsTimer::ClosePopup() {
    if (PreLevelPopUp && !PreLevelPopUp->playButtonLayover->IsActive())
        PreLevelPopUp->ClosePlayDialog();
}

} // namespace orbrush
