#pragma once

namespace orbrush {

/// Kinds without a colour. Colours are the ids 1 to 6.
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
