#pragma once

#include "engine/object/object.h"
#include "game/map/pages/panel_button.h"

namespace orbrush {

class TournamentPopup;

/// What the tournament's tab does: it leads to the page, or to why there is none now. The tab itself comes
/// with the first level from which players take part.
class TourneyButton final : public Component {
public:
    Ref<TournamentPopup> page;
    Ref<Object> locked; // over the page, for who is led there before

    static void JoinMap();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void OnScreenChange(MapScreen screen);
    void OnReached(int left, int reached);
    void Open();
    void OnOnline();

    bool isCutOff = false; // the player has learnt here that there is no network
};

} // namespace orbrush
