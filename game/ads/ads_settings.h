#pragma once

#include "engine/reflect/describe.h"

#include <string>

namespace orbrush {

/// By which names the game asks for advertisements: resources/settings/ZibGoogleMobileAdSettings.json. For an
/// empty one there never are any.
struct ZibGoogleMobileAdsSettings {
    std::string Android_AppId, Android_AppOpenAdUnitId, Android_BannersUnitId, Android_InterstisialsUnitId,
        Android_RewardedVideoAdUnitId;
    std::string Amazon_AppId, Amazon_BannersUnitId, Amazon_InterstitialUnitId, Amazon_RewardedVideoAdUnitId;
    bool TagForChildDirectedTreatment = false;

    static const ZibGoogleMobileAdsSettings& Instance();
    // For the store that this build is made for:
    const std::string& GetBannerID() const;
    const std::string& GetInterstitialID() const;
    const std::string& GetRewardedVideoID() const;
    const std::string& GetAppOpenAdID() const { return Android_AppOpenAdUnitId; } // every store's
    static void Describe(Members& members);
};

} // namespace orbrush
