#pragma once

#include "game/core/updater.h"
#include "game/map/room/map_event_button.h"

namespace orbrush {

class Image;
class ZibText;

/// The way to the race from the map, with the player's place in it.
class MultiplayerRaceBtn final : public MapEventButton {
public:
    void ZibUpdate() override;
    void OnClick() override;
    void OnStarted() override;

private:
    void ShowOrHide();
    void ShowRank();
};

/// The race on the page of the events.
class MR_EventOverlay final : public ZibUpdater {
public:
    Ref<ZibText> progress; // the level now, and the one at the end
    Ref<ZibText> rankText;
    Ref<Image> medal; // in its place for the first three

    void OpenLeaderboard();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

} // namespace orbrush
