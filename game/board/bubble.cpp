#include "game/board/bubble.h"

#include "engine/base/log.h"

#include <algorithm>
#include <string>

namespace orbrush {

bool Links::Contains(BubbleRef bubble) const {
    return std::find(begin(), end(), bubble) != end();
}

void Links::Add(BubbleRef bubble) {
    if (count < CAPACITY)
        items[count++] = bubble;
}

void Links::Remove(BubbleRef bubble) {
    BubbleRef* last = items + count;
    BubbleRef* found = std::find(items, last, bubble);
    if (found == last)
        return;
    std::copy(found + 1, last, found);
    --count;
}

namespace {

float ReboundAngleOf(int orientation) {
    return orientation == 1 ? 61.2f : orientation == 3 ? 118.8f : 0.0f;
}

BubbleKind Unknown(int id) {
    LogOnce(LogLevel::Error, "Unknown bubble id " + std::to_string(id));
    return {};
}

} // namespace

BubbleKind DecodeBubbleId(int id) {
    if (id >= 4100 && id < 4200)
        return {BubbleIds::BUMPER_BUBBLE, BubbleSpecialIds::BUMPER_BUBBLE, ReboundAngleOf(id % 100)};
    if (id >= 3001 && id <= 3006)
        return {id - 3000, BubbleSpecialIds::CHANGING};
    if (id >= 101 && id < 700)
        return id % 100 == BubbleSpecialIds::BUMPER_BUBBLE
                   ? BubbleKind{BubbleIds::BUMPER_BUBBLE, BubbleSpecialIds::BUMPER_BUBBLE}
                   : BubbleKind{id / 100, id % 100};
    if ((id >= 1 && id <= 6) || (id >= BubbleIds::IRON && id <= BubbleIds::BIGBOMB) ||
        id == BubbleIds::BLACKHOLE || id == BubbleIds::BUMPER_BUBBLE)
        return {id, 0};
    return Unknown(id);
}

void Bubble::SetBubbleColor(int id) {
    if (id <= 0)
        return;
    BubbleKind kind = DecodeBubbleId(id);
    if (kind.ID == 0)
        kind.ID = 1;
    originalId = id;
    ID = int16_t(kind.ID);
    special = int16_t(kind.special);
    reboundAngle = kind.reboundAngle;
    isFreezed = special == BubbleSpecialIds::FROSTY_BUBBLE;
    chainCount = special == BubbleSpecialIds::ChainBubble ? 1 : 0;
    isMarkedOnFire = ID == BubbleIds::FIREBALL;
    wasBooster |= ID == BubbleIds::THUNDER || (ID >= BubbleIds::MAGIC && ID <= BubbleIds::SNAKE);
}

} // namespace orbrush
