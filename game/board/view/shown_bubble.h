#pragma once

#include "engine/base/color.h"
#include "engine/base/vector.h"

namespace orbrush {

struct BubbleLook;
class Picture;

/// Scales of a bubble's pictures in the world.
constexpr float DEFAULT_SCALE = 0.65f, WAITING_SCALE = 0.6f, NEW_WAITING_SCALE = 0.55f;

/// In front of what a bubble is drawn.
enum class BubbleDepth : unsigned char { Falling, Board, Front };

/// One bubble as the player sees it in this frame. The view reuses them for the whole level.
struct ShownBubble {
    const BubbleLook* look = nullptr; // none: it can't be seen
    BubbleDepth depth = BubbleDepth::Board;
    Vec2 position;          // in the world
    Vec2 shift, shiftSpeed; // away from there: it shivers
    float scale = DEFAULT_SCALE;
    float angle = 0;                   // degrees
    float stretch = 1;                 // along its height
    float itemAngle = 0, itemTurn = 0; // degrees, and those that are still to come
    float touchedFor = -1;             // seconds since it was hit; below 0 when that is over
    float lateness = 0;                // seconds by which its frames run after those of others
    Color color;

    void Kick(Vec2 speed) { shiftSpeed += speed; }
    /// Swings back after a kick, and comes to the end of what was begun by a touch.
    void Settle(float seconds);
    void Touch() { touchedFor = 0; }
    /// What it shows while it is hit; null at all other times.
    const Picture* Touched() const;
};

} // namespace orbrush
