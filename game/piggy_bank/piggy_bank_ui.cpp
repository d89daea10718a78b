#include "game/piggy_bank/piggy_bank_ui.h"

#include "engine/ui/progress_bar.h"
#include "game/map/map_ui.h"
#include "game/map/show_ad_popup.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/piggy_bank/piggy_coin_counter.h"
#include "game/piggy_bank/piggy_purchase.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<PiggyBankUI> PIGGY_BANK_UI("PiggyBankUI");
const ComponentName<PiggyBankCard> PIGGY_BANK_CARD("PiggyBankCard");

} // namespace

void PiggyBankUI::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, PiggyBankUI, unlockPopUp, infoPopUp, fullPiggyPopUp, oldPiggyDealPopUp,
                     piggyDescPopUp, piggyInfoDescription, timeLeftText, fullPiggyDescription, priceText,
                     oldDealPriceText, heading, message, coinValue, coins, timer, infoBtn, closeBtn,
                     coinCounter, ProgressBar);
    m.Operation("OnInfoBtnClick", &PiggyBankUI::OnInfoBtnClick);
    m.Operation("BreakPiggy", &PiggyBankUI::BreakPiggy);
    m.Operation("BreakOldPiggyDeal", &PiggyBankUI::BreakOldPiggyDeal);
    m.Operation("OnResetBtnClick", &PiggyBankUI::OnResetBtnClick);
    m.Operation("ClosePopUp", &PiggyBankUI::ClosePopUp);
}

/// Not one of the MapPopUps, of which there is one each: what the info button tells lies over another face.
Ref<Object> PiggyBankUI::Open(Face face) {
    const Ref<Object> popUp =
        App().templates.Make("piggy_bank/PiggyBankPopup", &*ShowAdPopup::Instance()->UIParent);
    (*popUp->Get<PiggyBankUI>().*face)();
    return popUp;
}

void PiggyBankUI::OpenAsItIs() {
    Open(Bank().IsPiggyPurchaseValid() ? &PiggyBankUI::ShowFullPiggyPopUp : &PiggyBankUI::ShowPiggyInfoPopUp);
}

// --- Its faces

void PiggyBankUI::ShowFace(const Ref<Object>& face) {
    for (const Ref<Object>& each :
         {unlockPopUp, infoPopUp, fullPiggyPopUp, oldPiggyDealPopUp, piggyDescPopUp})
        each->SetActive(each == face);
    coins->SetActive(face != piggyDescPopUp);
    timer->SetActive(face != piggyDescPopUp && face != oldPiggyDealPopUp);
    infoBtn->SetActive(face == infoPopUp || face == fullPiggyPopUp);
    closeBtn->SetActive(face != oldPiggyDealPopUp && face != piggyDescPopUp);
    coinCounter->ShowNow();
    ShowTimeLeft(timeLeftText, Bank().GetTimeRemaining());
    GetObject().Get<PlaneTweener>()->Show();
}

void PiggyBankUI::ShowRate() {
    piggyInfoDescription->Set(TextStrings::GetFmt(rowIds::ID_PIGGY_BANK_INFO, Bank().GetRate()));
    piggyInfoDescription->GetObject().SetActive(true);
}

void PiggyBankUI::ShowPiggyUnlockPopUp() {
    isUnlockPopUpShown = true;
    Bank().Initialize();
    Bank().SetPiggyUnlockStatus();
    ShowRate();
    ShowFace(unlockPopUp);
}

void PiggyBankUI::ShowPiggyInfoPopUp() {
    ShowRate();
    ShowFace(infoPopUp);
}

void PiggyBankUI::ShowFullPiggyPopUp() {
    fullPiggyDescription->Set(TextStrings::Get(Bank().IsPiggyFull() ? rowIds::ID_PIGGY_BANK_FULL_INFO
                                                                    : rowIds::ID_PIGGY_BANK_HALF_INFO));
    if (const std::string price = PiggyPurchase::Price(); !price.empty())
        priceText->Set(TextStrings::GetFmt(rowIds::ID_PIGGY_BREAK, price));
    ShowFace(fullPiggyPopUp);
}

void PiggyBankUI::ShowOldPiggyDeal() {
    isOldDealShown = true;
    if (const std::string price = PiggyPurchase::Price(); !price.empty())
        oldDealPriceText->Set(price);
    ShowFace(oldPiggyDealPopUp);
}

void PiggyBankUI::ShowPiggyDescriptionPopUp() {
    const bool isFull = Bank().IsPiggyFull(), isHalfFull = Bank().IsPiggyHalfFull();
    const int most =
        isHalfFull ? PiggyBankManager::GetMaximumPiggyCoins() : PiggyBankManager::GetMinimumRequiredCoins();
    heading->Set(TextStrings::Get(isFull       ? rowIds::ID_PIGGY_FULL
                                  : isHalfFull ? rowIds::ID_PIGGY_FILL_FULL
                                               : rowIds::ID_PIGGY_FILL_HALF));
    message->Set(isFull ? TextStrings::Get(rowIds::ID_PIGGY_COLLECT_CASHBACK)
                        : TextStrings::GetFmt(rowIds::ID_PIGGY_BANK_INFO, Bank().GetRate()));
    coinValue->Set(std::to_string(Bank().GetCollectedCoins()) + "/" + std::to_string(most));
    ProgressBar->SetValue(std::max(0.0f, float(Bank().GetCollectedCoins()) / float(most)));
    ShowFace(piggyDescPopUp);
}

// --- Its buttons

void PiggyBankUI::OnInfoBtnClick() {
    if (Bank().GetTimeRemaining().TotalSeconds() > 1)
        Open(&PiggyBankUI::ShowPiggyDescriptionPopUp);
}

void PiggyBankUI::BreakPiggy() {
    if (!resetInProgress)
        PiggyPurchase::Begin();
}

void PiggyBankUI::OnResetBtnClick() {
    if (std::exchange(resetInProgress, true))
        return;
    Bank().SetPiggyEndPopUpShown();
    PiggyCoinCounter::OnCounterAnimFinish.Add(this, &PiggyBankUI::ClosePopUp);
    coinCounter->PiggyCoinChanged();
}

void PiggyBankUI::ClosePopUp() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

void PiggyBankUI::OnEnabled() {
    ZibUpdater::OnEnabled();
    PiggyBankManager::OnPiggyBankPurchased.Add(this, &PiggyBankUI::ClosePopUp);
}

void PiggyBankUI::OnDisabled() {
    PiggyBankManager::OnPiggyBankPurchased.Remove(this, &PiggyBankUI::ClosePopUp);
    ZibUpdater::OnDisabled();
}

void PiggyBankUI::ZibUpdate() {
    ShowTimeLeft(timeLeftText, Bank().GetTimeRemaining());
    if (Bank().GetTimeRemaining().TotalSeconds() > 1)
        return;
    infoBtn->SetActive(false);
    if (!isOldDealShown && !isUnlockPopUpShown)
        ClosePopUp();
}

// --- The card

void PiggyBankCard::Describe(Members& m) {
    ZibUpdater::Describe(m);
    m.Add("timeLeft", &PiggyBankCard::timeLeft).Required();
    m.Operation("Open", &PiggyBankCard::Open);
}

void PiggyBankCard::Open() {
    MapUI::Instance()->OnMap(PiggyBankUI::OpenAsItIs);
}

void PiggyBankCard::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

void PiggyBankCard::ZibUpdate() {
    ShowTimeLeft(timeLeft, Bank().GetTimeRemaining());
}

} // namespace orbrush
