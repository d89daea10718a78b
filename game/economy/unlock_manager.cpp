#include "game/economy/unlock_manager.h"

#include "game/level/level_player_prefs.h"
#include "game/ui/loaders/character_themes.h"

#include <algorithm>
#include <map>

namespace orbrush {
namespace {

const std::map<Animals, int> ANIMAL_UNLOCK_MAP = {{Animals::Bg_Creature_1, 0},
                                                  {Animals::Bg_Creature_2, 3},
                                                  {Animals::Bg_Creature_3, 22},
                                                  {Animals::Bg_Creature_4, 78}};

} // namespace

int UnlockManager::MaxLevelUnlocked() {
    return std::clamp(LevelPlayerPrefs::GetMaxUnlockedLevel(), 1, LAST_LEVEL);
}

bool UnlockManager::IsUnlocked(Animals kind) const {
    const auto found = ANIMAL_UNLOCK_MAP.find(kind);
    return found != ANIMAL_UNLOCK_MAP.end() && found->second <= MaxLevelUnlocked();
}

Animals UnlockManager::ToUnlockAnimal(int level, bool unlockOneTimeOnly) const {
    if (level > 0 && (!unlockOneTimeOnly || level == MaxLevelUnlocked()))
        for (auto& [kind, opensAt] : ANIMAL_UNLOCK_MAP)
            if (opensAt == level)
                return kind;
    return Animals::None;
}

} // namespace orbrush
