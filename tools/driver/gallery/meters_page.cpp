#include "tools/driver/gallery/meters_page.h"

#include "engine/draw/pictures.h"
#include "game/ads/rewards/reward_meters.h"
#include "game/ui/popup/popup_asset_loader.h"

namespace orbrush {

static const ComponentName<MetersPage> METERS_PAGE("MetersPage");

void MetersPage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("seats", &MetersPage::seats).Required();
}

void MetersPage::OnStarted() {
    const WinReward star = {
        .picture = App().pictures->Find("icons/star"), .amount = 4, .giveMore = [](int) {}};
    for (size_t i = 0; i < seats->ChildCount(); ++i)
        PopUpAssetLoader::GetRewardMultiplierMeter(int(i) + 1)
            .Copy(&seats->Child(i))
            ->GetBelow<WinScreenMeterCommon>(true)
            ->Begin({star});
}

} // namespace orbrush
