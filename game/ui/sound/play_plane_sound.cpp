#include "game/ui/sound/play_plane_sound.h"

#include "game/ui/sound/base_manager.h"

#include <utility>

namespace orbrush {
namespace {

const ComponentName<PlayPlaneSound> PLAY_PLANE_SOUND("PlayPlaneSound");

constexpr float BLINK = 0.1f;

} // namespace

void PlayPlaneSound::OnEnabled() {
    canPlayOpen = true;
    opening = Tween(this).After(BLINK, [this] { PlayPlaneOpen(); }).SetRealTime();
}

void PlayPlaneSound::PlayPlaneOpen() {
    if (!BaseManager::HasInstance() || !canPlayOpen)
        return;
    BaseManager::Instance()->PlaneOpen();
    canPlayOpen = false;
    canPlayClose = true;
}

void PlayPlaneSound::OnDisabled() {
    opening.Cancel();
    if (BaseManager::HasInstance() && std::exchange(canPlayClose, false))
        BaseManager::Instance()->PlaneClose();
}

} // namespace orbrush
