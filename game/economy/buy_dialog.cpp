#include "game/economy/buy_dialog.h"

#include "engine/draw/pictures.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/random.h"
#include "game/core/string_lib.h"
#include "game/core/time_scalor.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/gone_when_online.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

using Ids = BillingManager::Ids;
using PackType = SeasonalPackManager::PackType;

/// The packs with a look of their own.
struct ThemedPack {
    PackType theme;
    rowIds description;
};
const std::map<std::string, ThemedPack> THEMED_PACKS{
    {Ids::WELCOME_PACK, {PackType::WELCOME, rowIds::ID_WELCOME_PACK_DESC}},
    {Ids::PREMIUM_PACK, {PackType::PREMIUM, rowIds::ID_PREMIUM_PACK_DESC}},
    {Ids::CHRISTMAS_PACK, {PackType::CHRISTMAS, rowIds::ID_CHRISTMAS_PACK_DESC}},
};

const ThemedPack* ThemeOf(const std::string& productId) {
    const auto found = THEMED_PACKS.find(productId);
    return found == THEMED_PACKS.end() ? nullptr : &found->second;
}

/// The premium one for who has had the first.
std::string NextPack() {
    return SeasonalPackManager::IsPackPurchased(PackType::WELCOME) ? Ids::PREMIUM_PACK : Ids::WELCOME_PACK;
}

} // namespace

// --- The store can't be reached

bool BuyDialog::ShowEnableInternet() {
    if (!ZibReachability::Instance()->IsOffline())
        return false;
    const Ref<ZibDialogUI> dialog =
        ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_NO_INTERNET),
                                     .title = TextStrings::Get(rowIds::ID_NO_INTERNET_TITLE),
                                     .showClose = true,
                                     .icon = SpriteLoader::Instance()->others.noInternet});
    if (dialog)
        dialog->GetObject().Add<GoneWhenOnline>();
    return true;
}

bool BuyDialog::ShowEnableBilling(bool stopTime) {
    if (BillingManager::IsBillingConnected())
        return false;
    if (ShowEnableInternet())
        return true;
    if (stopTime)
        TimeScalor::Instance()->StopTime();
    const auto tryAgain = [stopTime] {
        if (stopTime)
            TimeScalor::Instance()->StartTime();
        BillingManager::Instance()->ForceInit();
    };
    ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_ENABLE_IAP),
                                 .title = TextStrings::Get(rowIds::ID_ENABLE_BILLING),
                                 .showClose = true,
                                 .otherwise = tryAgain});
    return true;
}

// --- Offering a product

Ref<IZibDialog> BuyDialog::BuyItem(Id productId, std::string title, std::string message, bool stopTime,
                                   const std::string& source, ZibPivot pivot) {
    if (ShowEnableBilling(stopTime))
        return nullptr;
    const std::string price = BillingManager::GetPrice(productId);
    if (price.empty()) {
        ZibLog::Error(GetObject().name + " : Invalid sku:" + productId);
        return nullptr;
    }
    if (title.empty())
        title = GetItemTitle(productId);
    if (message.empty())
        message = GetItemDescription(productId);
    const auto goOn = [stopTime] {
        if (stopTime)
            TimeScalor::Instance()->StartTime();
    };
    const DialogAnswer buy(price, [=, productId = productId] {
        if (BillingManager::IsBillingConnected())
            BillingManager::Instance()->Purchase(productId, "BuyDialog." + source);
        goOn();
    });
    Ref<IZibDialog> dialog;
    if (ThemeOf(productId)) {
        dialog = ZibDialog::Instance()->ShowBuyPack(
            {.theme = GetTheme(productId),
             .toReward = BillingManager::Instance()->GetRewardNumber(productId, false),
             .buttonsText = buy,
             .pivot = pivot,
             .otherwise = goOn});
    } else {
        const int bonus = GetBonusCoin(productId);
        dialog = ZibDialog::Instance()->ShowBuy({.icon = GetItemIcon(productId),
                                                 .title = title,
                                                 .description = message,
                                                 .price = buy,
                                                 .bonusCoin = ZibStringLib::getNumberString(bonus),
                                                 .showRibbon = bonus > 0,
                                                 .pivot = pivot,
                                                 .otherwise = goOn});
    }
    if (dialog && stopTime)
        TimeScalor::Instance()->StopTime();
    return dialog;
}

// --- What this player may want

std::string BuyDialog::GetProbableProductSku() const {
    constexpr size_t PACKS_WEIGHT = 5;
    std::vector<std::string> products{Ids::GOLD_XXL, Ids::GOLD_XL, Ids::GOLD_L};
    const UnlockManager& unlocked = *UnlockManager::Instance();
    if (unlocked.IsUnlocked(BoostType::Bomb) && unlocked.IsUnlocked(BoostType::Magic))
        products.insert(products.end(), PACKS_WEIGHT, NextPack());
    return ZibRandom::pickRandom(products);
}

std::string BuyDialog::GetProbableProductSkuPacks() const {
    return UnlockManager::Instance()->IsUnlocked(BoostType::Magic) ? NextPack() : "";
}

std::string BuyDialog::GetProbableGoldSku() const {
    const int64_t dollars = LocalAnalytics::GetDollarsInAppPurchase();
    if (dollars < 6)
        return Ids::GOLD_M;
    return dollars > 19 ? ZibRandom::pickRandom(Ids::GOLD_XXL, Ids::GOLD_XL)
                        : ZibRandom::pickRandom(Ids::GOLD_L, Ids::GOLD_XL);
}

// --- What offers say of a product

std::string BuyDialog::GetItemTitle(Id productId) {
    if (const Product* product = Product::Find(productId))
        return TextStrings::Get(product->title);
    ZibLog::Error(productId + " has no title in Buydialog.GetItemTitle");
    return "";
}

std::string BuyDialog::GetItemDescription(Id productId) {
    if (BillingManager::IsCoinPurchase(productId))
        return TextStrings::GetFmt(
            rowIds::ID_GET_GOLD,
            ZibStringLib::getNumberString(BillingManager::Instance()->GetBaseGems(productId)));
    if (const ThemedPack* pack = ThemeOf(productId))
        return TextStrings::Get(pack->description);
    ZibLog::Error(productId + " has no description in Buydialog.GetItemDescription");
    return "";
}

Picture BuyDialog::GetItemIcon(Id productId) {
    if (const Product* product = Product::Find(productId))
        return App().pictures->Find(product->picture);
    ZibLog::Error(productId + " has no Icon in Buydialog.GetItemIcon");
    return {};
}

SeasonalPackManager::PackType BuyDialog::GetTheme(Id productId) {
    const ThemedPack* pack = ThemeOf(productId);
    return pack ? pack->theme : PackType::WELCOME;
}

int BuyDialog::GetBonusCoin(Id productId) {
    const BillingManager& store = *BillingManager::Instance();
    return BillingManager::IsCoinPurchase(productId)
               ? store.GetRewardNumber(productId, false).Gold - store.GetBaseGems(productId)
               : 0;
}

} // namespace orbrush
