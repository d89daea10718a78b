#include "game/shop/videos/ad_deal_packs.h"

#include "game/core/log.h"
#include "game/core/tuned_value.h"

namespace orbrush {
namespace {

struct AdDealPack {
    int videos = 7;
    ProductContents contents;

    static void Describe(Members& m) {
        m.Add("videos", &AdDealPack::videos);
        m.Add("contents", &AdDealPack::contents);
    }
};

const TunedValue<std::map<std::string, AdDealPack>> PACKS("AdDealPacks");

AdDealPack Find(const std::string& productId) {
    const auto found = PACKS.Get().find(productId);
    if (found != PACKS.Get().end())
        return found->second;
    ZibLog::Error("Unknown Ad id: " + productId);
    return {};
}

} // namespace

ProductContents AdDealPackManager::GetRewardNumbers(const std::string& productId) {
    return Find(productId).contents;
}

int AdDealPackManager::GetTotalNumberOfAdsToWatch(const std::string& productId) {
    return Find(productId).videos;
}

} // namespace orbrush
