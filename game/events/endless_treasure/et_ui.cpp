#include "game/events/endless_treasure/et_ui.h"

#include "engine/object/component_type.h"
#include "game/core/extensions.h"
#include "game/economy/buy_dialog.h"
#include "game/events/endless_treasure/endless_treasure_manager.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ET_UI> WINDOW("ET_UI");

TreasureLook LookOf(const TreasureBoxData& box, const TreasureBoxData* next) {
    if (!next)
        return TreasureLook::Whale;
    if (!box.IsFree())
        return TreasureLook::Brass;
    return next->IsFree() ? TreasureLook::Wood : TreasureLook::WoodWithShell;
}

} // namespace

void ET_UI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ET_UI, timerText, claimText, tweener, claimButton, closeButton, laterButton,
                     decoration, videoIcon, boxes, places, lastPlace, ropes, whale);
    m.Add("slide", &ET_UI::slide);
    m.Operation("OnClaimBtnClick", &ET_UI::OnClaimBtnClick);
    m.Operation("OnBoxClick", &ET_UI::OnBoxClick);
}

void ET_UI::OnEnabled() {
    ZibUpdater::OnEnabled();
    BillingManager::OnPurchasedFailed.Add(this, &ET_UI::Rest);
    if (ZibToast::HasInstance())
        ZibToast::Instance()->tallCard = &GetObject();
    ShowAll();
}

void ET_UI::ShowAll() {
    constexpr float ONE_BY_ONE = 0.1f;
    tier = Treasure().CurrentTier();
    isOpening = false;
    for (size_t i = 0; i < boxes.size(); ++i) {
        ShowBox(i);
        boxes[i]->Appear(ONE_BY_ONE * float(i + 1));
    }
    ShowWay();
    Unlock();
}

void ET_UI::OnDisabled() {
    ZibUpdater::OnDisabled();
    BillingManager::OnPurchasedFailed.Remove(this, &ET_UI::Rest);
    CancelDelays();
}

/// The last gifts still fly when the event is over.
void ET_UI::ZibUpdate() {
    constexpr TimeSpan LAST = TimeSpan::FromSeconds(1);
    const TimeSpan left = Treasure().RemainingTime();
    ShowTimeLeft(timerText, left);
    if (isOpening || isBusy)
        return;
    if (left <= LAST)
        tweener->Close();
    else if (tier != Treasure().CurrentTier())
        ShowAll(); // what was paid for late has opened a box while another one was in view
    RefreshClaim();
}

// --- Boxes

const TreasureBoxData* ET_UI::BoxAt(size_t place) const {
    const TreasureBoxes::List& all = EndlessTreasureManager::Boxes();
    const size_t index = size_t(tier - 1) + place;
    return index < all.size() ? &all[index] : nullptr;
}

const Object& ET_UI::PlaceOf(size_t box) const {
    return box == 0 && !BoxAt(1) ? *lastPlace : *places[box];
}

void ET_UI::ShowBox(size_t place) {
    const TreasureBoxData* data = BoxAt(place);
    boxes[place]->GetObject().SetActive(data);
    boxes[place]->StandAt(PlaceOf(place));
    if (data)
        boxes[place]->Show(*data, LookOf(*data, BoxAt(place + 1)));
}

void ET_UI::ShowWay() {
    for (size_t i = 0; i < ropes.size(); ++i)
        ropes[i]->SetActive(BoxAt(i + 1));
    whale->SetActive(BoxAt(boxes.size()));
}

void ET_UI::Unlock() {
    const TreasureBoxData* data = BoxAt(0);
    if (!data)
        return;
    boxes.front()->Unlock(data->IsFree());
    Rest();
}

bool ET_UI::IsOffering(const TreasureBoxData& data) const {
    return IsActiveAndEnabled() && !isOpening && &data == BoxAt(0);
}

