#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

namespace orbrush {

class MovingQueue;
class NewBallHelper;
class TweenMe;

/// From the first picture of a level to the moment when it can be played: the camera comes down from the top
/// of the board, "Ready" and "Go", the cannon is loaded, helps and tutorials, then the boosters that were
/// chosen. A touch cuts the camera's way short. After every way through this, touches are on.
class LevelOpening final : public Component {
public:
    // --- Set in the scene
    Ref<MovingQueue> camera;
    Ref<Object> readyGoText;
    Ref<TweenMe> wonShots;   // the picture of a prize that the level begins with
    Ref<Object> bottomBalls; // the shots' counter, from the start signal on
    Ref<Object> greyBalls;   // where the cannon's bubbles will be, until they are there
    Ref<NewBallHelper> newBallHelper;

    void Begin();
    /// The peek-up booster: the camera shows what hangs above, and comes back.
    void AwardPeekUp();
    bool IsPeeking() const { return isPeeking; }

    void OnStep() override;
    static void Describe(Members& members);

private:
    Routine LookAround();
    Routine GiveStartSignal();
    Routine PeekUp();
    float TopOfBoard() const;
    void SetCameraHeight(float y);

    bool isLookingAround = false, isHurried = false; // a touch ends it
    bool isPeeking = false;
    float camMoveTime = 0;
    double camMoveStartTime = -1;
};

} // namespace orbrush
