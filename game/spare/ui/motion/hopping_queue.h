#pragma once

#include "engine/object/object.h"

#include <functional>
#include <optional>
#include <vector>

namespace orbrush {

/// More ways to move an object about, in game time, than MovingQueue has.
class HoppingQueue : public Component {
public:
    /// Up and down again, on the spot.
    void Jump(float jumpTime, float displacement);
    /// With a little bounce in the air.
    void DoubleJump(float jumpTime, float displacement);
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
