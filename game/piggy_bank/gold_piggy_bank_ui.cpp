#include "game/piggy_bank/gold_piggy_bank_ui.h"

#include "game/economy/app_config.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/piggy_bank/gold_piggy_bank_button.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/piggy_bank/piggy_animation.h"
#include "game/piggy_bank/piggy_purchase.h"
#include "game/piggy_bank/piggy_reports.h"
#include "game/services/adv_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/progress_bars.h"

namespace orbrush {
namespace {

const ComponentName<GoldPiggyBankUI> POP_UP("GoldPiggyBankUI");
const ComponentName<GoldPiggyBankCard> CARD("GoldPiggyBankCard");

std::string CountText(int coins, int capacity) {
    return std::to_string(coins) + "/" + std::to_string(capacity);
}

} // namespace

void GoldPiggyBankUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GoldPiggyBankUI, tweenMe, messageTxt, fullPiggyBank, emptyPiggyBank, warningPiggyBank,
                     progressBarController, progressBarTxt, priceTxt, breakWord, btnLocked, closeButton,
                     notNow, tutorialOverlay);
    m.Operation("BreakPiggy", &GoldPiggyBankUI::BreakPiggy);
    m.Operation("PlayLevels", &GoldPiggyBankUI::PlayLevels);
    m.Operation("ClosePopUp", &GoldPiggyBankUI::ClosePopUp);
}

void GoldPiggyBankUI::OnEnabled() {
    GoldPiggyBankManager::OnPiggyBankPurchased.Add(this, &GoldPiggyBankUI::ClosePopUp);
    GoldPiggyBankButton::onTimerEnd.Add(this, &GoldPiggyBankUI::ShowNewPiggyBankUI);
    ShowNewPiggyBankUI();
    AdvManager::HasRewardedVideo(); // has one loaded, should the player buy: see GoldPiggyBankDoubleUp
    SendDoublePiggyBankHit(true);
}

void GoldPiggyBankUI::OnDisabled() {
    GoldPiggyBankManager::OnPiggyBankPurchased.Remove(this, &GoldPiggyBankUI::ClosePopUp);
    GoldPiggyBankButton::onTimerEnd.Remove(this, &GoldPiggyBankUI::ShowNewPiggyBankUI);
}

void GoldPiggyBankUI::ShowNewPiggyBankUI() {
    const bool isFree = GoldBank().IsFreePiggyBank(), isFull = GoldBank().IsPiggyBankFull();
    const int capacity = isFree ? AppConfig::GoldPiggyBankTutorial : GoldBank().MaxCoinToCollect();
    const int coins = isFree ? capacity : GoldBank().CollectedCoin();
    isLastChance = GoldBank().IsExpired() && !GoldBank().IsFinalOfferSaw() && !isFree;
    closeButton->SetActive(!isFree);
    fullPiggyBank->SetActive(isFull && !isLastChance);
    emptyPiggyBank->SetActive(!isFull && !isLastChance);
    warningPiggyBank->SetActive(isLastChance);
    notNow->SetActive(isLastChance);
    messageTxt->Set(Message(coins, capacity));
    progressBarController->SetCurValue(capacity > 0 ? float(coins) / float(capacity) : 0);
    progressBarTxt->Set(CountText(coins, capacity));
    btnLocked->SetActive(!isLastChance && coins < capacity / 2);
    const std::string price = PiggyPurchase::Price();
    priceTxt->Set(isFree          ? TextStrings::Get(rowIds::ID_FREE)
                  : price.empty() ? TextStrings::Get(rowIds::ID_BUY)
                                  : price);
    breakWord->SetActive(!isFree && !price.empty()); // "Break Free" would say something else
    tutorialOverlay->SetActive(isFree);
}

std::string GoldPiggyBankUI::Message(int coins, int capacity) const {
    if (isLastChance)
        return TextStrings::Get(rowIds::ID_PIGGY_LAST_CHANCE_INFO);
    if (GoldBank().IsPiggyBankFull())
        return TextStrings::Get(rowIds::ID_PIGGY_BANK_FULL_INFO);
    if (coins >= capacity / 2)
        return TextStrings::Get(rowIds::ID_PIGGY_BANK_HALF_INFO);
    return TextStrings::Get(rowIds::ID_NOTIFICATION_MESSAGE_COIN_BONANZA) + "\n" +
           TextStrings::Get(rowIds::ID_PIGGY_FILL_HALF);
}

void GoldPiggyBankUI::BreakPiggy() {
    if (!GoldBank().CanBreakPiggy())
        return;
    if (GoldBank().IsFreePiggyBank())
        PiggyAnimation::HandOut(GoldBank().BreakFreeBank());
    else
        PiggyPurchase::Begin();
}

/// Who closes the last offer has declined it.
void GoldPiggyBankUI::ClosePopUp() {
    if (GoldBank().IsFreePiggyBank() || !GetObject().IsActive())
        return;
    if (std::exchange(isLastChance, false) && GoldBank().IsExpired()) {
        GoldBank().CloseBank();
        SendDoublePiggyBankHit(false);
    }
    tweenMe->Close();
}

void GoldPiggyBankUI::PlayLevels() {
    ClosePopUp();
    LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
}

// --- The card

void GoldPiggyBankCard::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GoldPiggyBankCard, count, breakButton);
    m.Operation("Open", &GoldPiggyBankCard::Open);
}

void GoldPiggyBankCard::OnEnabled() {
    GoldPiggyBankManager::OnNewPiggyBankInitialized.Add(this, &GoldPiggyBankCard::ShowCount);
    ShowCount();
}

void GoldPiggyBankCard::ShowCount() {
    count->Set(CountText(GoldBank().CollectedCoin(), GoldBank().MaxCoinToCollect()));
    breakButton->SetActive(GoldBank().CanBreakPiggy());
}

void GoldPiggyBankCard::Open() {
    GoldPiggyBankButton::OpenPopUp();
}

} // namespace orbrush
