#include "game/shop/videos/theme_pack_ad_handler.h"

#include "game/economy/reason_label.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/shop/product_gifts.h"
#include "game/shop/videos/ad_deal_packs.h"

namespace orbrush {

static const ComponentName<ThemePackAdHandler> THEME_PACK_AD_HANDLER("ThemePackAdHandler");

void ThemePackAdHandler::Show(const std::string& iapId, std::function<void()> onAdWatchedSuccess) {
    IAP_Id = iapId;
    actionOnAdSuccessWatched = std::move(onAdWatchedSuccess);
    GetObject().SetActive(true);
    ShowProgress(0); // it may have been there for another product
}

int ThemePackAdHandler::TotalNumberOfAdsToWatch() const {
    return AdDealPackManager::GetTotalNumberOfAdsToWatch(IAP_Id);
}

std::function<VideoGift::Gifts()> ThemePackAdHandler::Pack() const {
    return [productId = IAP_Id] {
        const ProductContents pack = AdDealPackManager::GetRewardNumbers(productId);
        constexpr ReasonLabel REASON = ReasonLabel::Ad_ThemePack;
        std::vector<GiftReward> gifts = ProductGifts::Boosters(pack, REASON);
        if (pack.Gold > 0)
            gifts.emplace_back(GiftType::GEMS, pack.Gold, REASON);
        SeasonalPackManager::Instance()->SetPackPurchased(SeasonalPackManager::HALLOWEEN);
        return gifts;
    };
}

} // namespace orbrush
