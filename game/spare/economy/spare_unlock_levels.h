#pragma once

#include "game/core/unlock_levels.h"

namespace orbrush {

/// Levels from which features are open that have a switch of their own today, or none.
struct SpareUnlockLevels : UnlockLevels {
    static constexpr int SCRATCH_CARD_UNLOCK_LEVEL = 0;
    static constexpr int NO_ADS_OBJECT_LEVEL = 0;
    static constexpr int MIN_FB_INVITE_POPUP_LEVEL = 10;
    static constexpr int MIN_COLOR_SHUFFLE_LEVEL = 11;
    static constexpr int REWARD_MULTIPLIER_METER_UNLOCK_LEVEL = 14;
    static constexpr int FB_INVITE_LEVEL = 23;
    static constexpr int GOOGLE_EXTERNAL_PERMISSION_LEVEL = 31;
    static constexpr int DIRECT_APP_STORE_LEVEL = 41;
    static constexpr int SOCIAL_REWARD_LEVEL = 50;
    static constexpr int CONTINUE_BOOSTER_PACK = 249;
    static constexpr int REPEAT_LEVEL_DATA = 4001;
    static constexpr int DUMMY_LEVEL = NEVER;
    static constexpr int CHERRY_MONSTER_LEVELS = NEVER;
    static constexpr float AD_INITIAL_DELAY = 1; // seconds
    static constexpr int UNIQUE_WORLDS = 2;
    static constexpr float WORLD_SPRITE_SIZE = 44.3f;
    static constexpr int DRAGON_GAP = 24;
    static constexpr int DRAGON_MINI_BOSS_GAP = 50;
    static constexpr int DRAGON_DOUBLE_BOSS_GAP = 100;
};

} // namespace orbrush
