#pragma once

#include "game/core/updater.h"
#include "game/map/room/map_event_button.h"

namespace orbrush {

class AvatarSetter;
class DuelLook;
class ZibText;

/// The way to the duel from the map.
class StarDuelButton final : public MapEventButton {
public:
    void ZibUpdate() override;
    void OnClick() override;
    void OnStarted() override;

private:
    void SetEventData();
};

/// The duel on the page of the events.
class DuelPanel final : public ZibUpdater {
public:
    Ref<DuelLook> look;
    Ref<ZibText> title, time, myStars, opponentStars;
    Ref<AvatarSetter> me, opponent;

    void Open();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

} // namespace orbrush
