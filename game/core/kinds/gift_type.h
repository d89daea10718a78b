/*
 * Fixes a number and a name for each kind of gift; the enumeration and the name table are written
 * separately and must agree entry by entry.
 */
#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

/// What can be given. Saves keep the numbers.
enum class GiftType {
    JACKPOT = 0,
    GEMS = 1,
    LIFE = 2,
    BOMB = 3,
    COLORFUL = 4,
    // The numbers have gaps, so each is written out: left to count on from COLORFUL, ARROW would
    // become 5. They can't serve as an index.
    ARROW = 6,
    FIREBALL = 9,
    SNAKE = 10,
    BONUS_WORLD_TICKET = 12,
    FREEZE = 14,
    SUPER_BOMB = 15,
    PARACHUTE = 16,
    SHEILD = 17,
    DOUBLE_KEY = 18,
    INFINITE_LIFE = 19,
    THUNDER = 20,
    PIGGY_GEMS = 25,
    DICEROLL_TICKETS = 26,
    CLANCHAT_PLUS_FIVE_BUBBLES = 27,
    AVATAR = 33,
    PROFILE_FRAME = 34,
    UNKNOWN = 100,
};

// The argument only picks the overload. A new gift needs a row here with the same number; the
// order of rows doesn't follow the numbers.
inline EnumNames NamesOf(GiftType) {
    return {{"JACKPOT", 0},       {"GEMS", 1},        {"LIFE", 2},
            {"BOMB", 3},          {"COLORFUL", 4},    {"ARROW", 6},
            {"FIREBALL", 9},      {"SNAKE", 10},      {"BONUS_WORLD_TICKET", 12},
            {"FREEZE", 14},       {"SUPER_BOMB", 15}, {"PARACHUTE", 16},
            {"SHEILD", 17},       {"DOUBLE_KEY", 18}, {"INFINITE_LIFE", 19},
            {"THUNDER", 20},      {"PIGGY_GEMS", 25}, {"DICEROLL_TICKETS", 26},
            {"AVATAR", 33},       {"UNKNOWN", 100},   {"CLANCHAT_PLUS_FIVE_BUBBLES", 27},
            {"PROFILE_FRAME", 34}};
}

} // namespace orbrush
