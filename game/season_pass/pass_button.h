#pragma once

#include "game/map/room/map_event_button.h"

namespace orbrush {

/// The way to the pass from the map, with the time that is left of the season.
class PassButton final : public MapEventButton {
public:
    void ZibUpdate() override;
    void OnClick() override;
    void OnStarted() override;

private:
    void CheckButtonVisibility();
};

} // namespace orbrush
