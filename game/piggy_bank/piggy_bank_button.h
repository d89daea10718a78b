#pragma once

#include "game/core/updater.h"
#include "game/map/room/cancel_auto_play_button.h"

namespace orbrush {

class MapButtonState;
class PiggyNewCoinsAnim;

/// The piggy bank of the event, on the map for as long as it is live.
class PiggyBankButton final : public CancelAutoPlayButton, public IUpdate {
public:
    static void JoinMap();

    Ref<MapButtonState> state;
    Ref<PiggyNewCoinsAnim> newCoins; // tells what has come in

    void CheckVisibility();
    void OnClick() override;
    void ZibUpdateTick() override;

    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    static constexpr float updateDelay = 0.5f; // seconds of real time
    static bool CanShowPiggyBtn();

    std::optional<int> updaterId;
};

} // namespace orbrush
