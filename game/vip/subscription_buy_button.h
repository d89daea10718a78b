#pragma once

#include "game/map/room/map_event_button.h"

namespace orbrush {

/// The way to the VIP subscription from the map, on the days on which it is offered there.
class SubscriptionBuyButton final : public MapEventButton {
public:
    void ShowBtn();
    void OnClick() override;
    void ZibUpdate() override { ShowBtn(); }

    void OnStarted() override;
};

} // namespace orbrush
