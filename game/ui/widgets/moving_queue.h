#pragma once

#include "engine/motion/tween.h"
#include "engine/object/object.h"

#include <functional>

namespace orbrush {

/// Moves its object about, in game time: the camera at the start of a level, the board, icons on the map. A
/// new move takes the place of one that is under way.
class MovingQueue : public Component {
public:
    /// With rotateX it turns to face the way it goes.
    void moveTo(Vec3 destination, float duration, bool rotateX = false,
                std::function<void()> onComplete = nullptr);
    /// In an arc.
    void JumpTo(float jumpTime, float jumpHeight, Vec3 finalPos);

    void OnDisabled() override;
    static void Describe(Members& members) { Component::Describe(members); }
};

} // namespace orbrush
