#pragma once

#include "game/map/room/cancel_auto_play_button.h"

#include <functional>
#include <optional>

namespace orbrush {

class Image;
class MapButtonState;

/// Tells which level brings something new, and what: a character, a booster, or somebody to meet. It has the
/// map's lower right corner; once that belongs to the tournament it stands beside the level itself.
class WhatsNextButton final : public CancelAutoPlayButton {
public:
    static constexpr const char *FIXED = "unlocks/WhatsNext", *FLOATING = "unlocks/WhatsNextOnMap";

    Ref<Image> icon;
    Ref<MapButtonState> state; // none on the floating one
    bool isFloatingButton = true;

    static void JoinMap();
    /// The first level after the player's newest one that brings something; none when nothing is left.
    static std::optional<int> NextLevel();

    /// After a change of the player's newest level.
    void UpdateWhatsNext();

    void OnClick() override;
    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    std::optional<int> unlockedLevel;
    std::function<void()> onClickEvent;
};

} // namespace orbrush
