#pragma once

#include "game/core/singleton.h"
#include "game/ui/loaders/character_themes.h"

#include <vector>

namespace orbrush {

class CharacterItem;
class CharacterItemSpawner;
class DragonItem;
class DragonItemSpawner;

/// Who stands beside the cannon, and who above the board of a dragon level.
class LevelCharacterManager final : public ZibSingletonScene<LevelCharacterManager> {
public:
    // Those below it unless set:
    std::vector<Ref<CharacterItemSpawner>> characters;
    std::vector<Ref<DragonItemSpawner>> dragons;

    Ref<CharacterItem> selectedCharacter;
    Ref<DragonItem> selectedDragon;
    std::vector<Ref<Object>> dragonPath; // by which birds fly at it

    /// The one that the level unlocks, or else whom the player has chosen.
    void PickCharacter();
    /// Nobody but on a dragon level.
    void PickDragon();
    /// The stronger of two flies in, in the place of the one who was beaten.
    void BeginSecondAttack();
    static EnemyTheme DragonOfLevel();

    void OnCreated() override;
    static void Describe(Members& members);

private:
    static CharacterTheme ThemeOfLevel();
};

} // namespace orbrush
