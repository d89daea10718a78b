#include "platform/ads/ad_service.h"

#include "engine/app/application.h"
#include "engine/motion/tween.h"
#include "engine/net/http_client.h"
#include "platform/ads/ad_day.h"
#include "platform/ads/ad_screen.h"

namespace orbrush {
namespace {

constexpr float START_TIME = 0.3f, FAILURE_TIME = 0.2f; // seconds
constexpr const char* DESIGNS = "ad_designs";

} // namespace

std::optional<AdError> AdService::WhyNone(const std::string& unitId) {
    const AdDay day = AdDay::Today();
    if (day.blocked)
        return AdError{AdError::BLOCKED, "The request was blocked"};
    if (unitId.empty())
        return AdError{AdError::INVALID_REQUEST, "There is no unit id"};
    if (!App().http->IsOnline())
        return AdError{AdError::NO_NETWORK, "There is no network"};
    if (day.noFill)
        return AdError{AdError::NO_FILL, "No fill"};
    return std::nullopt;
}

void AdService::Start(bool, Started done) {
    Tween().After(START_TIME, [done = std::move(done)] { done(std::vector<Adapter>()); }).SetRealTime();
}

void AdService::Load(FullScreenAd::Kind kind, const std::string& unitId, Loaded done) {
    const std::optional<AdError> error = WhyNone(unitId);
    const auto answer = [=, done = std::move(done)] {
        done(error ? nullptr : std::make_shared<FullScreenAd>(kind), error);
    };
    Tween().After(AdDay::Today().loadSeconds, answer).SetRealTime();
}

std::string AdService::NextDesign() {
    const std::vector<std::string> designs = App().templates.Names(DESIGNS);
    if (nextDesign < 0)
        nextDesign = App().random.Range(0, int(designs.size()));
    return designs.at(size_t(nextDesign++) % designs.size());
}

void FullScreenAd::Show(const std::shared_ptr<FullScreenAd>& ad) {
    ad->wasShown = true;
    if (!AdDay::Today().showFails && AdScreen::Open(ad))
        return;
    const auto tell = [ad] { ad->failed({AdError::NOT_READY, "It could not be shown"}); };
    Tween().After(FAILURE_TIME, tell).SetRealTime();
}

} // namespace orbrush
