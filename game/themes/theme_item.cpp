#include "game/themes/theme_item.h"

#include "game/economy/bubble_theme_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/unlock_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/loaders/spine_loader.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

using Character = CharacterTheme;
using Bird = RescueBirdTheme;
using Enemy = EnemyTheme;

const std::vector<ThemeItem> CHARACTERS = {Character::PlrCharacter_1, Character::PlrCharacter_2,
                                           Character::PlrCharacter_3, Character::PlrCharacter_4,
                                           Character::PlrCharacter_5, Character::PlrCharacter_6,
                                           Character::PlrCharacter_7, Character::PlrCharacter_8};
const std::vector<ThemeItem> BABY_BIRDS = {Bird::FlyAway_Bird_Pink,   Bird::Attacking_Bird_First,
                                           Bird::FlyAway_Bird_Blue,   Bird::FlyAway_Bird_Green,
                                           Bird::FlyAway_Bird_Yellow, Bird::Attacking_Bird_Second,
                                           Bird::FlyAway_Bird_Purple, Bird::FlyAway_Bird_Red};
const std::vector<ThemeItem> DRAGONS = {Enemy::Random,       Enemy::Minion_First, Enemy::Minion_Second,
                                        Enemy::Minion_Third, Enemy::MiniBoss,     Enemy::Boss};
const std::vector<ThemeItem> ANIMALS = {Animals::AniObsolete3,  Animals::Bg_Creature_2, Animals::AniObsolete4,
                                        Animals::Bg_Creature_1, Animals::AniObsolete1,  Animals::AniObsolete2,
                                        Animals::Bg_Creature_3, Animals::Bg_Creature_4};

const auto& UnlockMapOf(CharacterTheme) {
    return UnlockManager::Instance()->characterThemeUnlockMap;
}
const auto& UnlockMapOf(RescueBirdTheme) {
    return UnlockManager::Instance()->babyBirdThemeUnlockMap;
}
const auto& UnlockMapOf(EnemyTheme) {
    return UnlockManager::Instance()->dragonThemeUnlockMap;
}
const auto& UnlockMapOf(Animals) {
    return UnlockManager::Instance()->animalUnlockMap;
}

bool CanBeSeen(const ThemeItem& item) {
    return IsRandom(item) || !FigureOf(item).empty();
}

} // namespace

EnumNames NamesOf(ThemeTab) {
    return {{"NONE", 0}, {"CHARACTER", 1}, {"BABY_BIRD", 2}, {"DRAGON", 3}, {"ANIMALS", 4}};
}

std::vector<ThemeItem> ItemsOf(ThemeTab tab) {
    std::vector<ThemeItem> items;
    if (tab == ThemeTab::CHARACTER &&
        (IsOpen(Character::PlrCharacter_2) || IsOpen(Character::PlrCharacter_8)))
        items.push_back(Character::Random);
    for (const ThemeItem& item : tab == ThemeTab::CHARACTER   ? CHARACTERS
                                 : tab == ThemeTab::BABY_BIRD ? BABY_BIRDS
                                 : tab == ThemeTab::DRAGON    ? DRAGONS
                                                              : ANIMALS)
        if (CanBeSeen(item))
            items.push_back(item);
    return items;
}

std::vector<ThemeItem> OpenItemsOf(ThemeTab tab) {
    std::vector<ThemeItem> items = ItemsOf(tab);
    std::erase_if(items, [](const ThemeItem& item) { return IsRandom(item) || !IsOpen(item); });
    return items;
}

std::string NameOf(const ThemeItem& item) {
    return std::visit([](auto theme) { return Extensions::GetName(theme); }, item);
}

std::string ValueOf(const ThemeItem& item) {
    return std::visit([](auto theme) { return TypeOf<decltype(theme)>().Format(&theme); }, item);
}

std::string FigureOf(const ThemeItem& item) {
    return std::visit([](auto theme) { return SpineLoader::Instance()->GetSkeletonData(theme); }, item);
}

bool IsRandom(const ThemeItem& item) {
    return item == ThemeItem(Character::Random) || item == ThemeItem(Enemy::Random);
}

std::optional<int> UnlockLevelOf(const ThemeItem& item) {
    return std::visit(
        [](auto theme) -> std::optional<int> {
            const auto& levels = UnlockMapOf(theme);
            const auto found = levels.find(theme);
            return found == levels.end() ? std::nullopt : std::optional(found->second);
        },
        item);
}

bool IsOpen(const ThemeItem& item) {
    const auto* character = std::get_if<CharacterTheme>(&item);
    return std::visit([](auto theme) { return UnlockManager::Instance()->IsUnlocked(theme); }, item) ||
           (character && UnlockManager::IsSpecialUnlocked(*character)); // one is for sale, too
}

std::string LevelTextOf(const ThemeItem& item) {
    const std::optional<int> level = UnlockLevelOf(item);
    return level ? TextStrings::Get(rowIds::ID_LEVEL) + " " + std::to_string(*level)
                 : TextStrings::Get(rowIds::ID_COMING_SOON);
}

bool Choose(const ThemeItem& item) {
    if (const auto* character = std::get_if<CharacterTheme>(&item))
        BubbleThemeManager::Instance()->SetTheme(*character);
    else if (const auto* enemy = std::get_if<EnemyTheme>(&item))
        BubbleThemeManager::Instance()->SetTheme(*enemy);
    else
        return false;
    return true;
}

} // namespace orbrush
