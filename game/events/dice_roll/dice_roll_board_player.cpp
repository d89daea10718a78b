#include "game/events/dice_roll/dice_roll_board_player.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/events/dice_roll/dice_roll_board.h"
#include "game/events/dice_roll/dice_roll_pan_zoom_camera.h"
#include "game/events/dice_roll/dice_roll_plan.h"

namespace orbrush {
namespace {
const ComponentName<DiceRollBoardPlayer> PLAYER("DiceRollBoardPlayer");
constexpr float APPEARS = 0.25f, BETWEEN_HOPS = 0.1f, COMES_INTO_SIGHT = 0.5f; // seconds
constexpr float HOP_HEIGHT = 60;                                               // units
constexpr float SQUEEZE = 0.12f;                                               // when it lands
} // namespace

void DiceRollBoardPlayer::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DiceRollBoardPlayer, board, camera, spawn);
}

void DiceRollBoardPlayer::Put(int index) {
    positionIndex = index;
    GetObject().SetAnchoredPosition(board->PlaceOf(index));
    board->At(index).Highlight(true);
    camera->SetCameraToPawn(board->PlaceOf(index), COMES_INTO_SIGHT);
    spawn->SetLocalScale(0);
    Tween(*spawn).Scale(1, APPEARS);
}

Routine DiceRollBoardPlayer::MovePlayer(int index) {
    const int count = int(DiceRollPlan::Get().Stalls().size());
    while (positionIndex != index)
        co_await HopTo((positionIndex + 1) % count, HOP);
}

/// The long way home is run.
Routine DiceRollBoardPlayer::Jump(int index) {
    const float seconds = index == 0 ? FAST_HOP : HOP;
    while (positionIndex != index)
        co_await HopTo(positionIndex + (index > positionIndex ? 1 : -1), seconds);
}

Routine DiceRollBoardPlayer::HopTo(int next, float seconds) {
    const Vec2 from = GetObject().AnchoredPosition(), to = board->PlaceOf(next);
    camera->SetCameraToPawn(to, seconds);
    board->At(positionIndex).Highlight(false);
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        part = std::min(part + App().clock.GameStep() / seconds, 1.0f);
        GetObject().SetAnchoredPosition(Lerp(from, to, part));
        spawn->SetAnchoredPosition({0, HOP_HEIGHT * 4 * part * (1 - part)});
    }
    positionIndex = next;
    board->At(next).Highlight(true);
    spawn->SetLocalScale({1 + SQUEEZE, 1 - SQUEEZE, 1});
    Tween(*spawn).Scale(1, BETWEEN_HOPS).SetEase(Ease::OutBack);
    co_await Seconds(seconds < HOP ? 0 : BETWEEN_HOPS);
}

} // namespace orbrush