Vec3 ET_UI::OpenBox() {
    isOpening = true;
    SetBusy(true);
    claimButton->GetObject().SetActive(false);
    laterButton->SetActive(false);
    boxes.front()->OpenLid();
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxReward.boostAdded, 1);
    return boxes.front()->gifts->Position();
}

/// The empty box comes again as the last one.
void ET_UI::MoveToFirst() {
    constexpr float VANISH = 0.25f;
    if (!IsActiveAndEnabled() || !isOpening)
        return;
    ++tier;
    if (!BoxAt(0)) {
        SetBusy(false);
        return tweener->Close();
    }
    boxes.front()->Vanish(VANISH);
    boxes.front()->GetObject().SetSiblingIndex(0); // behind all nearer ones
    std::rotate(boxes.begin(), boxes.begin() + 1, boxes.end());
    const size_t last = boxes.size() - 1;
    for (size_t i = 0; i < last; ++i)
        boxes[i]->MoveTo(PlaceOf(i), slide, slide / 2 * float(i));
    Delay(VANISH + slide, [this, last] {
        ShowBox(last);
        boxes[last]->Appear(0);
        ShowWay();
        isOpening = false;
        Unlock();
    });
}

// --- Buttons

void ET_UI::SetBusy(bool newIsBusy) {
    isBusy = newIsBusy;
    claimButton->SetInteractable(!isBusy);
    closeButton->SetInteractable(!isBusy);
}

void ET_UI::Rest() {
    if (isOpening)
        return;
    SetBusy(false);
    RefreshClaim();
}

void ET_UI::RefreshClaim() {
    const TreasureBoxData* box = BoxAt(0);
    if (!box)
        return;
    const bool isForSale = !box->IAP_Id.empty();
    claimButton->GetObject().SetActive(true);
    laterButton->SetActive(isForSale);
    decoration->SetActive(!isForSale);
    videoIcon->SetActive(box->IsForVideos());
    if (const std::string text = ClaimText(*box); text != claimText->Get())
        claimText->Set(text);
}

std::string ET_UI::ClaimText(const TreasureBoxData& box) const {
    if (box.IsFree())
        return TextStrings::Get(rowIds::ID_CLAIM);
    if (box.IsForVideos()) {
        const TimeSpan wait = EndlessTreasureManager::AdWait();
        constexpr TimeSpan ROUND_UP{TimeSpan::TICKS_PER_SECOND - 1};          // the last second is one, too
        constexpr const char *FROM_LEFT_TO_RIGHT = "\u2066", *END = "\u2069"; // also in Arabic
        return wait > TimeSpan() ? ZibExtensions::ToZibString(wait + ROUND_UP)
                                 : FROM_LEFT_TO_RIGHT + std::to_string(EndlessTreasureManager::AdCounter()) +
                                       " / " + std::to_string(box.AdCounterToGiveReward) + END;
    }
    const std::string price =
        BillingManager::IsBillingConnected() ? BillingManager::GetPrice(box.IAP_Id) : std::string();
    return price.empty() ? TextStrings::Get(rowIds::ID_BUY) : price;
}

/// Who opens one after the other needn't wait until the button is in sight again. Nothing is bought that way.
void ET_UI::OnBoxClick() {
    if (const TreasureBoxData* box = BoxAt(0); box && box->IsFree())
        OnClaimBtnClick();
}

void ET_UI::OnClaimBtnClick() {
    const TreasureBoxData* box = BoxAt(0);
    if (!box || isBusy)
        return;
    if (box->IsFree())
        return Treasure().OpenFreeBox();
    if (!box->IsForVideos()) {
        if (BuyDialog::Instance()->ShowEnableBilling(false))
            return;
        SetBusy(true);
        return BillingManager::Instance()->Purchase(box->IAP_Id, "Endless Treasure");
    }
    if (EndlessTreasureManager::AdWait() > TimeSpan())
        return;
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    SetBusy(true);
    Treasure().WatchVideo([self = Ref<ET_UI>(this)] {
        if (self)
            self->Rest();
    });
}

} // namespace orbrush
