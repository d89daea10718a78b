#pragma once

#include "game/core/singleton.h"
#include "game/ui/loaders/character_themes.h"

#include <vector>

namespace orbrush {

class CharacterItem;
class CharacterItemSpawner;

/// Who stands beside the cannon.
class LevelCharacterManager final : public ZibSingletonScene<LevelCharacterManager> {
public:
    std::vector<Ref<CharacterItemSpawner>> characters; // those below it unless set
    Ref<CharacterItem> selectedCharacter;

    /// The one that the level unlocks, or else the first.
    void PickCharacter();

    void OnCreated() override;
    static void Describe(Members& members);

private:
    static CharacterTheme ThemeOfLevel();
};

} // namespace orbrush
