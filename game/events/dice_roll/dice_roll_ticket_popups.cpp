#include "game/events/dice_roll/dice_roll_ticket_popups.h"

#include "engine/app/application.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "game/core/extensions.h"
#include "game/core/store/preferences.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/dice_tickets.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/events/dice_roll/dice_roll_event_gameplay_popup.h"
#include "game/events/dice_roll/dice_roll_event_manager.h"
#include "game/events/dice_roll/dice_throw.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<DiceRollEventRunsOfTicketPopup> RUNS_OUT("DiceRollEventRunsOfTicketPopup");
const ComponentName<DiceRollEventTicketPurchasePopup> PACK("DiceRollEventTicketPurchasePopup");
const ComponentName<DiceRollEventExtraDiceRollPopup> EXTRA("DiceRollEventExtraDiceRollPopup");

constexpr int COST = 30, HIGHEST_COST = 210; // coins
constexpr TimeSpan PAUSE = TimeSpan::FromMinutes(30);

/// Before anything is given for one.
bool IsThereRoom() {
    if (DiceTickets::AreFull())
        ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_TICKETS_FULL));
    return !DiceTickets::AreFull();
}

} // namespace

// --- One ticket

void DiceRollEventRunsOfTicketPopup::Describe(Members& m) {
    using Self = DiceRollEventRunsOfTicketPopup;
    Component::Describe(m);
    m.Add("planeTweener", &Self::planeTweener).Required();
    m.Add("title", &Self::title).Required();
    m.Add("costText", &Self::costText).Required();
    m.Add("timeText", &Self::timeText).Required();
    m.Add("watchAdButton", &Self::watchAdButton).Required();
    m.Operation("OnCoinButton", &Self::OnCoinButton);
    m.Operation("OnAdWatchButton", &Self::OnAdWatchButton);
}

int DiceRollEventRunsOfTicketPopup::CostOfTicket() {
    return std::clamp(COST * App().obscuredStore->GetInt(COIN_TICKET, 1), COST, HIGHEST_COST);
}

TimeSpan DiceRollEventRunsOfTicketPopup::TimeToWait() {
    return std::max(StoredWait(TICKET_AD_TIME) + PAUSE - ZibUnbiasedTime::UtcNow(), TimeSpan());
}

/// The first throw of all is followed by this offer, also when there are tickets left.
void DiceRollEventRunsOfTicketPopup::OnEnabled() {
    ZibUpdater::OnEnabled();
    title->Set(TextStrings::Get(DiceTickets::Count() > 0 ? rowIds::ID_RAN_OUT_TICKET_PROMT1
                                                         : rowIds::ID_RAN_OUT_TICKET));
    costText->Set(std::to_string(CostOfTicket()));
    ZibUpdate();
}

void DiceRollEventRunsOfTicketPopup::ZibUpdate() {
    const TimeSpan wait = TimeToWait();
    const bool isReady = wait <= TimeSpan();
    watchAdButton->SetInteractable(isReady);
    timeText->Set(isReady ? TextStrings::Get(rowIds::ID_WATCH) : ZibExtensions::ToZibString(wait));
}

bool DiceRollEventRunsOfTicketPopup::BuyTicket() {
    return ItemManager::Instance()->Buy(CostOfTicket(), ReasonLabel::DiceRollTicket, true,
                                        [] { DiceTickets::Bought("RunsOutOfTicket_OnPurchaseCoin", 1); });
}

void DiceRollEventRunsOfTicketPopup::OnCoinButton() {
    if (!IsThereRoom())
        return;
    const bool isPaid = BuyTicket();
    planeTweener->Close();
    if (isPaid)
        return;
    DiceRollEventGameplayPopup::Leave();
    PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "DiceRollEventRunsOutOfTicket");
}

void DiceRollEventRunsOfTicketPopup::OnAdWatchButton() {
    if (TimeToWait() > TimeSpan() || !IsThereRoom())
        return;
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    AdvManager::ShowRewardedVideo(
        {"DiceRollEvent", "DiceRollEventAdWatchTicket"}, [] {}, nullptr,
        [] {
            App().obscuredStore->Together([] {
                ZibObscuredPrefs::SetDate(TICKET_AD_TIME, ZibUnbiasedTime::UtcNow());
                DiceTickets::Won("RunsOutOfTicket_OnWatchAd");
            });
        });
    planeTweener->Close();
}

// --- A pack

void DiceRollEventTicketPurchasePopup::Describe(Members& m) {
    using Self = DiceRollEventTicketPurchasePopup;
    Component::Describe(m);
    m.Add("planeTweener", &Self::planeTweener).Required();
    m.Add("descText", &Self::descText).Required();
    m.Add("ticketCount", &Self::ticketCount).Required();
    m.Add("priceText", &Self::priceText).Required();
    m.Add("buttonClose", &Self::buttonClose).Required();
    m.Operation("BuyPack", &Self::BuyPack);
}

void DiceRollEventTicketPurchasePopup::OnEnabled() {
    BillingManager::ProductAwarded.Add(this, &DiceRollEventTicketPurchasePopup::OnPurchaseSuceessful);
    BillingManager::OnPurchasedFailed.Add(this, &DiceRollEventTicketPurchasePopup::OnPurchaseFailed);
    buttonClose->SetInteractable(true);
    ticketCount->Set(std::to_string(DiceRollEventManager::TICKETS_IN_PACK));
    descText->Set(
        TextStrings::GetFmt(rowIds::ID_DICE_ROLL_PAID_TICKET_DESC, DiceRollEventManager::TICKETS_IN_PACK));
    const std::string price = BillingManager::IsBillingConnected()
                                  ? BillingManager::GetPrice(DiceRollEventManager::ROYALE_DICE)
                                  : std::string();
    priceText->Set(price.empty() ? TextStrings::Get(rowIds::ID_BUY) : price);
}

void DiceRollEventTicketPurchasePopup::OnDisabled() {
    BillingManager::ProductAwarded.Remove(this, &DiceRollEventTicketPurchasePopup::OnPurchaseSuceessful);
    BillingManager::OnPurchasedFailed.Remove(this, &DiceRollEventTicketPurchasePopup::OnPurchaseFailed);
}

void DiceRollEventTicketPurchasePopup::BuyPack() {
    if (BuyDialog::Instance()->ShowEnableBilling(false))
        return;
    buttonClose->SetInteractable(false);
    BillingManager::Instance()->Purchase(DiceRollEventManager::ROYALE_DICE, "DiceRollTicket");
}

void DiceRollEventTicketPurchasePopup::OnPurchaseSuceessful(const std::string& productId) {
    if (productId == DiceRollEventManager::ROYALE_DICE)
        planeTweener->Close();
}

void DiceRollEventTicketPurchasePopup::OnPurchaseFailed() {
    Delay(0.5f, [this] { buttonClose->SetInteractable(true); });
}

// --- Another throw

void DiceRollEventExtraDiceRollPopup::Describe(Members& m) {
    Component::Describe(m);
    m.Add("planeTweener", &DiceRollEventExtraDiceRollPopup::planeTweener).Required();
    m.Operation("OnAdWatchButton", &DiceRollEventExtraDiceRollPopup::OnAdWatchButton);
}

void DiceRollEventExtraDiceRollPopup::OnAdWatchButton() {
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    AdvManager::ShowRewardedVideo(
        {"DiceRollEvent", "DiceRollEventExtraDice"},
        [self = Ref<DiceRollEventExtraDiceRollPopup>(this)] {
            if (self)
                self->planeTweener->Close();
        },
        nullptr, DiceThrow::GiveFreeThrow);
}

} // namespace orbrush
