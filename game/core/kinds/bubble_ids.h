#pragma once

namespace orbrush {

// Level files, boosters and events name a bubble by one number, its id:
//
//     4       a bubble of the fourth colour
//     404     the same with something in it, here BubbleSpecialIds::FROSTY_BUBBLE
//     3004    one that keeps changing its colour, and begins with the fourth
//     17      a kind without a colour, of BubbleIds
//     4101    a bumper that leans to a side, of BumperIds

/// Kinds without a colour. Colours are the ids 1 to 6; the rules leave room for a seventh.
struct BubbleIds {
    enum : int {
        IRON = 13,
        THUNDER = 14,
        STONE = 15,
        THUNDER_VERTICAL = 16,
        MUSHROOM = 17,
        RANDOM_COLOR = 18, // only in level files
        MAGIC = 19,
        BOMB = 20,
        ROWBOMB = 21,
        PARACHUTEBOMB = 22,
        FIREBALL = 23,
        SNAKE = 24,
        COLORBOMB = 25,
        SUPERBOMB = 26,
        BIGBOMB = 27,
        BLACKHOLE = 35,
        BUMPER_BUBBLE = 41,
    };
};

/// Lying flat, or leaning so that a shot from below leaves to that side.
struct BumperIds {
    enum : int { FLAT = 4100, TO_THE_LEFT = 4101, TO_THE_RIGHT = 4103, LAST = 4199 };
};

/// What a coloured bubble can carry.
struct BubbleSpecialIds {
    enum : int {
        RESCUE_BIRD = 1,
        PLUS_ONE_BUBBLE = 2,
        MINUS_ONE_BUBBLE = 3,
        FROSTY_BUBBLE = 4,
        HEART_BUBBLE = 5,
        FOOD = 6,
        KEY = 7,
        COIN = 8,
        COLLECTIBLE = 9,
        BONUS_BOOSTER = 12,
        ChainBubble = 25,
        CHANGING = 30,
        DoubleBubble1 = 31,
        DoubleBubble6 = 36,
        BUMPER_BUBBLE = 41,
        CANDIES = 55,
        FIRST_OWN_ITEM = 60, // from here on features have things of their own: BubbleItem
        LAST_OWN_ITEM = 99,
    };
};

/// The id of a bubble that has a colour from 1 to 6 and this in it; 0 for nothing.
constexpr int ColoredId(int color, int content) {
    return content == 0                            ? color
           : content == BubbleSpecialIds::CHANGING ? 3000 + color
                                                   : 100 * color + content;
}
/// The colour of such a bubble, or 0: it has none.
constexpr int ColorOfId(int id) {
    return id >= 1 && id <= 6         ? id
           : id > 100 && id < 700     ? id / 100
           : id >= 3001 && id <= 3006 ? id - 3000
                                      : 0;
}
/// What is in it, or 0.
constexpr int ContentOfId(int id) {
    return id > 100 && id < 700 ? id % 100 : id >= 3001 && id <= 3006 ? int(BubbleSpecialIds::CHANGING) : 0;
}
/// The content of a double bubble, by which it counts as this colour, too.
constexpr int DoubleWith(int color) {
    return BubbleSpecialIds::DoubleBubble1 + color - 1;
}
constexpr int SecondColorOf(int content) { // 0 for any other content
    return content >= DoubleWith(1) && content <= DoubleWith(6) ? content - DoubleWith(0) : 0;
}

/// Things that an event has put into a bubble. A shot beside it is enough to win them.
inline bool IsEventItem(int special) {
    return special == BubbleSpecialIds::COIN || special == BubbleSpecialIds::COLLECTIBLE ||
           special == BubbleSpecialIds::CANDIES ||
           (special >= BubbleSpecialIds::FIRST_OWN_ITEM && special <= BubbleSpecialIds::LAST_OWN_ITEM);
}
inline bool IsColor(int id) {
    return id >= 1 && id <= 7;
}
/// The trapped birds of level files: 101, 201 ... 601.
inline bool IsSquirrel(int id) {
    return id >= 101 && id <= 999 && id % 100 == 1;
}

} // namespace orbrush
