#pragma once

#include "engine/object/object.h"
#include "platform/ads/ad_service.h"

namespace orbrush {

/// A strip with an advertisement at the lower edge of the picture. Once loaded it stays until it is
/// destroyed, through all scenes.
class BannerView {
public:
    explicit BannerView(std::string unitId) : unitId(std::move(unitId)) {}
    ~BannerView();

    void Load();
    void Show();
    void Hide();

    std::string adapter; // as in FullScreenAd
    Signal<> loaded, clicked;
    Signal<> opened, closed; // what a tap on it leads to, over the whole game
    Signal<const AdError&> failed;
    Signal<const AdValue&> paid;

private:
    void OpenPage();

    const std::string unitId;
    const std::shared_ptr<int> life = std::make_shared<int>();
    Ref<Object> strip;
};

} // namespace orbrush
