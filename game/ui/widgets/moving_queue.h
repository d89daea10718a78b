#pragma once

#include "engine/motion/tween.h"
#include "engine/object/object.h"

#include <functional>
#include <optional>
#include <vector>

namespace orbrush {

/// Moves its object about, in game time: the camera at the start of a level, the board, icons on the map. A
/// new move takes the place of one that is under way.
class MovingQueue : public Component {
public:
    /// With rotateX it turns to face the way it goes.
    void moveTo(Vec3 destination, float duration, bool rotateX = false,
                std::function<void()> onComplete = nullptr);
    /// Up and down again, on the spot.
    void Jump(float jumpTime, float displacement);
    /// With a little bounce in the air.
    void DoubleJump(float jumpTime, float displacement);
    /// In an arc.
    void JumpTo(float jumpTime, float jumpHeight, Vec3 finalPos);
    /// Within its parent, swinging out by `manipulate` on the way; sounds when it arrives.
    void moveToLocal(Vec3 destination, float duration, Vec3 manipulate,
                     std::function<void()> nextAction = nullptr);

    void OnDisabled() override { Halt(); }
    static void Describe(Members& members) { Component::Describe(members); }

private:
    struct HopPart {
        float height, seconds; // above where it rests
    };
    void Halt();
    void Hop(std::vector<HopPart> parts, size_t next = 0);
    Routine TweenToLocal(Vec3 destination, float duration, Vec3 manipulate, std::function<void()> nextAction);

    std::optional<Vec3> resting; // while it hops
};

} // namespace orbrush
