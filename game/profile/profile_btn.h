#pragma once

#include "game/map/room/cancel_auto_play_button.h"

namespace orbrush {

class MapButtonState;

/// The player's portrait on the map, which opens the profile and tells of new things in it.
class ProfileBtn final : public CancelAutoPlayButton {
public:
    static constexpr int LAST_LEVEL_WITHOUT = 17;

    Ref<MapButtonState> state;

    static void JoinMap();
    static bool CanShowNewProfile();

    void OnClick() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ShowRedAlertForNewItem(bool show);
};

} // namespace orbrush
