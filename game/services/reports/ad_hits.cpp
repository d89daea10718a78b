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

} // namespace orbrush
