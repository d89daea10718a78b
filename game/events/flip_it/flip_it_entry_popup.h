#pragma once

#include "game/core/updater.h"
#include "game/map/room/map_event_button.h"
#include "game/map/show_ad_popup.h"

namespace orbrush {

class PlaneTweener;
class ZibText;

/// The way to the magician's table: free once a day, then for coins.
class FlipItEntryPopup final : public ZibUpdater {
public:
    Ref<PlaneTweener> tweener;
    Ref<Object> playBtn, buyBtn, entryTimerBtn;
    Ref<ZibText> priceText, eventTimer, cooldownTimer, description;

    static ShowAdPopup::Wait Open();
    void PlayEvent();
    void BuyEvent();

    void OnStarted() override;
    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void Show();
};

/// The way there from the map.
class FlipItEventBtn final : public MapEventButton {
public:
    void ZibUpdate() override;
    void OnClick() override;
    void OnStarted() override;
};

} // namespace orbrush
