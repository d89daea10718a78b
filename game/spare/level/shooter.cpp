/*
 * Turns the board in steps and drops the bubbles that thereby come too near the edges. Turn only
 * sets a goal; OnStep moves towards it and has DropTurnedOut check the bubbles after each move.
 * Without a board view below it the object still turns, but nothing drops.
 */
#include "game/spare/level/shooter.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/log.h"

namespace orbrush {

static const ComponentName<Shooter> SHOOTER("Shooter");

void Shooter::Describe(Members& m) {
    Component::Describe(m);
    m.Add("rotationUnit", &Shooter::rotationUnit);
    m.Operation("OnLeftShoot", &Shooter::OnLeftShoot);
    m.Operation("OnRightShoot", &Shooter::OnRightShoot);
}

void Shooter::OnStarted() {
    bubbleBoard = GetObject().GetBelow<BubbleBoardView>(true);
}

/// 1 is clockwise.
void Shooter::Turn(float angle) {
    // Counts from the present angle and not from the old goal, so a call in the middle of a turn
    // gives up the rest of that turn.
    newRotation = GetObject().LocalAngles().z - rotationUnit * angle;
    rotationTriggered = true;
}

/// Fast at first, then ever slower.
void Shooter::OnStep() {
    constexpr float NEAR_ENOUGH = 0.16f; // degrees
    if (!rotationTriggered)
        return;
    ZibLog::Info("Rotating board");
    Vec3 angles = GetObject().LocalAngles();
    // Covers a share of what is left: with a step of 0.02 and 30 degrees to go, 0.6 degrees.
    angles.z = Lerp(angles.z, newRotation, App().clock.GameStep());
    // Such shares alone would hardly ever arrive, so the last bit is jumped and the turning ends.
    if (std::abs(newRotation - angles.z) < NEAR_ENOUGH) {
        angles.z = newRotation;
        rotationTriggered = false;
    }
    GetObject().SetLocalAngles(angles);
    DropTurnedOut();
}

void Shooter::DropTurnedOut() {
    constexpr float FROM_TOP = 0.5f, LOWEST = -1;
    if (!bubbleBoard || !bubbleBoard->IsShowing())
        return;
    BubbleBoard& board = bubbleBoard->Play().board;
    const BoardSpace& space = board.Space();
    // Gathered first and dropped after the loop, so that the bubbles aren't changed while they are
    // gone through.
    std::vector<BubbleRef> out;
    for (BubbleRef bubble : board.getBubbleList()) {
        // The turn shows only in world places, and the walls are compared with those.
        const Vec2 at = bubbleBoard->GetObject().ToWorld(board.PositionOf(bubble));
        if (at.y >= space.TopWall - FROM_TOP || at.y <= LOWEST || at.x >= space.RightWall - WALL_OFFSET ||
            at.x <= space.LeftWall + WALL_OFFSET)
            out.push_back(bubble);
    }
    if (!out.empty())
        board.DropBubbles(std::move(out));
}

} // namespace orbrush
