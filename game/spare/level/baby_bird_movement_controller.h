#pragma once

#include "engine/motion/tween.h"
#include "engine/object/object.h"
#include "engine/reflect/describe.h"

namespace orbrush {

class Skeleton;

enum class RescueBirdStates { None, Idle, Move, Happy, Sad };
EnumNames NamesOf(RescueBirdStates);

/// A baby bird that wanders about in a box, and rests now and then. It moves the object around it. Those of a
/// level are moved by BabyBirdController, which also knows what happens there.
class BabyBirdMovementController final : public Component {
public:
    RescueBirdStates currentState = RescueBirdStates::None;
    float minX = -1, maxX = 1, minY = -1, maxY = 1; // within what holds the moved object
    float speed = 0.5f;                             // units a second

    void Initialize();
    void StopMovement() { walk.Cancel(); }
    /// Once the level has ended it neither walks nor rests any more.
    void ChangeState(RescueBirdStates newState);

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void Walk();
    void GoOnLater();
    Object& Body() const { return *GetObject().GetParent(); }

    Ref<Skeleton> spineAnimator;
    TweenHandle walk;
    float idleDuration = 0, tempCounter = 0; // seconds
};

} // namespace orbrush
