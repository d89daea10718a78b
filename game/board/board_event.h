#pragma once

#include "game/board/bubble.h"

namespace orbrush {

/// What made a bubble go: it chooses the burst and the sound.
enum class PopCause : uint8_t {
    Match,
    Shot,
    Thunder,
    Bomb,
    Mushroom,
    Fire,
    Snake,
    BlackHole,
    Bumped,
    Item,
    Fall
};

/// What the rules tell a view. Every event says how long after it was raised it should be seen;
/// the rules themselves never wait. Records of bubbles that are gone stay readable on the board.
struct BoardEvent {
    enum Kind : uint8_t {
        ShotAttached,    // bubble took a cell, value = 1 when it holds on
        Touched,         // bubble shivers at an impact
        WallBounced,     // bubble at a side wall
        TopBounced,      // bubble at the ceiling line
        BumperBounced,   // bubble at the bumper `other`
        Popped,          // bubble bursts after delay; other = the black hole that swallows it
        Fell,            // bubble falls after delay
        BirdFreed,       // with the pop or fall of bubble; value = birds freed so far
        ShotsChanged,    // value = +1 or -1, by bubble
        ChainBroken,     // bubble lost a chain; value = chains left
        Thawed,          // bubble lost its frost
        Recolored,       // bubble shows a new id (value)
        ThunderStruck,   // lightning along the row of bubble
        ThunderVertical, // lightning up the column of bubble
        BombStarted,     // blast around bubble; value = radius
        MushroomStarted, // bubble calls all of colour `value`
        Burning,         // a fireball set bubble on fire; value = how many before it
        SnakeStep,       // the snake takes bubble; value = its place on the path
        BonusBirdHit,    // bubble hit the flying bonus bird
        ItemCollected,   // an event's thing that was in the bubble; value = content
        Combo,           // value = combo count, other = size of the group
        DropReward,  // value = bubbles that fell in the turn; its points come one step a bubble, and one more
        ReactHit,    // the characters cheer (even odds after a pop)
        ReactMiss,   // the characters sigh (even odds after a miss)
        AlmostThere, // few rows are left, once a level
        CannonWaiting, // bubble is the new waiting bubble
        CannonLoaded,  // bubble moved from the waiting place into the cannon
        CannonSwapped, // bubble is loaded now, other waits
        FreeBooster,   // bubble in the cannon became a booster: value = id
        BoosterPlaced, // bubble on the board became a booster or took an item: value = id
        Victory,
        Defeat,
    };
    Kind kind;
    PopCause cause = PopCause::Match;
    bool isLast = false; // the last one of a shot that popped more than 8; value = how many
    BubbleRef bubble = NO_BUBBLE;
    BubbleRef other = NO_BUBBLE;
    int value = 0;
    int points = 0;        // that the score has risen by: all events together give the whole score
    bool isHidden = false; // the bubble was too high to be seen: nothing to animate
    float delay = 0;       // seconds
    Vec2 position;         // in the world, when the event was raised
};

} // namespace orbrush
