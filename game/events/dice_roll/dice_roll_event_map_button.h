#pragma once

#include "game/map/room/map_event_button.h"

namespace orbrush {

/// The way to the fair from the map, with the player's tickets.
class DiceRollEventMapButton final : public MapEventButton {
public:
    void OnClick() override;
    void OnStarted() override;

private:
    void SetTicketText();
};

/// A ticket on the level that brings the next one.
class DiceRollEventMapIcon final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
