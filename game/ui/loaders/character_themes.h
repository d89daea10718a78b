#pragma once

#include "engine/reflect/describe.h"

/// Who can be seen in a level. Saves keep the numbers.
namespace orbrush {

enum class CharacterTheme {
    None = 0,
    PlrCharacter_1 = 1,
    PlrCharacter_2,
    PlrCharacter_3,
    PlrCharacter_4,
    PlrCharacter_5,
    PlrCharacter_6,
    PlrCharacter_7,
    PlrCharacter_8,
    Random = 100,
};
EnumNames NamesOf(CharacterTheme);

enum class EnemyTheme {
    None = 0,
    Minion_First = 1,
    Minion_Second,
    Minion_Third,
    MiniBoss,
    Boss,
    Random = 100,
};
EnumNames NamesOf(EnemyTheme);

enum class RescueBirdTheme {
    None = 0,
    FlyAway_Bird_Pink = 1,
    FlyAway_Bird_Green,
    FlyAway_Bird_Purple,
    FlyAway_Bird_Red,
    FlyAway_Bird_Yellow,
    FlyAway_Bird_Blue,
    Bird_DarkGreen_Obsolete,
    Bird_LightGreen_Obsolete,
    Attacking_Bird_First,
    Attacking_Bird_Second,
};
EnumNames NamesOf(RescueBirdTheme);

/// The animals that live in a level's background.
enum class Animals {
    None = 0,
    Bg_Creature_1 = 1,
    Bg_Creature_2,
    Bg_Creature_3,
    Bg_Creature_4,
    AniObsolete1 = 11,
    AniObsolete2,
    AniObsolete3,
    AniObsolete4,
};
EnumNames NamesOf(Animals);

} // namespace orbrush
