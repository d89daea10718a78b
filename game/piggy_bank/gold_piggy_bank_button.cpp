#include "game/piggy_bank/gold_piggy_bank_button.h"

#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/store/obscured_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/extensions.h"
#include "game/map/map_pop_ups.h"
#include "game/map/map_ui.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/touch/touch_scroller.h"

namespace orbrush {
namespace {

const ComponentName<GoldPiggyBankButton> BUTTON("GoldPiggyBankButton");

constexpr int TIMES_TO_POINT = 2; // then the hand is still there, but others greet the player
constexpr const char* PP_POINTED = "GoldPiggyBankButton.Pointed";

/// Also while it is switched off.
Ref<GoldPiggyBankButton> Find() {
    return App().world.Find<GoldPiggyBankButton>();
}

ShowAdPopup::Wait PointAtFreeBank() {
    const Ref<GoldPiggyBankButton> button = Find();
    PreferenceStore& store = *App().obscuredStore;
    const int pointed = store.GetInt(PP_POINTED);
    if (!button || !button->ShowTutorial() || pointed >= TIMES_TO_POINT)
        return ShowAdPopup::NOTHING;
    store.SetInt(PP_POINTED, pointed + 1);
    return [] { return true; }; // the hand stays
}

ShowAdPopup::Wait OfferForTheLastTime() {
    const bool isDue = GoldPiggyBankManager::IsUnlocked() && GoldBank().IsPiggyBankFull() &&
                       GoldBank().IsExpired() && !GoldBank().IsFinalOfferSaw();
    const Ref<GoldPiggyBankButton> button = isDue ? Find() : nullptr;
    return button ? ShowAdPopup::UntilClosed(button->ShowPiggyBankUI()) : ShowAdPopup::NOTHING;
}

} // namespace

void GoldPiggyBankButton::Describe(Members& m) {
    CancelAutoPlayButton::Describe(m);
    ORBRUSH_REQUIRED(m, GoldPiggyBankButton, state, tutorialObj);
    ORBRUSH_MEMBERS(m, GoldPiggyBankButton, emptyPiggyBank, fullPiggyBank);
}

void GoldPiggyBankButton::JoinMap() {
    MapRoom::Join({.button = "piggy_bank/GoldButton", .group = MapGroup::Own, .order = 4, .givesWay = 2});
    constexpr int BELOW_WHAT_ENDS = 1;
    EventsPanelManager::Join(
        {.panel = "piggy_bank/GoldCard", .order = BELOW_WHAT_ENDS, .isLive = IsUnlocked});
    EventsPanelManager::Announce(
        {PiggyBankManager::PIGGY_BANK_BUTTON_LEVEL, rowIds::ID_PIGGY_BANK, "events/piggy_bank"});
    ShowAdPopup::Ask(MapStep::PiggyBankTutorial, PointAtFreeBank);
    ShowAdPopup::Ask(MapStep::PiggyBankLastOffer, OfferForTheLastTime);
}

bool GoldPiggyBankButton::IsUnlocked() {
    return GoldPiggyBankManager::IsUnlocked() &&
           (!GoldBank().IsFreePiggyBank() || GoldBank().IsPiggyBankFull());
}

void GoldPiggyBankButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    GoldPiggyBankManager::onCloseBank.Add(this, &GoldPiggyBankButton::CheckVisibility);
    GoldPiggyBankManager::OnNewPiggyBankInitialized.Add(this, &GoldPiggyBankButton::CheckVisibility);
    PiggyBankManager::OnPiggyEventStart.Add(this, &GoldPiggyBankButton::CheckVisibility);
    CheckVisibility();
}

void GoldPiggyBankButton::CheckVisibility() {
    GetObject().SetActive(IsUnlocked());
    if (tutorialObj->IsActive())
        ShowTutorial(); // the free bank may be broken by now
    if (IsUnlocked())
        UpdateIcon();
}

void GoldPiggyBankButton::UpdateIcon() {
    state->picture->sprite = GoldBank().CanBreakPiggy() ? fullPiggyBank : emptyPiggyBank;
    isCounting = GoldBank().IsClosingTimerStart() && !GoldBank().IsExpired();
    state->SetUrgent(isCounting);
    if (GoldBank().IsFreePiggyBank())
        state->ShowReady(rowIds::ID_FREE);
    else if (GoldBank().IsPiggyBankFull())
        state->ShowLabel(rowIds::ID_FULL);
    else
        state->ShowLabel(std::to_string(GoldBank().CollectedCoin()) + "/" +
                         std::to_string(GoldBank().MaxCoinToCollect()));
}

/// From inside the window, on whichever rail the button stands.
void GoldPiggyBankButton::TurnHand() {
    const bool isOnTheRight = GetObject().Position().x > Camera::Main()->GetObject().Position().x;
    tutorialObj->SetLocalScale({isOnTheRight ? -1.0f : 1.0f, 1, 1});
}

void GoldPiggyBankButton::OnStep() {
    if (tutorialObj->IsActive()) {
        TurnHand();
        // What lies over the map may point at something else.
        tutorialObj->GetOrAdd<CanvasGroup>().alpha = TouchScroller::Enabled() ? 1 : 0;
    }
    if (!isCounting)
        return;
    if (!GoldBank().IsExpired())
        return state->ShowLabel(ZibExtensions::ToZibString(GoldBank().GetRemainingAvailability()));
    UpdateIcon();
    onTimerEnd();
}

bool GoldPiggyBankButton::ShowTutorial() {
    const bool isDue = GoldPiggyBankManager::IsUnlocked() && GoldBank().IsFreePiggyBank() &&
                       GoldBank().IsPiggyBankFull() && !GoldBank().IsHighlightedForFull();
    tutorialObj->SetActive(isDue);
    return isDue;
}

void GoldPiggyBankButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    tutorialObj->SetActive(false);
    ShowPiggyBankUI();
    ZibFirebaseAnalytics::SendButtonHit("Piggy", "MapButton", "Header");
}

Ref<Object> GoldPiggyBankButton::ShowPiggyBankUI() {
    return MapPopUps::Show(ZibAssetBundleManager::Instance()->GetEventPopUp("PiggyBankPopup[OFF]"));
}

void GoldPiggyBankButton::OpenPopUp() {
    MapUI::Instance()->OnMap([] {
        if (const Ref<GoldPiggyBankButton> button = Find())
            button->ShowPiggyBankUI();
    });
}

} // namespace orbrush
