#include "game/level/ending/level_failed_purchase_pack.h"

#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "game/core/string_lib.h"
#include "game/economy/buy_dialog.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/progress/played_level.h"
#include "game/services/billing/product.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/analytics.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<LevelFailedPurchasePack> LEVEL_FAILED_PURCHASE_PACK("LevelFailedPurchasePack");
} // namespace

void LevelFailedPurchasePack::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelFailedPurchasePack, powerUps, levelObj, nameText, priceText, coinsTxt,
                     colorFulTxt, fireballTxt, thunderTxt);
    m.Operation("RestartWithHelp", &LevelFailedPurchasePack::RestartWithHelp);
    m.Operation("OnCloseBtnClick", &LevelFailedPurchasePack::OnCloseBtnClick);
}

std::string LevelFailedPurchasePack::ChoosePack() {
    PreferenceStore& store = *App().obscuredStore;
    if (store.GetBool(Level_failed_pack_2_purchased))
        return SECOND_PACK;
    const int shown = store.GetInt(Pack2_Shown_To_User);
    if (!store.GetBool(Level_failed_pack_purchased) || shown >= SECOND_PACK_SHOWS)
        return FIRST_PACK;
    store.SetInt(Pack2_Shown_To_User, shown + 1);
    return SECOND_PACK;
}

void LevelFailedPurchasePack::OnStarted() {
    BillingManager::OnPurchasedSuccess.Add(this, &LevelFailedPurchasePack::ChangeHudPosition);
    BillingManager::ProductAwarded.Add(this, &LevelFailedPurchasePack::RestartAfterPurchase);
    BillingManager::OnPurchasedFailed.Add(this, &LevelFailedPurchasePack::OnPurchaseFailed);
    levelObj->Set(PlayedLevel::Now().Kind().Title(GlobalData::Level()));
    packId = ChoosePack();
    const bool isOffered = BillingManager::IsBillingConnected() && PlayedLevel::Now().Kind().IsOnTheWay();
    powerUps->SetActive(isOffered);
    if (!isOffered)
        return;
    ZibFirebaseAnalytics::SendEventHit("Pack showed", packId, "LevelFailedPurchasePack Start()");
    const BillingManager::Currency pack = BillingManager::Instance()->GetRewardNumber(packId, false);
    nameText->Set(TextStrings::Get(Product::Find(packId)->title));
    priceText->Set(BillingManager::GetPrice(packId));
    coinsTxt->Set(ZibStringLib::getNumberString(pack.Gold));
    colorFulTxt->Set(std::to_string(pack.Colorful));
    fireballTxt->Set(std::to_string(pack.Fireball));
    thunderTxt->Set(std::to_string(pack.Lightning));
}

void LevelFailedPurchasePack::RestartWithHelp() {
    if (purchaseInProgress || BuyDialog::Instance()->ShowEnableBilling(false))
        return;
    purchaseInProgress = true;
    BillingManager::Instance()->Purchase(packId, packId + "_Purchased");
}

void LevelFailedPurchasePack::OnCloseBtnClick() {
    if (!purchaseInProgress)
        GameSceneController::Instance()->CloseWinMenu();
}

void LevelFailedPurchasePack::ChangeHudPosition(const std::string& productId) {
    if (!purchaseInProgress || (productId != FIRST_PACK && productId != SECOND_PACK))
        return;
    GameSceneController::Instance()->ShowBottomPanel(false, false);
    GameplayController::onGameContinue();
}

void LevelFailedPurchasePack::RestartAfterPurchase(const std::string& productId) {
    constexpr float BEFORE_RESTART = 3; // while the player sees what was bought
    PreferenceStore& store = *App().obscuredStore;
    if (productId == FIRST_PACK) {
        store.SetBool(Level_failed_pack_purchased, true);
        store.SetInt(Pack2_Shown_To_User, 0);
    } else if (productId == SECOND_PACK) {
        store.SetBool(Level_failed_pack_2_purchased, true);
    } else {
        return;
    }
    if (purchaseInProgress) // else an older payment has come, and the player goes on as he likes
        Delay(BEFORE_RESTART, [] { GameSceneController::Instance()->RestartGameUsingLife(); });
}

} // namespace orbrush
