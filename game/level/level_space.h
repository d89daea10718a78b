#pragma once

#include "game/board/board_space.h"

namespace orbrush {

/// Where a level stands on a screen of some shape. Broad screens show more at both sides; tall ones show more
/// above and below, and the board and the cannon move apart.
struct LevelSpace {
    static constexpr float HALF_HEIGHT =
        4.16f; // of the camera on a 9 : 16 screen: its width is that of a full row
    static constexpr float HALF_WIDTH = 2.34f; // that must be seen

    float halfHeight = HALF_HEIGHT;
    BoardSpace board;

    /// Of this device's screen.
    static LevelSpace OfScreen();
    /// How far all that stands around the cannon is moved from its place on a 9 : 16 screen.
    float GroundShift() const { return board.cannon.y - BoardSpace().cannon.y; }
    /// The board's place when it has no more rows than can be seen.
    float BoardHeight() const { return board.topLimit - board.boardAdjustment; }
};

} // namespace orbrush
