#include "game/level/level_space.h"

#include "engine/app/application.h"
#include "game/ui/lib/ui_lib.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr float TOP_LIMIT = 3.07f; // from the middle of a 9 : 16 screen
constexpr float CANNON_HEIGHT = -3.105f;
constexpr float SINKING = 0.3f; // part of a tall screen's extra height by which the cannon goes down
} // namespace

LevelSpace LevelSpace::OfScreen() {
    LevelSpace space;
    space.halfHeight = std::max(HALF_HEIGHT, HALF_WIDTH * App().AspectRatio());
    const float extra = space.halfHeight - HALF_HEIGHT, error = ZibUILib::GAMEPLAY_ERRORY();
    space.board.topLimit = TOP_LIMIT + extra - error;
    space.board.boardAdjustment = ZibUILib::BoardAdjustMentValue();
    space.board.cannon.y = CANNON_HEIGHT + error - SINKING * extra;
    space.board.TopWall += extra;
    space.board.BotWall -= extra;
    return space;
}

} // namespace orbrush
