#include "game/core/crashlytics.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {
namespace {

using namespace Constants::Firebase::Dimensions;
using namespace Constants::Firebase::Metrics;

constexpr const char* ADMOB = "Admob";

std::vector<ReportFact> FactsOf(const std::string& adType, const std::string& network,
                                const AdPlacement& place) {
    return {{"ad_platform", ADMOB},
            {"ad_source", network},
            {"ad_format", adType},
            {UI_NAME, place.UIName},
            {PLACEMENT, place.Placement},
            {CATEGORY, place.Type},
            {VIEW_COUNT, place.ViewCount},
            {SOURCE, network},
            {TYPE, adType},
            {NAME, place.ToString()}};
}

std::vector<ReportFact> FactsOf(const std::string& adType, const std::string& network) {
    return {{CATEGORY, ADMOB}, {SOURCE, network}, {TYPE, adType}};
}

/// Banners come and go all the time.
bool IsWorthAnEvent(const std::string& adType) {
    return adType == Constants::Analytics::Ads::INTERSTITIAL || adType == Constants::Analytics::Ads::VIDEO;
}

/// For crash reports: "Video : SendAdShow : Unity : Admob".
void LeaveTrail(const std::string& adType, const std::string& step, const std::string& rest) {
    ZibFirebaseCrashlytics::SendLog(adType + " : " + step + " : " + rest);
}

} // namespace

void ZibFirebaseAnalytics::SendAdPaidHit(const PaidAd& ad) {
    const std::string adType = NameOf(ad.format);
    std::vector<ReportFact> facts = FactsOf(adType, ad.network, ad.placement);
    facts.insert(facts.end(), {{RESULT, ad.precision}, {"currency", ad.currency}, {"value", ad.revenue}});
    Log("ad_paid_new", facts);
    Log("ad_paid", facts);
    Log("ad_paid_" + adType, facts);
    if (ad.placement.Placement == "WinScreen" || ad.placement.Placement == "WINPOPUP_SPINWHEEL_REWARD")
        Log("ad_paid_winscreen", facts);
}

void ZibFirebaseAnalytics::SendRewardedAdCancelledHit(Text adType, Text network,
                                                      const AdPlacement& location) {
    Log("ad_cancelled", FactsOf(adType, network, location));
}

void ZibFirebaseAnalytics::SendAdLoadError(Text adType, Text network, Text error) {
    LeaveTrail(adType, "SendAdLoadError",
               network + " : " + error + " : " + (AdvManager::IsAnyAdBlocker() ? "True" : "False") +
                   " : Admob");
    Log("ad_load_error", {{CATEGORY, ADMOB}, {SOURCE, network}, {TYPE, adType}, {RESULT, error}});
}
void ZibFirebaseAnalytics::SendAdViewErrorHit(Text adType, Text network, Text error) {
    LeaveTrail(adType, "SendAdViewErrorHit", network + " : " + error);
    Log("ad_view_error", {{TYPE, adType}, {SOURCE, network}, {RESULT, error}});
}
void ZibFirebaseAnalytics::SendAdLoading(Text adType) {
    LeaveTrail(adType, "SendAdLoading", ADMOB);
    if (IsWorthAnEvent(adType))
        Log("ad_loading", {{CATEGORY, ADMOB}, {TYPE, adType}});
}
void ZibFirebaseAnalytics::SendAdLoaded(Text adType, Text network) {
    LeaveTrail(adType, "SendAdLoaded", network + " : Admob");
    if (IsWorthAnEvent(adType))
        Log("ad_loaded", FactsOf(adType, network));
}
void ZibFirebaseAnalytics::SendAdShow(Text adType, Text network) {
    LeaveTrail(adType, "SendAdShow", network + " : Admob");
    Log("ad_shown", FactsOf(adType, network));
}
void ZibFirebaseAnalytics::SendAdOpened(Text adType, Text network) {
    LeaveTrail(adType, "SendAdOpened", network + " : Admob");
    Log("ad_opened", FactsOf(adType, network));
}
void ZibFirebaseAnalytics::SendAdClosed(Text adType, Text network) {
    LeaveTrail(adType, "SendAdClosed", network + " : Admob");
    Log("ad_closed", FactsOf(adType, network));
}
void ZibFirebaseAnalytics::SendAdClicked(Text adType, Text network) {
    LeaveTrail(adType, "SendAdClicked", network + " : Admob");
    Log("ad_clicked", FactsOf(adType, network));
}

void ZibFirebaseAnalytics::SendCrossPromoClickHit(Text appName, Text adType, Text iconName,
                                                  Text interstitialName, Text location) {
    Log("CrossPromoClicked", {{CATEGORY, appName},
                              {TYPE, adType},
                              {NAME, iconName},
                              {OTHER, interstitialName},
                              {SOURCE, location}});
}

} // namespace orbrush
