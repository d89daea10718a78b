#include "game/board/view/shown_bubble.h"

#include "game/board/view/bubble_holder.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {
constexpr float STIFFNESS = 1500, DAMPING = 15; // a bubble swings about six times a second
constexpr float LONGEST_STEP = 1.0f / 60; // seconds; with longer ones it would swing further and further
constexpr float REST = 0.0005f;
constexpr float TOUCHED_RATE = 14; // frames a second
constexpr float ITEM_TURN = 720;   // degrees a second
} // namespace

const Picture* ShownBubble::Touched() const {
    if (touchedFor < 0)
        return nullptr;
    const size_t frame = size_t(touchedFor * TOUCHED_RATE);
    return frame < look->touched.size() ? &look->touched[frame] : nullptr;
}

void ShownBubble::Settle(float seconds) {
    for (float left = seconds; left > 0 && (shift != Vec2() || shiftSpeed != Vec2()); left -= LONGEST_STEP) {
        const float step = std::min(left, LONGEST_STEP);
        shiftSpeed += (shift * -STIFFNESS - shiftSpeed * DAMPING) * step;
        shift += shiftSpeed * step;
        if (shift.Length() < REST && shiftSpeed.Length() < REST * 40)
            shift = shiftSpeed = Vec2();
    }
    if (touchedFor >= 0) {
        touchedFor += seconds;
        if (!look || touchedFor * TOUCHED_RATE >= float(look->touched.size()))
            touchedFor = -1;
    }
    if (itemTurn > 0) {
        const float turn = std::min(itemTurn, ITEM_TURN * seconds);
        itemAngle += turn;
        itemTurn -= turn;
    }
}

} // namespace orbrush
