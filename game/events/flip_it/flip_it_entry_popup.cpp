#include "game/events/flip_it/flip_it_entry_popup.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/extensions.h"
#include "game/economy/item_manager.h"
#include "game/events/flip_it/flip_it_event_ui.h"
#include "game/events/flip_it/flip_it_manager.h"
#include "game/events/flip_it/flip_it_question.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<FlipItEntryPopup> ENTRY("FlipItEntryPopup");
const ComponentName<FlipItEventBtn> BUTTON("FlipItEventBtn");

} // namespace

void FlipItEntryPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItEntryPopup, tweener, playBtn, buyBtn, entryTimerBtn, priceText, eventTimer,
                     cooldownTimer, description);
    m.Operation("PlayEvent", &FlipItEntryPopup::PlayEvent);
    m.Operation("BuyEvent", &FlipItEntryPopup::BuyEvent);
}

ShowAdPopup::Wait FlipItEntryPopup::Open() {
    return ShowAdPopup::UntilClosed(
        MapPopUps::Show(ZibAssetBundleManager::Instance()->GetFlipItPopup("FlipItEntryPopup")));
}

void FlipItEntryPopup::OnStarted() {
    FlipItManager::Changed.Add(this, &FlipItEntryPopup::Show);
    ItemManager::GemsChanged.Add(this, &FlipItEntryPopup::Show);
}

void FlipItEntryPopup::OnEnabled() {
    ZibUpdater::OnEnabled();
    Show();
}

void FlipItEntryPopup::Show() {
    constexpr Color RED{1, 0, 0, 1};
    const bool hasEntry = Flip().HasEntry();
    playBtn->SetActive(hasEntry);
    buyBtn->SetActive(!hasEntry);
    entryTimerBtn->SetActive(!hasEntry);
    description->Set(
        TextStrings::Get(hasEntry ? rowIds::ID_FLIPIT_START_INFO : rowIds::ID_FLIPIT_ENTRY_DESC));
    priceText->Set(std::to_string(FlipItManager::REENTER_COST));
    priceText->SetColor(ItemManager::Gems() >= FlipItManager::REENTER_COST ? Color() : RED);
    ZibUpdate();
}

void FlipItEntryPopup::ZibUpdate() {
    if (!Flip().IsEventLive())
        return tweener->Close();
    ShowTimeLeft(eventTimer, Flip().GetRemainingTime());
    if (entryTimerBtn->IsActive() && !ShowTimeLeft(cooldownTimer, FlipItManager::GetEntryRemainingTime()))
        Show();
}

void FlipItEntryPopup::PlayEvent() {
    Flip().Enter();
    FlipItEventUI::Open();
    tweener->Close();
}

void FlipItEntryPopup::BuyEvent() {
    if (ItemManager::Gems() < FlipItManager::REENTER_COST)
        return PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "FlipIt");
    AskAtTable(TextStrings::GetFmt(rowIds::ID_FLIP_IT_ENTRY_CONFIRMATION, FlipItManager::REENTER_COST),
               rowIds::ID_CONTINUE, "icons/coin_large", [] { Flip().PayEntry(); });
}

// --- On the map

void FlipItEventBtn::OnStarted() {
    MapEventButton::OnStarted();
    FlipItManager::Changed.Add(this, &FlipItEventBtn::ZibUpdate);
    ZibUpdate();
}

void FlipItEventBtn::ZibUpdate() {
    if (ShowWhile(Flip().IsEventLive()))
        state->ShowLabel(ZibExtensions::ToZibString(Flip().GetRemainingTime()));
}

void FlipItEventBtn::OnClick() {
    MapEventButton::OnClick();
    FlipItEntryPopup::Open();
    ZibFirebaseAnalytics::SendButtonHit("FlipIt", "MapButton", "MapButton");
}

} // namespace orbrush
