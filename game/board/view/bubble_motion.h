#pragma once

#include "engine/motion/path.h"
#include "engine/object/object.h"
#include "game/board/view/shown_bubble.h"

#include <functional>
#include <variant>
#include <vector>

/// The ways that bubbles go when the rules no longer move them. Step() is false once they are at their end.
namespace orbrush {

/// To a place of the cannon, growing or shrinking on the way.
struct Glide {
    Vec2 from, to, arc; // how far it leaves the straight way in the middle
    float fromScale = DEFAULT_SCALE, toScale = DEFAULT_SCALE;
    float seconds = 0.3f, time = 0;
    bool Step(ShownBubble& bubble, float step);
    /// What is left of the way takes no longer than that.
    void Hurry(float most);
};

/// In somebody's hand, where it appears. False when the hand is gone.
struct Held {
    Ref<Object> hand;
    float time = 0;
    bool Step(ShownBubble& bubble, float step);
};

/// Down a winding path, and off again from the ground.
struct Fall {
    const Path* path = nullptr;
    Vec2 from;
    float ground = -3;
    float bounciness = 0.5f; // part of its speed that is left
    float time = 0, walked = 0, speed = 0;
    Vec2 bounce; // its flight after the ground, world units a second
    bool hasBounced = false;
    bool Step(ShownBubble& bubble, float step);
};

/// Winds into a black hole.
struct Swallow {
    Vec2 hole, from;
    float time = 0;
    bool Step(ShownBubble& bubble, float step);
};

/// A shot that is left after a victory, up into the sky.
struct Rocket {
    Vec2 from, to;
    std::function<void(Vec2)> onBurst; // with its place
    float time = 0;
    bool Step(ShownBubble& bubble, float step);
};

using BubbleMotion = std::variant<std::monostate, Glide, Held, Fall, Swallow, Rocket>;

} // namespace orbrush
