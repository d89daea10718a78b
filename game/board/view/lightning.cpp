/*
 * Draws a bolt as a row of pictures, cut to a window that grows from the object's place to both
 * sides. Strike() sets its reach and starts its age at 0, but doesn't switch the object on.
 * OnStep() lets it age and switches the object off at the end of its life.
 */
#include "game/board/view/lightning.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<Lightning> LIGHTNING("Lightning");
constexpr float SPEED = 40;   // world units a second
constexpr float SWAPS = 20;   // a second
constexpr float FADE = 0.15f; // seconds at its end
} // namespace

void Lightning::Describe(Members& m) {
    Graphic::Describe(m);
    ORBRUSH_MEMBERS(m, Lightning, pieces, upwards, life);
}

void Lightning::Strike(float newBefore, float newBehind) {
    before = newBefore;
    behind = newBehind;
    age = 0;
}

void Lightning::OnStep() {
    age += App().clock.GameStep();
    if (age >= life)
        GetObject().SetActive(false);
}

Rect Lightning::Bounds() const {
    const float half = 0.5f;
    return upwards ? Rect{-half, -before, 2 * half, before + behind}
                   : Rect{-before, -half, before + behind, 2 * half};
}

void Lightning::Draw(Painter& painter) {
    if (pieces.empty())
        return;
    const float low = -std::min(before, age * SPEED), high = std::min(behind, age * SPEED);
    // Full strength until the last 0.15 s: with a life of 0.5, half of it is left at 0.425.
    const Color now = color.WithAlpha(color.a * std::min(1.0f, (life - age) / FADE));
    const Vec2 size = pieces[0]->Size() * (0.65f / ART_UNITS);
    const float length = upwards ? size.y : size.x;
    // The seed changes 20 times a second, so the pieces stay the same for 0.05 s. The slot lets
    // bolts of the same age differ.
    Random random(uint64_t(age * SWAPS) * 977 + uint64_t(GetObject().Slot()));
    // Starts at a whole number of pieces, whatever the age, or the random choice would shift while
    // the bolt grows. What sticks out is cut off by `shown`.
    for (float place = -std::ceil(before / length) * length; place < behind; place += length) {
        const Picture& piece = pieces[size_t(random.Range(0, int(pieces.size())))];
        const Rect where =
            upwards ? Rect{-size.x / 2, place, size.x, size.y} : Rect{place, -size.y / 2, size.x, size.y};
        const Rect shown =
            upwards ? Rect{-size.x, low, 2 * size.x, high - low} : Rect{low, -size.y, high - low, 2 * size.y};
        painter.Draw(piece, where, {.color = now, .part = shown});
    }
}

} // namespace orbrush
