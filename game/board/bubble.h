#pragma once

#include "engine/base/vector.h"
#include "game/core/kinds/bubble_ids.h"

#include <cstdint>

namespace orbrush {

/// A bubble's place in the board's list of records; it stays valid for the whole level.
using BubbleRef = int32_t; // endless shots may use up any smaller one
constexpr BubbleRef NO_BUBBLE = -1;

/// The neighbours of a bubble, in the order in which they were linked: that order decides ties.
class Links {
public:
    int Count() const { return count; }
    const BubbleRef* begin() const { return items; }
    const BubbleRef* end() const { return items + count; }
    bool Contains(BubbleRef bubble) const;
    void Add(BubbleRef bubble);
    void Remove(BubbleRef bubble);
    void Clear() { count = 0; }

private:
    static constexpr int CAPACITY = 7;
    BubbleRef items[CAPACITY];
    int8_t count = 0;
};

/// What a bubble is, read out of the one number that level files and boosters use.
struct BubbleKind {
    int ID = 0;
    int special = 0;
    float reboundAngle = 0; // of a bumper: 0, 61.2 or 118.8 degrees
};
/// An id that means nothing gives ID 0 and is logged.
BubbleKind DecodeBubbleId(int id);

/// The part of a bubble that flies, on its own so that the aim can fly it ahead of the shot.
struct Flight {
    Vec2 position; // in the world
    Vec2 velocity; // world units a frame
    BubbleRef lastCollidedBubble = NO_BUBBLE;
    int16_t bumpCount = 0;
};

/// One bubble as the rules see it: in a cell, in flight, in the cannon or gone.
struct Bubble : Flight {
    int16_t ID = 0;      // colour or kind
    int16_t special = 0; // content
    int originalId = 0;
    int16_t counterID = -1; // entry of the level file
    int16_t _positionX = -1, _positionY = -1;
    float reboundAngle = 0;

    bool isOnBoard = false;
    bool isMoving = false;
    bool isFreezed = false;
    bool isAttached = false;
    bool isABirdKiller = false;
    bool isMarkedOnFire = false;
    bool touchedWithBlackHole = false;
    bool securedBubble = true; // holds others up when it sits in the top row
    bool markedToKill = false;
    bool isKilledSpecial = false;
    bool wasBooster = false; // a magic bubble that took a colour was still one
    bool IsLastBubble = false;
    int8_t chainCount = 0;

    int listOrder = -1; // grows with every bubble that joins the board
    int16_t dieDelayCount = 0;
    BubbleRef rootDelay = NO_BUBBLE;
    BubbleRef FirstTouched = NO_BUBBLE;
    float dieDelay = 0;
    float delayedDrop = 0;
    Vec2 TouchPoint;
    Links linkedBubbles;

    /// The only way in which an id enters a bubble.
    void SetBubbleColor(int id);
    bool IsInvulnerable() const { return ID == BubbleIds::BUMPER_BUBBLE; }
    /// Shots can match it or set it off. The others only hold, hide or stand in the way.
    bool IsInPlay() const {
        return ID != BubbleIds::IRON && ID != BubbleIds::STONE && ID != BubbleIds::BLACKHOLE &&
               !IsInvulnerable();
    }
    bool IsChanging() const { return special == BubbleSpecialIds::CHANGING; }
};

constexpr int BUMP_THRESHOLD = 20;

} // namespace orbrush
