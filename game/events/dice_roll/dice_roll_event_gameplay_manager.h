#pragma once

#include "engine/motion/tween.h"
#include "engine/object/component.h"
#include "engine/object/routine.h"

namespace orbrush {

class DiceRoll;
class DiceRollBoard;
class DiceRollBoardPlayer;
class DiceRollPanZoomCamera;
class Skeleton;
struct DiceThrow;

/// The playing field: shows what a throw has brought, from the die's first turn to the gift that flies off.
class DiceRollEventGameplayManager final : public Component {
public:
    Ref<DiceRoll> diceRoll;
    Ref<Object> dice; // all of it: shadow and dust, too
    Ref<Object> shadow, dust;
    Ref<DiceRollBoard> diceRollBoard;
    Ref<DiceRollBoardPlayer> player;
    Ref<DiceRollPanZoomCamera> diceRollObjectForMovement;
    Ref<Skeleton> fox; // looks on
    Ref<Object> extraMovesRewardObject;

    /// The player has come.
    void Begin();
    Routine Play(DiceThrow thrown);
    /// A moment later.
    void WaitAndDiceActiveOrHide(bool on);
    /// The player can look around and ask what the stalls bring.
    void ReleaseCamera(bool on);

    void OnLateStep() override;
    static void Describe(Members& members);

private:
    Routine Roll(int value);
    Routine ShowReward(DiceThrow thrown);
    void Shake(int index);
    TweenHandle diceTween;
};

} // namespace orbrush
