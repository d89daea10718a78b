#include "game/economy/gifts/kind_names.h"

#include "game/board/bubble.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/log.h"
#include "game/economy/app_config.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/global_data.h"
#include "game/progress/map_messages.h"
#include "game/services/constants.h"
#include "game/text/row_ids.h"
#include "game/ui/loaders/character_themes.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

struct BoostTexts {
    rowIds name, description;
    int value = 0; // stands for {0} in the description
};

const std::map<BoostType, BoostTexts> BOOST_TEXTS = {
    {BoostType::Arrow, {rowIds::ID_ARROW, rowIds::ID_ARROW_DETAILS}},
    {BoostType::DoubleScore, {rowIds::ID_DOUBLE_SCORE, rowIds::ID_DOUBLE_SCORE_DETAILS}},
    {BoostType::ThreeBubbles, {rowIds::ID_THREE_BUBBLE, rowIds::ID_THREE_BUBBLE_DETAILS}},
    {BoostType::Splash, {rowIds::ID_SPLASH, rowIds::ID_SPLASH_DETAILS}},
    {BoostType::ThunderBubble, {rowIds::ID_THUNDER_BOOST, rowIds::ID_THUNDER_DETAILS}},
    {BoostType::Bomb, {rowIds::ID_BOMB, rowIds::ID_BOMB_DETAILS}},
    {BoostType::Magic, {rowIds::ID_MAGIC, rowIds::ID_MAGIC_DETAILS}},
    {BoostType::PeekUp, {rowIds::ID_PEEK, rowIds::ID_PEEK_DESCRIPTION}},
    {BoostType::Fireball, {rowIds::ID_FIREBALL, rowIds::ID_FIREBALL_DETAILS}},
    {BoostType::Snake, {rowIds::ID_SNAKE, rowIds::ID_SNAKE_DETAILS}},
    {BoostType::Freeze, {rowIds::ID_FREEZE, rowIds::ID_FREEZE_DETAILS, 10}},
    {BoostType::Parachute, {rowIds::ID_PARACHUTE, rowIds::ID_PARACHUTE_DETAILS}},
    {BoostType::SuperBomb, {rowIds::ID_SUPER_BOMB, rowIds::ID_SUPER_BOMB_DETAILS, 5}},
    {BoostType::Sheild, {rowIds::ID_SHIELD, rowIds::ID_SHIELD_DETAILS}},
    {BoostType::DoubleCollectiable, {rowIds::ID_DOUBLE_KEYS, rowIds::ID_DOUBLE_KEYS_DETAILS}},
};

template <class Kind> bool IsFrom(Kind kind, Kind first, Kind last) {
    return kind >= first && kind <= last;
}

} // namespace

std::string Extensions::GetName(BoostType boost) {
    switch (boost) {
    case BoostType::PlusBalls:
        return TextStrings::GetFmt(rowIds::ID_PLUS_BALLS, AppConfig::PlusBallsCount());
    case BoostType::BigBomb_Board:
        return GetName(BoostType::SuperBomb);
    case BoostType::Bomb_Board:
        return GetName(BoostType::Bomb);
    default:
        break;
    }
    if (const auto texts = BOOST_TEXTS.find(boost); texts != BOOST_TEXTS.end())
        return TextStrings::Get(texts->second.name);
    ZibLog::Error("Unknown Boost Get Name: " + NameOf(boost));
    return {};
}

std::string Extensions::GetDescription(BoostType boost) {
    if (boost == BoostType::PlusBalls)
        return TextStrings::GetFmt(rowIds::ID_PLUS_BALLS_DETAILS, AppConfig::PlusBallsCount());
    if (const auto texts = BOOST_TEXTS.find(boost); texts != BOOST_TEXTS.end())
        return TextStrings::GetFmt(texts->second.description, texts->second.value);
    ZibLog::Error("Unknown Boost Get Description: " + NameOf(boost));
    return {};
}

std::string Extensions::GetName(EnemyTheme theme) {
    switch (theme) {
    case EnemyTheme::Minion_First:
        return TextStrings::Get(rowIds::ID_MINION1);
    case EnemyTheme::Minion_Second:
        return TextStrings::Get(rowIds::ID_MINION2);
    case EnemyTheme::Minion_Third:
        return TextStrings::Get(rowIds::ID_MINION3);
    case EnemyTheme::MiniBoss:
        return TextStrings::Get(rowIds::ID_MINI_BOSS);
    case EnemyTheme::Boss:
        return TextStrings::Get(rowIds::ID_DRAGON_BOSS);
    case EnemyTheme::Random:
        return TextStrings::Get(rowIds::ID_RANDOM);
    default:
        return {};
    }
}

