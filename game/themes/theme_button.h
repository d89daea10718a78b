#pragma once

#include "engine/ui/pointer_events.h"
#include "game/map/room/cancel_auto_play_button.h"

namespace orbrush {

/// Opens the theme screen from the map.
class ThemeButton final : public CancelAutoPlayButton, public IPointerDown {
public:
    static void JoinMap();
    void OnPointerDown(PointerData& pointer) override;
    void OnClick() override;
    void OnStarted() override;
};

/// The chosen character's face on the image beside it.
class CharacterThemeIcon final : public Component {
public:
    void OnEnabled() override { ShowIcon(); }
    void OnCreated() override;
    static void Describe(Members& members) { Component::Describe(members); }

private:
    void ShowIcon();
};

} // namespace orbrush
