#pragma once

#include "game/map/room/map_event_button.h"

namespace orbrush {

class MapButtonState;

/// The way to the love tale from the map.
class LoveTaleEventOverlay final : public MapEventButton {
public:
    Ref<MapButtonState> state;

    void OnStarted() override;
    void ZibUpdate() override;
    void OnClick() override;
    static void Describe(Members& members);
};

} // namespace orbrush
