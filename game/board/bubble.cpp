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

float ReboundAngleOf(int bumperId) {
    return bumperId == BumperIds::TO_THE_LEFT ? 61.2f : bumperId == BumperIds::TO_THE_RIGHT ? 118.8f : 0.0f;
}

BubbleKind Unknown(int id) {
    LogOnce(LogLevel::Error, "Unknown bubble id " + std::to_string(id));
    return {};
}

} // namespace

BubbleKind DecodeBubbleId(int id) {
    if (id >= BumperIds::FLAT && id <= BumperIds::LAST)
        return {BubbleIds::BUMPER_BUBBLE, BubbleSpecialIds::BUMPER_BUBBLE, ReboundAngleOf(id)};
    if (ContentOfId(id) == BubbleSpecialIds::BUMPER_BUBBLE)
        return {BubbleIds::BUMPER_BUBBLE, BubbleSpecialIds::BUMPER_BUBBLE};
    if (const int color = ColorOfId(id))
        return {color, ContentOfId(id)};
    if ((id >= BubbleIds::IRON && id <= BubbleIds::BIGBOMB) || id == BubbleIds::BLACKHOLE ||
        id == BubbleIds::BUMPER_BUBBLE)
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
