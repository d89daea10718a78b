#pragma once

#include "game/map/room/map_event_button.h"

namespace orbrush {

class ZibText;

/// The way to the boxes from the map, with the time that is left.
class EndlessTreasureBtn final : public MapEventButton {
public:
    void OnStarted() override;
    void ZibUpdate() override;
    void OnClick() override;
};

/// The event on the page of the events.
class EndlessTreasureCard final : public ZibUpdater {
public:
    Ref<ZibText> timerText;

    void Open();
    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

} // namespace orbrush
