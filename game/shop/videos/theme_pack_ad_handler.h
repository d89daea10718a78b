#pragma once

#include "game/shop/videos/video_pack_item.h"

#include <string>

namespace orbrush {

/// The way to the season's offer for who has played for long and never paid: videos in place of money.
class ThemePackAdHandler final : public VideoPackItem {
public:
    static constexpr const char* AD_THEME_PACK_COOLDOWN_KEY = "AdThemePackCoolDown";
    static constexpr const char* THEME_ADS_WATCHED = "ThemeAdsWatched";

    /// Then the product can be earned here; the call follows when it is.
    void Show(const std::string& iapId, std::function<void()> onAdWatchedSuccess);

private:
    VideoSeries Series() const override { return {THEME_ADS_WATCHED, AD_THEME_PACK_COOLDOWN_KEY}; }
    int TotalNumberOfAdsToWatch() const override;
    const char* NameForReports() const override { return "ThemePack"; }
    std::function<VideoGift::Gifts()> Pack() const override;
    void PackEarned() override { actionOnAdSuccessWatched(); }

    std::string IAP_Id;
    std::function<void()> actionOnAdSuccessWatched;
};

} // namespace orbrush
