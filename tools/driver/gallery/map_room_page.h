#pragma once

#include "game/map/room/map_event_button.h"
#include "game/text/localization.h"

#include <string>
#include <vector>

namespace orbrush {

/// Opens the real map on a day of its own, with stand-ins for the features that have a place on it.
class MapRoomPage final : public Component {
public:
    void OpenMap(std::string day);
    static void Describe(Members& members);
};

/// A button of the map without a feature behind it. Joined by the page above; the game itself has none.
class MapStandIn final : public MapEventButton {
public:
    std::vector<std::string> days; // on which it is there
    rowIds ready{};                // the word of what there is to take
    float seconds = 0;             // until it ends
    int done = 0, of = 0;
    bool comesAndGoes = false;

    /// That day's stand-ins are on the map from its next opening on.
    static void Prepare(const std::string& day);

    void ZibUpdate() override;
    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
