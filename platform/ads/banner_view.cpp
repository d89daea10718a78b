#include "platform/ads/banner_view.h"

#include "engine/app/application.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "platform/ads/ad_day.h"

namespace orbrush {

BannerView::~BannerView() {
    if (strip)
        strip->Destroy();
}

void BannerView::Load() {
    const std::optional<AdError> error = AdService::WhyNone(unitId);
    const auto answer = [this, error, alive = std::weak_ptr(life)] {
        if (alive.expired())
            return;
        if (error)
            return failed(*error);
        strip = App().templates.Make("ads/Banner");
        strip->KeepAcrossScenes();
        strip->SetActive(false);
        for (const Ref<Button>& link : strip->GetAllBelow<Button>(true))
            link->click.Add([this] { OpenPage(); });
        loaded();
    };
    Tween().After(AdDay::Today().loadSeconds, answer).SetRealTime();
}

void BannerView::OpenPage() {
    clicked();
    const auto page = std::make_shared<FullScreenAd>(FullScreenAd::Kind::Interstitial);
    const auto tell = [alive = std::weak_ptr(life)](Signal<>& what) {
        return [alive, &what] {
            if (!alive.expired())
                what();
        };
    };
    page->opened.Add(tell(opened));
    page->closed.Add(tell(closed));
    FullScreenAd::Show(page);
}

void BannerView::Show() {
    if (!strip || strip->IsActive())
        return;
    strip->SetActive(true);
    paid({.micros = 400, .precision = AdValue::Estimated});
}

void BannerView::Hide() {
    if (strip)
        strip->SetActive(false);
}

} // namespace orbrush
