#include "game/services/reports/goal_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/extensions.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/attribution.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_facts.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* PP_AD_COUNT = "ad_count";
constexpr const char* GEM_PACKS[] = {"GemSmall", "GemMedium", "GemLarge", "GemExtraLarge",
                                     "GemExtraExtraLarge"};

bool IsGemPackOfShop(const PaidProduct& product) {
    const std::function<std::string()>& shopSource = ReportFacts::All().shopSource;
    return shopSource && shopSource() == product.source &&
           std::ranges::find(GEM_PACKS, product.productId) != std::end(GEM_PACKS);
}

} // namespace

int GoalManager::AdCount() {
    return App().obscuredStore->GetInt(PP_AD_COUNT);
}

void GoalManager::LevelCompleted(int level) {
    SingularSdkManager::ReportLevelCompleted(level);
    ZibFireAnalyticsManager& goals = *ZibFireAnalyticsManager::Instance();
    const std::string goal = "COMPLETE_LEVEL_" + ZibExtensions::ToLevelString(level);
    if (std::ranges::find(CONVERSION_LEVELS, level) == std::end(CONVERSION_LEVELS) ||
        goals.HasAlreadySent(goal))
        return;
    goals.SendUniqueGoal(goal, LocalAnalytics::GetTotalDollarsValue());
    if (goals.HasAlreadySent(goal))
        SingularSdkManager::ReportGoal(goal);
}

void GoalManager::IapPaid(const PaidProduct& product) {
    if (ZibFireAnalyticsManager::IsTester() || ZibTesterTool::isTester())
        return;
    LocalAnalytics::Instance()->LocalData.IapRevenue += product.revenueShare;
    LocalAnalytics::Instance()->Store();
    ZibFirebaseAnalytics::SendInAppPaidHit(product);
    if (IsGemPackOfShop(product))
        ZibFirebaseAnalytics::SendInAppCurrency(product);
    SingularSdkManager::ReportIAP(product);
}

void GoalManager::AdPaid(const PaidAd& ad) {
    if (ZibFireAnalyticsManager::IsTester() && !EnhancedDebugTool::Now().TestAnalytics)
        return;
    LocalAnalytics::Data& record = LocalAnalytics::Instance()->LocalData;
    record.AdRevenue += ad.revenue;
    record.LastAdSeenDate = ZibUnbiasedTime::UtcNow();
    record.BannerSeen += ad.format == AdFormat::Banner;
    record.RewardedSeen += ad.format == AdFormat::Video;
    record.InterstitialSeen += ad.format == AdFormat::Interstitial;
    LocalAnalytics::Instance()->Store();
    SingularSdkManager::ReportAdPaid(ad);
    if (ad.format != AdFormat::Interstitial && ad.format != AdFormat::Video)
        return;
    App().obscuredStore->SetInt(PP_AD_COUNT, AdCount() + 1);
    ZibFirebaseAnalytics::SendAdPaidHit(ad);
}

} // namespace orbrush
