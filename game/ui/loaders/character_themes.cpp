#include "game/ui/loaders/character_themes.h"

namespace orbrush {

EnumNames NamesOf(CharacterTheme) {
    EnumNames names{{"None", 0}, {"Random", 100}};
    for (int i = 1; i <= 8; ++i)
        names.push_back({"PlrCharacter_" + std::to_string(i), i});
    return names;
}

EnumNames NamesOf(EnemyTheme) {
    return {{"None", 0},     {"Minion_First", 1}, {"Minion_Second", 2}, {"Minion_Third", 3},
            {"MiniBoss", 4}, {"Boss", 5},         {"Random", 100}};
}

EnumNames NamesOf(RescueBirdTheme) {
    return {{"None", 0},
            {"FlyAway_Bird_Pink", 1},
            {"FlyAway_Bird_Green", 2},
            {"FlyAway_Bird_Purple", 3},
            {"FlyAway_Bird_Red", 4},
            {"FlyAway_Bird_Yellow", 5},
            {"FlyAway_Bird_Blue", 6},
            {"Bird_DarkGreen_Obsolete", 7},
            {"Bird_LightGreen_Obsolete", 8},
            {"Attacking_Bird_First", 9},
            {"Attacking_Bird_Second", 10}};
}

EnumNames NamesOf(Animals) {
    EnumNames names{{"None", 0}};
    for (int i = 1; i <= 4; ++i) {
        names.push_back({"Bg_Creature_" + std::to_string(i), i});
        names.push_back({"AniObsolete" + std::to_string(i), 10 + i});
    }
    return names;
}

} // namespace orbrush
