/*
 * Writes once, on start, the stars won against the most that the unlocked levels can give.
 */
#include "game/spare/themes/total_stars_counter.h"

#include "engine/object/component_type.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/level_player_prefs.h"

namespace orbrush {

static const ComponentName<TotalStarsCounter> TOTAL_STARS_COUNTER("TotalStarsCounter");

void TotalStarsCounter::OnStarted() {
    constexpr int STARS = 3;
    // With 25 stars and level 10 as the highest unlocked, the text is "25/30".
    Set(std::to_string(LevelPlayerPrefs::GetTotalStars()) + "/" +
        std::to_string(STARS * UnlockManager::MaxLevelUnlocked()));
}

} // namespace orbrush
