#include "game/ads/ad_reports.h"

#include "game/core/crashlytics.h"
#include "game/core/string_lib.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/report_names.h"

namespace orbrush {
namespace {

using namespace Constants::Firebase::Dimensions;

constexpr const char* ADMOB = "Admob";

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

void AdReports::SendAdLoadError(Text adType, Text network, Text error) {
    LeaveTrail(adType, "SendAdLoadError",
               network + " : " + error + " : " + TrueOrFalse(AdvManager::IsAnyAdBlocker()) + " : Admob");
    ZibFirebaseAnalytics::Log("ad_load_error",
                              {{CATEGORY, ADMOB}, {SOURCE, network}, {TYPE, adType}, {RESULT, error}});
}

void AdReports::SendAdViewErrorHit(Text adType, Text network, Text error) {
    LeaveTrail(adType, "SendAdViewErrorHit", network + " : " + error);
    ZibFirebaseAnalytics::Log("ad_view_error", {{TYPE, adType}, {SOURCE, network}, {RESULT, error}});
}

void AdReports::SendAdLoading(Text adType) {
    LeaveTrail(adType, "SendAdLoading", ADMOB);
    if (IsWorthAnEvent(adType))
        ZibFirebaseAnalytics::Log("ad_loading", {{CATEGORY, ADMOB}, {TYPE, adType}});
}

void AdReports::SendAdLoaded(Text adType, Text network) {
    LeaveTrail(adType, "SendAdLoaded", network + " : Admob");
    if (IsWorthAnEvent(adType))
        ZibFirebaseAnalytics::Log("ad_loaded", FactsOf(adType, network));
}

void AdReports::SendAdShow(Text adType, Text network) {
    LeaveTrail(adType, "SendAdShow", network + " : Admob");
    ZibFirebaseAnalytics::Log("ad_shown", FactsOf(adType, network));
}

void AdReports::SendAdOpened(Text adType, Text network) {
    LeaveTrail(adType, "SendAdOpened", network + " : Admob");
    ZibFirebaseAnalytics::Log("ad_opened", FactsOf(adType, network));
}

void AdReports::SendAdClosed(Text adType, Text network) {
    LeaveTrail(adType, "SendAdClosed", network + " : Admob");
    ZibFirebaseAnalytics::Log("ad_closed", FactsOf(adType, network));
}

void AdReports::SendAdClicked(Text adType, Text network) {
    LeaveTrail(adType, "SendAdClicked", network + " : Admob");
    ZibFirebaseAnalytics::Log("ad_clicked", FactsOf(adType, network));
}

} // namespace orbrush
