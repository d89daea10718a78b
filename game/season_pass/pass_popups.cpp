#include "game/season_pass/pass_popups.h"

#include "engine/draw/pictures.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/extensions.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/season_pass/pass_gift.h"
#include "game/season_pass/pass_manager.h"
#include "game/season_pass/pass_rewards.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<PassPurchasePopUp> PURCHASE("PassPurchasePopUp");
const ComponentName<PassInfoPopup> INFO("PassInfoPopup");
const ComponentName<PassEndPopup> END("PassEndPopup");

PassManager& Pass() {
    return *PassManager::Instance();
}

bool IsForSale() {
    return PassManager::IsEventLive() && !Pass().IsPassPurchased();
}

ShowAdPopup::Wait TellOfEnd() {
    return Pass().EndedSeason() ? ShowAdPopup::UntilClosed(PassPopUpsManager::ShowPassFinishPopup())
                                : ShowAdPopup::NOTHING;
}

/// The season begins with the offer of its pass; who has it already needs none.
ShowAdPopup::Wait BeginSeason() {
    if (!Pass().CanShowEventStartPopUp())
        return ShowAdPopup::NOTHING;
    const Ref<Object> offer = PassPopUpsManager::ShowPassPurchasePopup();
    Pass().StartEvent();
    return offer ? ShowAdPopup::UntilClosed(offer) : ShowAdPopup::NOTHING;
}

/// Who pays at the end of a month may find no season under way.
ShowAdPopup::Wait TellOfNextPass() {
    const std::optional<PassSeason> season = Pass().TakeNextPaidSeason();
    if (!season)
        return ShowAdPopup::NOTHING;
    const std::string time = ZibExtensions::ToZibString(season->Start() - PassManager::Now());
    return ShowAdPopup::UntilClosed(
        &ZibDialog::Instance()
             ->Show({.text = TextStrings::GetFmt(rowIds::ID_GOLDEN_PASS_NEXT, time),
                     .title = TextStrings::Get(rowIds::ID_GOLDEN_PASS),
                     .buttonsText = {TextStrings::Get(rowIds::ID_OK)},
                     .showClose = true,
                     .icon = App().pictures->Find("season_pass/pass")})
             ->GetObject());
}

} // namespace

// --- The screens

void PassPopUpsManager::JoinMap() {
    BillingManager::GiveBy(BillingManager::Ids::GOLDEN_PASS,
                           [](const ZibPurchaseEventArgs&) { Pass().OnPassPurchaseSuccess(); });
    MapRoom::Join({.button = "goldenpass/PassButton", .group = MapGroup::Lasting, .order = 1});
    ShowAdPopup::Ask(MapStep::PassEnd, TellOfEnd);
    ShowAdPopup::Ask(MapStep::PassStart, BeginSeason);
    ShowAdPopup::Ask(MapStep::PassStart, TellOfNextPass);
    PassManager::OnPassPurchased.Add([] { ShowAdPopup::AskAgain(MapStep::PassStart); });
}

Ref<Object> PassPopUpsManager::Show(const std::string& name) {
    return MapPopUps::Show(ZibAssetBundleManager::Instance()->GetGoldenPassPopup(name));
}

void PassPopUpsManager::ShowPassTiersPopup() {
    if (Pass().CanShowEventEndPopUp())
        ShowPassFinishPopup();
    else
        Show(PASS_TIERS_POPUP);
}

Ref<Object> PassPopUpsManager::ShowPassPurchasePopup() {
    return IsForSale() ? Show(PASS_PURCHASE_POPUP) : nullptr;
}

Ref<Object> PassPopUpsManager::ShowPassFinishPopup() {
    return Show(PASS_FINISH_POPUP);
}

// --- The offer

void PassPurchasePopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PassPurchasePopUp, priceText, eventTimer, splashIconRef, purchaseBtn);
    m.Operation("PurchasePass", &PassPurchasePopUp::PurchasePass);
    m.Operation("OnCloseBtnClick", &PassPurchasePopUp::OnCloseBtnClick);
}

