#include "game/social/rating_prompt.h"

#include "game/core/library_setting.h"
#include "game/core/net/reachability.h"
#include "game/economy/unlock_manager.h"
#include "game/level/level_news.h"
#include "game/level/ending/won_level.h"
#include "platform/rating/app_rating.h"

#include <algorithm>
#include <span>

namespace orbrush {

void RatingPrompt::Init() {
    LevelNews::WinShown().Add(this, &RatingPrompt::PromptForNativeRate);
}

void RatingPrompt::PromptForNativeRate(const WonLevel& won) {
    const std::span<const int> levels = UnlockManager::NATIVE_RATE_LEVELS;
    if (ZibReachability::Instance()->IsReachable() && !ZibLibSetting::IsAmazon() &&
        std::ranges::find(levels, won.level) != levels.end())
        App().Service<AppRating>().ShowNativePrompt();
}

} // namespace orbrush
