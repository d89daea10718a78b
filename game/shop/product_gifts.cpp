#include "game/shop/product_gifts.h"

#include "game/core/log.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/services/billing_manager.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

using Ids = BillingManager::Ids;
using Currency = BillingManager::Currency;

constexpr float PACK_TOAST_TIME = 4; // seconds

Currency ContentsOf(const ZibPurchaseEventArgs& purchase, bool withSale) {
    return BillingManager::Instance()->GetRewardNumber(purchase.LocalProductId, !withSale);
}

void Give(const Currency& contents, ReasonLabel reason) {
    std::vector<GiftReward> gifts = ProductGifts::Boosters(contents, reason);
    if (contents.Gold > 0)
        gifts.insert(gifts.begin(), GiftReward(GiftType::GEMS, contents.Gold, reason));
    GiftManager::Instance()->GiveGifts(gifts);
}

void GiveCoins(const ZibPurchaseEventArgs& purchase) {
    const int coins = ContentsOf(purchase, true).Gold;
    if (coins < 1)
        return ZibLog::Error("No gold to award for : " + purchase.LocalProductId);
    GiftManager::Instance()->AddGems(coins, ReasonLabel::Purchased);
    if (BaseManager::HasInstance())
        BaseManager::Instance()->CreatePlayAudioObject(BaseManager::Instance()->sfxUI.coinPurchased);
}

/// Who has bought the smaller pack three times in a row gets a little more with this one.
void GiveCoinsOrMore(const ZibPurchaseEventArgs& purchase) {
    const BillingManager& store = *BillingManager::Instance();
    if (purchase.LocalProductId == Ids::GOLD_M ? !store.CanGiveSmallPackSale()
                                               : !store.CanGiveMediumPackSale())
        return GiveCoins(purchase);
    Give({.Gold = ContentsOf(purchase, true).Gold, .Bomb = 1, .Colorful = 1}, ReasonLabel::SpecialItemSale);
}

void TellOfPack() {
    if (ZibToast::HasInstance())
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_ADDED_PACK), PACK_TOAST_TIME);
}

void NotePack(const std::string& productId) {
    using Seasons = SeasonalPackManager;
    const std::map<std::string, Seasons::PackType> packs{
        {Ids::WELCOME_PACK, Seasons::WELCOME},     {Ids::PREMIUM_PACK, Seasons::PREMIUM},
        {Ids::CHRISTMAS_PACK, Seasons::CHRISTMAS}, {Ids::DEAL_PACK_1, Seasons::HALLOWEEN},
        {Ids::DEAL_PACK_2, Seasons::HALLOWEEN},    {Ids::DEAL_PACK_3, Seasons::HALLOWEEN}};
    if (const auto pack = packs.find(productId); pack != packs.end())
        Seasons::Instance()->SetPackPurchased(pack->second);
}

void GiveBundle(const ZibPurchaseEventArgs& purchase) {
    NotePack(purchase.LocalProductId);
    Give(ContentsOf(purchase, true), ReasonLabel::Purchased);
    TellOfPack();
}

/// Its coins are never on sale.
void GivePlainBundle(const ZibPurchaseEventArgs& purchase) {
    NotePack(purchase.LocalProductId);
    Give(ContentsOf(purchase, false), ReasonLabel::Purchased);
}

} // namespace

std::vector<GiftReward> ProductGifts::Boosters(const ProductContents& contents, ReasonLabel reason) {
    std::vector<GiftReward> gifts;
    for (const auto& [kind, count] : {std::pair(GiftType::BOMB, contents.Bomb),
                                      {GiftType::COLORFUL, contents.Colorful},
                                      {GiftType::THUNDER, contents.Lightning},
                                      {GiftType::FIREBALL, contents.Fireball}})
        if (count > 0)
            gifts.emplace_back(kind, count, reason);
    return gifts;
}

void ProductGifts::Join() {
    for (const char* pack : {Ids::GOLD_S, Ids::GOLD_XL, Ids::GOLD_XXL})
        BillingManager::GiveBy(pack, GiveCoins);
    for (const char* pack : {Ids::GOLD_M, Ids::GOLD_L})
        BillingManager::GiveBy(pack, GiveCoinsOrMore);
    for (const char* pack : {Ids::WELCOME_PACK, Ids::PREMIUM_PACK, Ids::CHRISTMAS_PACK, Ids::MINI_BUNDLE,
                             Ids::MEGA_BUNDLE, Ids::PRO_BUNDLE, Ids::ELITE_PACK, Ids::SUPREME_PACK,
                             Ids::TITAN_PACK, Ids::LEVEL_FAILED_PACK, Ids::LEVEL_FAILED_PACK_2})
        BillingManager::GiveBy(pack, GiveBundle);
    for (const char* pack : {Ids::DEAL_PACK_1, Ids::DEAL_PACK_2, Ids::DEAL_PACK_3, Ids::PRE_LEVEL_IAP_1,
                             Ids::PRE_LEVEL_IAP_2, Ids::PRE_LEVEL_IAP_3})
        BillingManager::GiveBy(pack, GivePlainBundle);
}

} // namespace orbrush