std::string Extensions::GetName(CharacterTheme theme) {
    switch (theme) {
    case CharacterTheme::PlrCharacter_1:
        return TextStrings::Get(rowIds::ID_PLY_CHARACTER1);
    case CharacterTheme::PlrCharacter_2:
        return TextStrings::Get(rowIds::ID_PLY_CHARACTER2);
    case CharacterTheme::PlrCharacter_3:
        return TextStrings::Get(rowIds::ID_PLY_CHARACTER3);
    case CharacterTheme::PlrCharacter_4:
        return TextStrings::Get(rowIds::ID_PLY_CHARACTER4);
    case CharacterTheme::PlrCharacter_5:
        return TextStrings::Get(rowIds::ID_PLY_CHARACTER5);
    case CharacterTheme::PlrCharacter_6:
        return TextStrings::Get(rowIds::ID_PLY_CHARACTER6);
    case CharacterTheme::PlrCharacter_7:
        return TextStrings::Get(rowIds::ID_PLY_CHARACTER7);
    case CharacterTheme::PlrCharacter_8:
        return TextStrings::Get(rowIds::ID_CHARACTER_NOVA);
    case CharacterTheme::Random:
        return TextStrings::Get(rowIds::ID_RANDOM);
    default:
        return {};
    }
}

std::string Extensions::GetName(Animals theme) {
    switch (theme) {
    case Animals::Bg_Creature_1:
        return TextStrings::Get(rowIds::ID_BIRDY_BLUE_ANI);
    case Animals::Bg_Creature_2:
        return TextStrings::Get(rowIds::ID_BIRDY_BLUE_DRAWING_ANI);
    case Animals::Bg_Creature_3:
        return TextStrings::Get(rowIds::ID_BIRDY_GREEN_ANI);
    case Animals::Bg_Creature_4:
        return TextStrings::Get(rowIds::ID_BIRDY_RED_ANI);
    default:
        ZibLog::Error("GetName Animal item theme: " + NameOf(theme));
        return {};
    }
}

std::string Extensions::GetName(RescueBirdTheme theme) {
    switch (theme) {
    case RescueBirdTheme::FlyAway_Bird_Pink:
        return TextStrings::Get(rowIds::ID_RESCUE_PINK);
    case RescueBirdTheme::FlyAway_Bird_Green:
        return TextStrings::Get(rowIds::ID_RESCUE_GREEN);
    case RescueBirdTheme::FlyAway_Bird_Purple:
        return TextStrings::Get(rowIds::ID_RESCUE_PURPLE);
    case RescueBirdTheme::FlyAway_Bird_Red:
        return TextStrings::Get(rowIds::ID_RESCUE_RED);
    case RescueBirdTheme::FlyAway_Bird_Yellow:
        return TextStrings::Get(rowIds::ID_RESCUE_YELLOW);
    case RescueBirdTheme::FlyAway_Bird_Blue:
        return TextStrings::Get(rowIds::ID_RESCUE_BLUE);
    case RescueBirdTheme::Attacking_Bird_First:
        return TextStrings::Get(rowIds::ID_RESCUE_ATTACK_ONE);
    case RescueBirdTheme::Attacking_Bird_Second:
        return TextStrings::Get(rowIds::ID_RESCUE_ATTACK_TWO);
    default:
        ZibLog::Error("GetName baby bird theme: " + NameOf(theme));
        return {};
    }
}

bool Extensions::IsPreLevelBoost(BoostType boost) {
    return IsFrom(boost, BoostType::Arrow, BoostType::ThunderBubble) ||
           IsFrom(boost, BoostType::Freeze, BoostType::Bomb_Board);
}

bool Extensions::IsGameplayBoost(BoostType boost) {
    return boost == BoostType::ThunderBubble || IsFrom(boost, BoostType::Bomb, BoostType::Snake) ||
           boost == BoostType::BigBomb_Board;
}

bool Extensions::IsBonusWorldBoost(BoostType boost) {
    return IsFrom(boost, BoostType::Freeze, BoostType::DoubleCollectiable);
}

int Extensions::GetBoostBubbleId(BoostType boost) {
    switch (boost) {
    case BoostType::ThunderBubble:
        return BubbleIds::THUNDER;
    case BoostType::Bomb:
        return BubbleIds::BOMB;
    case BoostType::Magic:
        return BubbleIds::MAGIC;
    case BoostType::Fireball:
        return BubbleIds::FIREBALL;
    case BoostType::Snake:
        return BubbleIds::SNAKE;
    default:
        return -1;
    }
}

BoostType Extensions::GetBoostOfBubble(int bubbleId) {
    for (const BoostType boost :
         {BoostType::ThunderBubble, BoostType::Bomb, BoostType::Magic, BoostType::Fireball, BoostType::Snake})
        if (GetBoostBubbleId(boost) == bubbleId)
            return boost;
    return BoostType::None;
}

bool Extensions::IsSpecific(CharacterTheme theme) {
    return IsFrom(theme, CharacterTheme::PlrCharacter_1, CharacterTheme::PlrCharacter_8);
}

bool Extensions::IsSpecific(EnemyTheme theme) {
    return IsFrom(theme, EnemyTheme::Minion_First, EnemyTheme::Boss);
}

bool Extensions::IsDragonBird(RescueBirdTheme theme) {
    return IsFrom(theme, RescueBirdTheme::Attacking_Bird_First, RescueBirdTheme::Attacking_Bird_Second);
}

bool Extensions::IsUnlocked(BoostType boost, bool unlockOneTimeOnly) {
    const int level = Constants::Levels::IsGame() ? GlobalData::Level() : MapMessages::QueuedLevel();
    return boost == UnlockManager::Instance()->ToUnlockBoost(level, unlockOneTimeOnly);
}

bool Extensions::IsUnlockAndActive(BoostType boost) {
    return UnlockManager::Instance()->IsUnlocked(boost);
}

} // namespace orbrush
