#include "game/events/coin_bonanza/coin_bonanza_ui.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/ui/progress_bar.h"
#include "game/core/extensions.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/coin_bonanza/coin_bonanza_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<CoinBonanzaEventOverlay> OVERLAY("CoinBonanzaEventOverlay");
const ComponentName<CoinBonanzaPopUp> WINDOW("CoinBonanzaPopUp");

CoinBonanzaManager& Bonanza() {
    return *CoinBonanzaManager::Instance();
}

Ref<CoinBonanzaEventOverlay>& Shown() {
    struct State {
        Ref<CoinBonanzaEventOverlay> overlay;
    };
    return App().Service<State>().overlay;
}

} // namespace

// --- In the slot

void CoinBonanzaEventOverlay::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CoinBonanzaEventOverlay, state, goVipAccess);
    m.Operation("OnButtonClick", &CoinBonanzaEventOverlay::OnButtonClick);
}

std::optional<Vec3> CoinBonanzaEventOverlay::CoinPlace() {
    const Ref<CoinBonanzaEventOverlay> overlay = Shown();
    if (!overlay || !overlay->GetObject().IsActiveInTree())
        return std::nullopt;
    return overlay->state->picture->GetObject().Position();
}

void CoinBonanzaEventOverlay::OnStarted() {
    Shown() = this;
    CoinBonanzaManager::CoinsChanged.Add(this, [this] { UpdateCoinsCount(1); });
    UpdateCoinsCount(0);
    ZibUpdate();
}

void CoinBonanzaEventOverlay::UpdateCoinsCount(float seconds) {
    state->ShowProgress(Bonanza().TotalCoinsCollected(), CoinBonanzaManager::TargetCoins, seconds);
}

void CoinBonanzaEventOverlay::ZibUpdate() {
    goVipAccess->SetActive(SubscriptionManager::IsGoldenSubscriptionActive());
    if (Bonanza().IsEventLive()) // else its last coins are being paid
        state->ShowLabel(ZibExtensions::ToZibString(Bonanza().GetTimeRemaining()));
}

void CoinBonanzaEventOverlay::OnButtonClick() {
    ZibFirebaseAnalytics::SendButtonHit("CoinBonanza", "MapButton", "");
    Bonanza().ShowEventInfoPopUp();
}

// --- The window

void CoinBonanzaPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CoinBonanzaPopUp, timerText, progressText, progressBarController, planeTweener);
    m.Operation("OnPlayBtnClick", &CoinBonanzaPopUp::OnPlayBtnClick);
}

void CoinBonanzaPopUp::OnEnabled() {
    ZibUpdater::OnEnabled();
    isOver = false;
    const int coins = Bonanza().TotalCoinsCollected(), target = CoinBonanzaManager::TargetCoins;
    progressText->Set(std::to_string(coins) + "/" + std::to_string(target));
    progressBarController->SetValue(float(coins) / float(target));
    ZibUpdate();
}

/// Who reads it while the event ends was about to play.
void CoinBonanzaPopUp::ZibUpdate() {
    if (!isOver && !ShowTimeLeft(timerText, Bonanza().GetTimeRemaining())) {
        isOver = true;
        OnPlayBtnClick();
    }
}

void CoinBonanzaPopUp::OnPlayBtnClick() {
    planeTweener->Close();
    LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
}

} // namespace orbrush
