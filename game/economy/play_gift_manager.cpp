#include "game/economy/play_gift_manager.h"

#include "game/core/extensions.h"

namespace orbrush {

std::string PlayGiftManager::GetRemainingTimeString(const std::string& readyText) const {
    const int seconds = int(double(nextHit) - App().clock.gameTime);
    if (!readyText.empty() && seconds < 1)
        return readyText;
    return ZibExtensions::ToZibString(TimeSpan::FromSeconds(seconds));
}

} // namespace orbrush
