#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

/// The boosters. Saves and analytics know them by these names and numbers.
enum class BoostType {
    None = 0,
    Arrow = 1,
    DoubleScore = 2,
    ThreeBubbles = 3,
    PlusBalls = 4,
    Splash = 5,
    ThunderBubble = 6,
    Bomb = 11,
    Magic = 12,
    PeekUp = 13,
    Fireball = 14,
    Snake = 15,
    ThreeBomber = 16,
    Freeze = 17,
    Parachute = 18,
    SuperBomb = 19,
    Sheild = 20,
    DoubleCollectiable = 21,
    BigBomb_Board = 22,
    Bomb_Board = 23,
};

inline EnumNames NamesOf(BoostType) {
    return {{"None", 0},           {"Arrow", 1},      {"DoubleScore", 2},
            {"ThreeBubbles", 3},   {"PlusBalls", 4},  {"Splash", 5},
            {"ThunderBubble", 6},  {"Bomb", 11},      {"Magic", 12},
            {"PeekUp", 13},        {"Fireball", 14},  {"Snake", 15},
            {"ThreeBomber", 16},   {"Freeze", 17},    {"Parachute", 18},
            {"SuperBomb", 19},     {"Sheild", 20},    {"DoubleCollectiable", 21},
            {"BigBomb_Board", 22}, {"Bomb_Board", 23}};
}

} // namespace orbrush
