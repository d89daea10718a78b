#include "game/shop/no_ads_object.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"

namespace orbrush {

static const ComponentName<NoAdsObjectOnly> NO_ADS_OBJECT_ONLY("NoAdsObjectOnly");

void NoAdsObjectOnly::Describe(Members& m) {
    Component::Describe(m);
    m.Add("disableOnly", &NoAdsObjectOnly::disableOnly);
}

/// A purchase has removed the advertisements.
void NoAdsObjectOnly::OnCreated() {
    BillingManager::ProductAwarded.Add(this, [this](const std::string&) { Check(); });
}

void NoAdsObjectOnly::Check() {
    if (AdvManager::CanShowAds())
        return;
    if (disableOnly)
        GetObject().SetActive(false);
    else
        GetObject().Destroy();
}

} // namespace orbrush
