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
    m.Add("Android_AppId", &Settings::Android_AppId);
    m.Add("Android_AppOpenAdUnitId", &Settings::Android_AppOpenAdUnitId);
    m.Add("Android_BannersUnitId", &Settings::Android_BannersUnitId);
    m.Add("Android_InterstisialsUnitId", &Settings::Android_InterstisialsUnitId);
    m.Add("Android_RewardedVideoAdUnitId", &Settings::Android_RewardedVideoAdUnitId);
    m.Add("Amazon_AppId", &Settings::Amazon_AppId);
    m.Add("Amazon_BannersUnitId", &Settings::Amazon_BannersUnitId);
    m.Add("Amazon_InterstitialUnitId", &Settings::Amazon_InterstitialUnitId);
    m.Add("Amazon_RewardedVideoAdUnitId", &Settings::Amazon_RewardedVideoAdUnitId);
    m.Add("TagForChildDirectedTreatment", &Settings::TagForChildDirectedTreatment);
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
