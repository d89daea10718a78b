#include "game/social/rating/rating_prompt.h"

#include "game/core/library_setting.h"
#include "game/core/net/reachability.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/social/rating/rate_dialog.h"
#include "platform/rating/app_rating.h"

#include <algorithm>
#include <span>

namespace orbrush {

void RatingPrompt::Init() {
    LevelNews::WinShown.Add(this, &RatingPrompt::PromptForNativeRate);
}

void RatingPrompt::PromptForNativeRate(const WonLevel& won) {
    const bool hasNative = !ZibLibSetting::IsAmazon();
    const std::span<const int> levels = hasNative ? std::span<const int>(UnlockManager::NATIVE_RATE_LEVELS)
                                                  : UnlockManager::RATE_LEVELS_GAME_END_AMAZON_ONLY;
    if (!ZibReachability::Instance()->IsReachable() || std::ranges::find(levels, won.level) == levels.end())
        return;
    if (hasNative)
        App().Service<AppRating>().ShowNativePrompt();
    else if (!App().Service<AppRating>().HasRated())
        RateDialog::Instance()->Prompt();
}

} // namespace orbrush
