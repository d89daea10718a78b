#pragma once

#include "game/shop/videos/video_pack_item.h"

namespace orbrush {

/// The shop's free pack: two boosters and some coins for five videos, once a day.
class StoreAdItem final : public VideoPackItem {
public:
    static constexpr const char* AD_STORE_PACK_COOLDOWN_KEY = "AdStorePackCoolDown";
    static constexpr const char* STORE_PACK_COOL_DOWN = "StorePackCoolDown";
    static constexpr const char* STORE_ADS_WATCHED = "StoreAdsWatched";

    Ref<ZibText> textCoinReward;
    Ref<Object> goPackAvailableObject; // shown until the next pack
    Ref<ZibText> packAvailableTimerText;

    static int GetCoinsToGive();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    VideoSeries Series() const override { return {STORE_ADS_WATCHED, AD_STORE_PACK_COOLDOWN_KEY}; }
    int TotalNumberOfAdsToWatch() const override { return 5; }
    const char* NameForReports() const override { return "StoreItem"; }
    std::function<VideoGift::Gifts()> Pack() const override { return TakePack; }
    static VideoGift::Gifts TakePack();
};

} // namespace orbrush
