#include "game/piggy_bank/piggy_bank_button.h"

#include "game/core/extensions.h"
#include "game/core/time/event_manager.h"
#include "game/core/update_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_ui.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/pages/icon_attention_grabber_handler.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/piggy_bank/piggy_bank_ui.h"
#include "game/piggy_bank/piggy_new_coins_anim.h"
#include "game/services/reports/analytics.h"
#include "game/ui/popup/frost_overlay.h"

namespace orbrush {
namespace {

const ComponentName<PiggyBankButton> PIGGY_BANK_BUTTON("PiggyBankButton");

/// Its time has come when the gold piggy bank has closed: so there always is one.
bool CanStart() {
    return !ZibEventManager::Instance()->IsReady(GoldPiggyBankManager::PIGGY_READY_KEY, true) &&
           Bank().CanStart();
}

ShowAdPopup::Wait OfferOldDeal() {
    return Bank().CanPurchaseOldPiggyDeal()
               ? ShowAdPopup::UntilClosed(PiggyBankUI::Open(&PiggyBankUI::ShowOldPiggyDeal))
               : ShowAdPopup::NOTHING;
}

ShowAdPopup::Wait TellOfEvent() {
    if (CanStart()) {
        IconAttentionGrabberHandler::Announce(MapScreen::EVENT);
        return ShowAdPopup::UntilClosed(PiggyBankUI::Open(&PiggyBankUI::ShowPiggyUnlockPopUp));
    }
    if (!Bank().IsPiggyLive() || !Bank().IsPiggyFull() || Bank().IsPiggyFullPopUpShown())
        return ShowAdPopup::NOTHING;
    Bank().SetPiggyFullPopUpShown();
    return ShowAdPopup::UntilClosed(PiggyBankUI::Open(&PiggyBankUI::ShowFullPiggyPopUp));
}

} // namespace

void PiggyBankButton::Describe(Members& m) {
    CancelAutoPlayButton::Describe(m);
    ORBRUSH_REQUIRED(m, PiggyBankButton, state, newCoins);
}

void PiggyBankButton::JoinMap() {
    MapRoom::Join({.button = "piggy_bank/EventButton", .group = MapGroup::Own, .order = 4, .givesWay = 2});
    EventsPanelManager::Join({.panel = "piggy_bank/EventCard", .isLive = CanShowPiggyBtn});
    ShowAdPopup::Ask(MapStep::PiggyBankLastOffer, OfferOldDeal);
    ShowAdPopup::Ask(MapStep::PiggyBankEvent, TellOfEvent);
}

bool PiggyBankButton::CanShowPiggyBtn() {
    return UnlockManager::MaxLevelUnlocked() >= PiggyBankManager::PIGGY_BANK_BUTTON_LEVEL &&
           Bank().IsPiggyLive() && Bank().GetTimeRemaining().TotalSeconds() >= 1;
}

void PiggyBankButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    PiggyBankManager::OnPiggyEventStart.Add(this, &PiggyBankButton::CheckVisibility);
    CheckVisibility();
}

void PiggyBankButton::OnEnabled() {
    CancelAutoPlayButton::OnEnabled();
    updaterId = ZibUpdateManager::Register(this, updateDelay, true);
}

void PiggyBankButton::OnDisabled() {
    updaterId = ZibUpdateManager::DeRegister(updaterId);
    CancelAutoPlayButton::OnDisabled();
}

void PiggyBankButton::CheckVisibility() {
    GetObject().SetActive(CanShowPiggyBtn());
    state->ShowLabel(ZibExtensions::ToZibString(Bank().GetTimeRemaining()));
}

void PiggyBankButton::ZibUpdateTick() {
    CheckVisibility();
    const bool isInSight =
        MapUI::HasInstance() && MapUI::Instance()->IsMapUIActive() && !FrostOverlay::HasPopUp();
    if (Bank().NetCoinsAdded > 0 && isInSight && !newCoins->IsInProgress())
        newCoins->Show();
}

void PiggyBankButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("PiggyBank", "MapButton", "");
    PiggyBankUI::OpenAsItIs();
}

} // namespace orbrush
