/*
 * Decides which character and which enemy a level gets, and has their spawners make them. The
 * character is picked on creation; the enemy comes when PickDragon is called, and again through
 * BeginSecondAttack. In both cases what the level unlocks goes before the player's choice, and a
 * random pick is the last resort. Spawners that weren't chosen are told to free theirs.
 */
#include "game/level/characters/level_character_manager.h"

#include "game/core/log.h"
#include "game/core/random.h"
#include "game/economy/bubble_theme_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/unlock_manager.h"
#include "game/level/characters/character_item.h"
#include "game/level/characters/dragon_item.h"
#include "game/progress/global_data.h"
#include "game/progress/map_messages.h"

#include <algorithm>

namespace orbrush {

namespace {

const ComponentName<LevelCharacterManager> LEVEL_CHARACTER_MANAGER("LevelCharacterManager");

EnemyTheme RandomMinion() {
    // The first minion needs no unlocking, so there is something to pick from even for a new
    // player.
    std::vector<EnemyTheme> minions = {EnemyTheme::Minion_First};
    for (EnemyTheme other : {EnemyTheme::Minion_Third, EnemyTheme::Minion_Second})
        if (UnlockManager::Instance()->IsUnlocked(other))
            minions.push_back(other);
    return ZibRandom::pickRandom(minions);
}

} // namespace

void LevelCharacterManager::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, LevelCharacterManager, characters, dragons);
    m.Operation("PickCharacter", &LevelCharacterManager::PickCharacter);
    m.Operation("PickDragon", &LevelCharacterManager::PickDragon);
}

void LevelCharacterManager::OnCreated() {
    ZibSingletonScene::OnCreated();
    // Lists set in the template stay as they are; only an empty one is filled from the objects
    // below. This has to come before PickCharacter, which searches them.
    if (characters.empty())
        characters = GetObject().GetAllBelow<CharacterItemSpawner>(true);
    if (dragons.empty())
        dragons = GetObject().GetAllBelow<DragonItemSpawner>(true);
    PickCharacter();
}

CharacterTheme LevelCharacterManager::ThemeOfLevel() {
    const CharacterTheme unlocked =
        UnlockManager::Instance()->ToUnlockCharacterTheme(GlobalData::Level(), false);
    if (Extensions::IsSpecific(unlocked))
        return unlocked;
    const CharacterTheme wanted = BubbleThemeManager::Instance()->charTheme;
    return wanted == CharacterTheme::Random ? UnlockManager::Instance()->GetRandomUnlockedCharacter()
                                            : wanted;
}

void LevelCharacterManager::PickCharacter() {
    const CharacterTheme wanted = ThemeOfLevel();
    const auto isWanted = [&](const Ref<CharacterItemSpawner>& spawner) { return spawner->me == wanted; };
    auto chosen = std::ranges::find_if(characters, isWanted);
    // A theme without a spawner is logged, and the first spawner steps in, so a level has a
    // character unless the list is empty.
    if (chosen == characters.end()) {
        ZibLog::Error(GetObject().name + " : No character is selected ");
        if (characters.empty())
            return;
        chosen = characters.begin();
    }
    for (const Ref<CharacterItemSpawner>& spawner : characters)
        if (spawner != *chosen)
            spawner->Free();
    selectedCharacter = (*chosen)->Spawn();
}

/// The level's own, or else whom the player wants to fight.
EnemyTheme LevelCharacterManager::DragonOfLevel() {
    // Asked before the mini boss and the player's choice, since the answer changes within one
    // level: MiniBoss at first, Boss once the second attack has begun.
    if (GlobalData::IsDragonDoubleBossLevel())
        return MapMessages::IsSecondWitchAttack() ? EnemyTheme::Boss : EnemyTheme::MiniBoss;
    if (GlobalData::IsDragonMiniBossLevel())
        return EnemyTheme::MiniBoss;
    const EnemyTheme unlocked = UnlockManager::Instance()->ToUnlockDragonTheme(GlobalData::Level(), false);
    if (Extensions::IsSpecific(unlocked))
        return unlocked;
    const EnemyTheme wanted = BubbleThemeManager::Instance()->dragTheme;
    return Extensions::IsSpecific(wanted) ? wanted : RandomMinion();
}

void LevelCharacterManager::PickDragon() {
    selectedDragon = nullptr;
    if (!GlobalData::IsDragonLevel())
        return;
    const EnemyTheme wanted = DragonOfLevel();
    for (const Ref<DragonItemSpawner>& spawner : dragons) {
        // The loop doesn't stop at a match, because the spawners after it must be freed too. In a
        // second attack this is how the spawner of the beaten MiniBoss is told to free it while
        // the Boss is made.
        if (spawner->me != wanted) {
            spawner->Free();
            continue;
        }
        selectedDragon = spawner->Spawn();
        dragonPath = spawner->dragonPath;
    }
    if (selectedDragon)
        return;
    ZibLog::Error(GetObject().name + " : No dragon is unlocked ");
    if (dragons.empty())
        return;
    // No spawner has the wanted theme, so any of them will do. The path is taken from the same
    // spawner, to fit the enemy that was made.
    const Ref<DragonItemSpawner> any = ZibRandom::pickRandom(dragons);
    selectedDragon = any->Spawn();
    dragonPath = any->dragonPath;
}

void LevelCharacterManager::BeginSecondAttack() {
    // Set before PickDragon, because DragonOfLevel reads it: the other way round the MiniBoss
    // would be picked again.
    MapMessages::IsSecondWitchAttack() = true;
    PickDragon();
    // Told to the new enemy alone, not through the reporter, so the other listeners don't hear a
    // second start.
    selectedDragon->GameStarting();
}

} // namespace orbrush
