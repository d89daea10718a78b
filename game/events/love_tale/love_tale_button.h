#pragma once

#include "game/map/room/map_event_button.h"

namespace orbrush {

/// The way to the love tale from the map.
class LoveTaleEventOverlay final : public MapEventButton {
public:
    void OnStarted() override;
    void ZibUpdate() override;
    void OnClick() override;
};

} // namespace orbrush
