#include "game/level/characters/level_character_manager.h"

#include "game/core/log.h"
#include "game/economy/unlock_manager.h"
#include "game/level/characters/character_item.h"
#include "game/level/global_data.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<LevelCharacterManager> LEVEL_CHARACTER_MANAGER("LevelCharacterManager");

void LevelCharacterManager::Describe(Members& m) {
    Component::Describe(m);
    m.Add("characters", &LevelCharacterManager::characters);
    m.Operation("PickCharacter", &LevelCharacterManager::PickCharacter);
}

void LevelCharacterManager::OnCreated() {
    ZibSingletonScene::OnCreated();
    if (characters.empty())
        characters = GetObject().GetAllBelow<CharacterItemSpawner>(true);
    PickCharacter();
}

CharacterTheme LevelCharacterManager::ThemeOfLevel() {
    const CharacterTheme unlocked =
        UnlockManager::Instance()->ToUnlockCharacterTheme(GlobalData::Level, false);
    return unlocked == CharacterTheme::None ? CharacterTheme::PlrCharacter_1 : unlocked;
}

void LevelCharacterManager::PickCharacter() {
    const CharacterTheme wanted = ThemeOfLevel();
    const auto isWanted = [&](const Ref<CharacterItemSpawner>& spawner) { return spawner->me == wanted; };
    auto chosen = std::ranges::find_if(characters, isWanted);
    if (chosen == characters.end()) {
        if (characters.empty())
            return ZibLog::Error(GetObject().name + " : No character is selected ");
        chosen = characters.begin();
    }
    for (const Ref<CharacterItemSpawner>& spawner : characters)
        if (spawner != *chosen)
            spawner->Free();
    selectedCharacter = (*chosen)->Spawn();
}

} // namespace orbrush
