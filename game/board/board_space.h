#pragma once

#include "engine/base/vector.h"

#include <cmath>

namespace orbrush {

constexpr float COLUMN_PITCH = 0.425f;
constexpr float HALF_SHIFT = 0.2125f;
constexpr float ROW_PITCH = 0.38500002f; // one step above 0.385: every landing hangs on this very number
constexpr int FULL_ROW = 11;
constexpr float BUBBLE_HALF = 0.2125f;

/// A column and a row; row 0 is the top one, the rows below it are negative.
struct Cell {
    int x = 0, y = 0;
    bool operator==(const Cell&) const = default;
};

/// Where the level's walls, its board and its cannon stand, in world units. The numbers are those of a
/// 9 : 16 screen; a level on another screen moves topLimit, boardAdjustment and the cannon.
struct BoardSpace {
    float LeftWall = -2.22f;
    float RightWall = 2.22f;
    float TopWall = 4;
    float BotWall = -4;
    float topLimit = 2.715f;
    float boardAdjustment = -0.3f;
    int visibleRows = 8; // of a higher board, from the lowest one up
    Vec2 cannon{0, -2.75f};
    float flyingSpeed = 0.18f;

    /// How far to the sides a shot's middle can go.
    float FarthestLeft() const { return LeftWall + BUBBLE_HALF; }
    float FarthestRight() const { return RightWall - BUBBLE_HALF; }
};

/// Nearest whole number, halves to the even one.
inline int RoundToCell(float value) {
    return int(std::lrint(value));
}

} // namespace orbrush
