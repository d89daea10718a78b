#include "game/wheels/spin_wheel_button.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/core/extensions.h"
#include "game/core/time/event_manager.h"
#include "game/economy/app_config.h"
#include "game/economy/item_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_ui.h"
#include "game/map/pages/icon_attention_grabber_handler.h"
#include "game/map/pages/map_page.h"
#include "game/map/pages/panel_button.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/wheels/spin_wheels.h"

namespace orbrush {
namespace {

const ComponentName<SpinWheelButton> SPIN_WHEEL_BUTTON("SpinWheelButton");
const ComponentName<SpinWhellSpecialRewardItem> SPECIAL_REWARD_ITEM("SpinWhellSpecialRewardItem");

std::string TimeLeft() {
    return ZibExtensions::ToZibString(ZibEventManager::Instance()->GetTimeRemaining(SpinWheels::SPIN_WHEEL));
}

/// Once a day the wheel opens by itself. It may lead from one wheel to the next.
ShowAdPopup::Wait Greet() {
    if (!SpinWheels::IsAnyOwed() && !SpinWheels::Instance()->CanShowAutospin())
        return ShowAdPopup::NOTHING;
    SpinWheels::Instance()->AllowPremium();
    if (!SpinWheelButton::ShowSpinWheel(SpinWheels::TestSpinWheel()))
        return ShowAdPopup::NOTHING;
    ShowAdPopup::IsPopUpOpen() = true;
    return [] { return !ShowAdPopup::IsPopUpOpen() || !SpinWheels::IsAnyShown(); };
}

void OnSpinWheelClose() {
    ShowAdPopup::IsPopUpOpen() = false;
}

void ReportAndOpen() {
    ZibFirebaseAnalytics::SendButtonHit("SpinWheel", "MapButton");
    LevelSelectController::NeedShowPlayDialog() = false;
    SpinWheelButton::ShowSpinWheel();
}

} // namespace

void SpinWheelButton::JoinMap() {
    MapRoom::Join({.button = "wheels/SpinWheelButton", .group = MapGroup::Own, .order = 1, .givesWay = 1});
    MapPage::Join(MapScreen::GIFT, {.card = "wheels/WheelCard",
                                    .opensAt = [] { return SpinWheels::SPIN_WHEEL_UNLOCK_LEVEL; },
                                    .name = rowIds::ID_SPIN_WHEEL,
                                    .picture = "icons/wheel"});
    ShowAdPopup::Ask(MapStep::SpinWheel, Greet);
    IconAttentionGrabberHandler::Join(MapScreen::GIFT,
                                      [] { return SpinWheels::IsUnlocked() && SpinWheels::HasSpin(); });
}

Ref<Object> SpinWheelButton::ShowSpinWheel(bool isTestSpin) {
    if (!ShowAdPopup::HasInstance() || SpinWheels::IsAnyShown())
        return nullptr;
    return SpinWheels::Instance()->ShowSpinWheel(*ShowAdPopup::Instance()->GetUIParent(), OnSpinWheelClose,
                                                 isTestSpin);
}

// --- On the map

void SpinWheelButton::OnStarted() {
    MapEventButton::OnStarted();
    GetObject().SetActive(SpinWheels::IsUnlocked());
    ItemManager::SpinsChanged.Add(this, &SpinWheelButton::Check);
    Check();
}

void SpinWheelButton::Check() {
    const WheelKind pending = SpinWheels::HasSpin() ? WheelKind::Daily : SpinWheels::PendingWheel();
    const std::string wheel = pending == WheelKind::Daily ? "wheel" : "wheel_royal";
    state->picture->sprite = App().pictures->Find("icons/" + wheel);
    if (SpinWheels::IsUnlocked())
        App().pictures->Preload(wheel); // else it would open without its disc
    if (SpinWheels::HasSpin()) {
        state->ShowSign({});
        return state->ShowReady(rowIds::ID_READY);
    }
    state->ShowSign(pending == WheelKind::Daily   ? App().pictures->Find("map/event_coin")
                    : pending == WheelKind::Video ? App().pictures->Find("map/event_video")
                                                  : Picture());
    state->ShowLabel(TimeLeft());
}

void SpinWheelButton::OnClick() {
    MapEventButton::OnClick();
    ReportAndOpen();
}

// --- On the gift page

void SpinWhellSpecialRewardItem::Describe(Members& m) {
    MapEventButton::Describe(m);
    ORBRUSH_REQUIRED(m, SpinWhellSpecialRewardItem, card, nextSpinTimer, spinwheelButton, coinImg, price);
}

void SpinWhellSpecialRewardItem::OnStarted() {
    MapEventButton::OnStarted();
    card->SetActive(SpinWheels::IsUnlocked());
    ZibUpdate();
}

void SpinWhellSpecialRewardItem::ZibUpdate() {
    const bool isWaiting = !SpinWheels::HasSpin() && ItemManager::IsUnbiasedTimeReady();
    nextSpinTimer->GetObject().GetParent()->SetActive(isWaiting);
    nextSpinTimer->Set(TextStrings::GetFmt(rowIds::ID_WHEEL_FREE_SPIN, TimeLeft()));
    coinImg->SetActive(isWaiting && SpinWheels::PendingWheel() == WheelKind::Daily);
    price->Set(std::to_string(SpinWheels::Instance()->GetSpinPrice(AppConfig::ConfigAdjustFactor())));
    spinwheelButton->SetActive(!isWaiting);
}

void SpinWhellSpecialRewardItem::OnClick() {
    MapEventButton::OnClick();
    MapUI::Instance()->OnMap(ReportAndOpen); // the page would cover it
}

} // namespace orbrush
