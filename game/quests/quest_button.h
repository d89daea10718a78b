#pragma once

#include "game/core/updater.h"
#include "game/map/room/cancel_auto_play_button.h"

namespace orbrush {

class ClipPlayer;
class MapButtonState;

/// The way to the quest from the map.
class QuestButton final : public CancelAutoPlayButton {
public:
    static void JoinMap();

    void OnClick() override;
    void OnStarted() override;
};

/// Lets the button tell that something is to be claimed: by a word, and by a wiggle.
class QuestWiggleAnimator final : public ZibUpdater {
public:
    Ref<ClipPlayer> anim;
    Ref<MapButtonState> state;

    void ZibUpdate() override { Show(); }
    void OnStarted() override;
    static void Describe(Members& members);

private:
    void Show();
    bool isAnimating = false;
};

} // namespace orbrush
