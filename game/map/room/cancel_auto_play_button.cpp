/*
 * Makes a tap on such a button cancel auto-play, after the ordinary handling of the click has run.
 */
#include "game/map/room/cancel_auto_play_button.h"

#include "game/map/level_select_controller.h"

namespace orbrush {
namespace {
const ComponentName<CancelAutoPlayButton> CANCEL_AUTO_PLAY_BUTTON("CancelAutoPlayButton");
} // namespace

void CancelAutoPlayButton::OnClick() {
    ZibButtonInteractable::OnClick();
    LevelSelectController::CancelAutoPlay();
}

} // namespace orbrush
