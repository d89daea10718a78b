#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

/// The special bubbles that players are told about when they first meet them.
enum class BubbleType {
    THUNDERBALL,
    BLACK_STONE,
    FROST_BUBBLE,
    STAR_BUBBLE,
    SKELETON_BUBBLE,
    STONE_BUBBLE,
    MUSHROOM,
    SMILEY_BUBBLE,
    CHAIN_BUBBLE,
    DUAL_BUBBLE,
    BLACK_HOLE,
};

inline EnumNames NamesOf(BubbleType) {
    return {{"THUNDERBALL", 0},     {"BLACK_STONE", 1},  {"FROST_BUBBLE", 2}, {"STAR_BUBBLE", 3},
            {"SKELETON_BUBBLE", 4}, {"STONE_BUBBLE", 5}, {"MUSHROOM", 6},     {"SMILEY_BUBBLE", 7},
            {"CHAIN_BUBBLE", 8},    {"DUAL_BUBBLE", 9},  {"BLACK_HOLE", 10}};
}

} // namespace orbrush
