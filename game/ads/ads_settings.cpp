#include "game/ads/ads_settings.h"

#include "engine/app/application.h"
#include "game/core/library_setting.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

struct Read {
    ZibGoogleMobileAdsSettings settings =
        ZibJsonConvert::ReadResource<ZibGoogleMobileAdsSettings>("settings/ZibGoogleMobileAdSettings.json")
            .value_or(ZibGoogleMobileAdsSettings());
};

} // namespace

void ZibGoogleMobileAdsSettings::Describe(Members& m) {
    using Settings = ZibGoogleMobileAdsSettings;
    ORBRUSH_MEMBERS(m, Settings, Android_AppId, Android_AppOpenAdUnitId, Android_BannersUnitId,
                    Android_InterstisialsUnitId, Android_RewardedVideoAdUnitId, Amazon_AppId,
                    Amazon_BannersUnitId, Amazon_InterstitialUnitId, Amazon_RewardedVideoAdUnitId,
                    TagForChildDirectedTreatment);
}

const ZibGoogleMobileAdsSettings& ZibGoogleMobileAdsSettings::Instance() {
    return App().Service<Read>().settings;
}

const std::string& ZibGoogleMobileAdsSettings::GetBannerID() const {
    return ZibLibSetting::IsAmazon() ? Amazon_BannersUnitId : Android_BannersUnitId;
}
const std::string& ZibGoogleMobileAdsSettings::GetInterstitialID() const {
    return ZibLibSetting::IsAmazon() ? Amazon_InterstitialUnitId : Android_InterstisialsUnitId;
}
const std::string& ZibGoogleMobileAdsSettings::GetRewardedVideoID() const {
    return ZibLibSetting::IsAmazon() ? Amazon_RewardedVideoAdUnitId : Android_RewardedVideoAdUnitId;
}

} // namespace orbrush
