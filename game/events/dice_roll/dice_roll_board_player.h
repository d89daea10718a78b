#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"

namespace orbrush {

class DiceRollBoard;
class DiceRollPanZoomCamera;

/// The wooden figure that hops from stall to stall.
class DiceRollBoardPlayer final : public Component {
public:
    static constexpr float HOP = 0.25f, FAST_HOP = 0.1f; // seconds

    Ref<DiceRollBoard> board;
    Ref<DiceRollPanZoomCamera> camera;
    Ref<Object> spawn; // what of it leaves the ground

    /// Without a way there.
    void Put(int index);
    Routine MovePlayer(int index);
    /// Also backwards, but never across the first stall.
    Routine Jump(int index);

    static void Describe(Members& members);

private:
    Routine HopTo(int next, float seconds);
    int positionIndex = 0;
};

} // namespace orbrush
