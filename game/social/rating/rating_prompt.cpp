#include "game/social/rating/rating_prompt.h"

#include "game/core/library_setting.h"
#include "game/core/net/reachability.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/social/rating/rate_dialog.h"
#include "platform/rating/app_rating.h"

#include <algorithm>
#include <span>

namespace orbrush {
namespace {

// After which levels the player is asked: at the store, and where that has no question of its own.
constexpr int NATIVE_RATE_LEVELS[] = {20,  60,  100,  200,  300,  400,  500,  600,
                                      750, 900, 1050, 1200, 1400, 1600, 1800, 2000};
constexpr int RATE_LEVELS_GAME_END_AMAZON_ONLY[] = {20, 60, 100, 200, 500, 1000, 1500, 2000, 3000, 4000};

} // namespace

void RatingPrompt::Init() {
    LevelNews::WinShown.Add(this, &RatingPrompt::PromptForNativeRate);
}

void RatingPrompt::PromptForNativeRate(const WonLevel& won) {
    const bool hasNative = !ZibLibSetting::IsAmazon();
    const std::span<const int> levels =
        hasNative ? std::span<const int>(NATIVE_RATE_LEVELS) : RATE_LEVELS_GAME_END_AMAZON_ONLY;
    if (!ZibReachability::Instance()->IsReachable() || std::ranges::find(levels, won.level) == levels.end())
        return;
    if (hasNative)
        App().Service<AppRating>().ShowNativePrompt();
    else if (!App().Service<AppRating>().HasRated())
        RateDialog::Instance()->Prompt();
}

} // namespace orbrush