void PassPurchasePopUp::ZibUpdate() {
    ShowTimeLeft(eventTimer, PassManager::GetTimeRemaining());
}

void PassPurchasePopUp::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
    PassManager::OnPassPurchased.Add(this, &PassPurchasePopUp::OnPassPurchased);
    BillingManager::OnPurchasedFailed.Add(this, &PassPurchasePopUp::OnPurchaseFailed);
    purchaseBtn->SetInteractable(true);
    splashIconRef->Show(PassRewards::PaidRewards(0).at(0));
    const std::string price = BillingManager::IsBillingConnected()
                                  ? BillingManager::GetPrice(BillingManager::Ids::GOLDEN_PASS)
                                  : std::string();
    priceText->Set(price.empty() ? TextStrings::Get(rowIds::ID_BUY) : price);
}

void PassPurchasePopUp::OnDisabled() {
    ZibUpdater::OnDisabled();
    PassManager::OnPassPurchased.Remove(this, &PassPurchasePopUp::OnPassPurchased);
    BillingManager::OnPurchasedFailed.Remove(this, &PassPurchasePopUp::OnPurchaseFailed);
    if (PassManager::HasInstance())
        Pass().firstRewardFrom.reset();
}

void PassPurchasePopUp::PurchasePass() {
    if (Pass().IsPassPurchased() || BuyDialog::Instance()->ShowEnableBilling(false))
        return;
    Pass().firstRewardFrom = splashIconRef->GetObject().Position();
    purchaseBtn->SetInteractable(false);
    BillingManager::Instance()->Purchase(BillingManager::Ids::GOLDEN_PASS, "Golden Pass Purchase");
}

void PassPurchasePopUp::OnPurchaseFailed() {
    purchaseBtn->SetInteractable(true);
}

void PassPurchasePopUp::OnPassPurchased() {
    StartRoutine(CloseAfterGifts());
}

Routine PassPurchasePopUp::CloseAfterGifts() {
    co_await Until([] { return !GiftUI::HasInstance() || GiftUI::Instance()->IsNotAwardingGift(); });
    OnCloseBtnClick();
}

void PassPurchasePopUp::OnCloseBtnClick() {
    GetObject().Get<PlaneTweener>()->Close();
}

// --- How it works

void PassInfoPopup::Describe(Members& m) {
    Component::Describe(m);
    m.Add("m_PurchaseButton", &PassInfoPopup::m_PurchaseButton).Required();
    m.Operation("OnGetGoldenPass", &PassInfoPopup::OnGetGoldenPass);
}

void PassInfoPopup::OnEnabled() {
    m_PurchaseButton->SetActive(!Pass().IsPassPurchased());
}

void PassInfoPopup::OnGetGoldenPass() {
    GetObject().Get<PlaneTweener>()->Close();
    PassPopUpsManager::ShowPassPurchasePopup();
}

// --- The end

void PassEndPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PassEndPopup, bannerText, m_PurchaseButton);
    m.Operation("OnGetGoldenPass", &PassEndPopup::OnGetGoldenPass);
}

/// Who had only the free rewards is asked to buy the pass, if there is one to buy.
void PassEndPopup::OnEnabled() {
    const bool hadAll = Pass().EndedSeason().value_or(Pass().Progress()).IsPassPurchased;
    const bool isOffered = !hadAll && IsForSale();
    bannerText->Set(
        TextStrings::Get(isOffered ? rowIds::ID_SEASON_PASS_DESC_5 : rowIds::ID_SEASON_PASS_DESC_4));
    m_PurchaseButton->SetActive(isOffered);
    Pass().FinishEvent();
}

void PassEndPopup::OnGetGoldenPass() {
    GetObject().Get<PlaneTweener>()->Close();
    PassPopUpsManager::ShowPassPurchasePopup();
}

} // namespace orbrush
