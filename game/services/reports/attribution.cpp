#include "game/services/reports/attribution.h"

#include "engine/app/application.h"
#include "game/core/extensions.h"
#include "platform/attribution/attribution.h"

namespace orbrush {

void SingularSdkManager::SetCustomerId(const std::string& id) {
    App().Service<Attribution>().customUserId = id;
}

void SingularSdkManager::SetFCMDeviveToken(const std::string& token) {
    if (!token.empty())
        App().Service<Attribution>().deviceToken = token;
}

void SingularSdkManager::ReportGoal(const std::string& goal) {
    App().Service<Attribution>().Log({goal, {}});
}

void SingularSdkManager::ReportLevelCompleted(int level) {
    App().Service<Attribution>().Log(
        {"level_up", {{"levelName", ZibExtensions::ToLevelString(level)}, {"level", level}}});
}

void SingularSdkManager::ReportIAP(const PaidProduct& product) {
    App().Service<Attribution>().Log({"revenue",
                                      {{"currency", "USD"},
                                       {"amount", product.revenueShare},
                                       {"product_id", product.productId},
                                       {"product_name", product.name},
                                       {"product_category", product.source},
                                       {"quantity", 1},
                                       {"price", product.revenueShare}}});
    if (product.isFirst)
        App().Service<Attribution>().Log(
            {"first_purchase",
             {{"product", product.productId}, {"tier", product.tier}, {"source", product.source}}});
}

void SingularSdkManager::ReportAdPaid(const PaidAd& ad) {
    App().Service<Attribution>().Log({"ad_revenue",
                                      {{"ad_platform", "Admob"},
                                       {"currency", ad.currency},
                                       {"revenue", ad.revenue},
                                       {"ad_type", NameOf(ad.format)},
                                       {"network", ad.network},
                                       {"precision", ad.precision},
                                       {"placement", ad.placement.ToString()}}});
}

} // namespace orbrush
