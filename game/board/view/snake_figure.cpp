/*
 * Draws a snake along a path through its bubbles. Begin() comes first and empties the list, which
 * Add() then fills. OnLateStep() advances the time and lays the path anew, so that it keeps to
 * bubbles that move. Draw() turns the time into the places of head and tail, and DrawAt() sets
 * each picture on the path.
 */
#include "game/board/view/snake_figure.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "game/board/view/bubble_board_view.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {
const ComponentName<SnakeFigure> SNAKE_FIGURE("SnakeFigure");
constexpr float SCALE = 0.65f / ART_UNITS;
constexpr float SLICE = 0.1f; // the body bends between slices of that length
} // namespace

void SnakeFigure::Describe(Members& m) {
    Graphic::Describe(m);
    ORBRUSH_MEMBERS(m, SnakeFigure, head, bite, body, tail);
}

void SnakeFigure::Begin(BubbleBoardView& newView, Vec2 from) {
    view = &newView;
    start = from;
    bubbles.clear();
    time = 0;
}

void SnakeFigure::OnLateStep() {
    if (!view || !view->IsShowing())
        return GetObject().SetActive(false);
    time += App().clock.GameStep();
    std::vector<Vec3> points{start};
    for (BubbleRef bubble : bubbles)
        points.push_back(view->PositionOf(bubble));
    way = Path::Through(points);
    // Over when the tail has arrived too: with 8 bubbles after 2.5 + 8 * 0.3125 = 5 s.
    if (time > TAIL_DELAY + float(bubbles.size()) * MOVE_DELAY)
        GetObject().SetActive(false);
}

/// The whole picture, or only a slice of it, which begins that far behind its end.
void SnakeFigure::DrawAt(Painter& painter, const Picture& picture, float place,
                         std::optional<float> slice) const {
    const float part = place / way.Length();
    const Vec3 at = way.At(part), direction = way.DirectionAt(part);
    Matrix turned{direction.x, direction.y, -direction.y, direction.x, at.x, at.y};
    if (direction.x < 0) { // its back stays up
        turned.c = -turned.c;
        turned.d = -turned.d;
    }
    const Matrix before = painter.ToPixels();
    painter.SetToPixels(before * turned);
    const Vec2 size = picture->Size() * SCALE;
    // Shifts the picture so that the middle of the wanted slice lies on the path's point, where
    // `part` cuts it out.
    const float left = slice ? -SLICE / 2 - *slice : -size.x * picture->pivot.x;
    Brush brush{.color = color, .snap = false};
    if (slice) // a little longer, so that no gap opens at the outside of a bend
        brush.part = Rect{-SLICE * 0.8f, -size.y, SLICE * 1.6f, 2 * size.y};
    painter.Draw(picture, {left, -size.y * picture->pivot.y, size.x, size.y}, brush);
    painter.SetToPixels(before);
}

void SnakeFigure::Draw(Painter& painter) {
    if (way.Length() <= 0 || !head || !body || !tail)
        return;
    const float cells = float(bubbles.size());
    // One even speed for the whole path, however uneven the gaps: 5 units over 8 bubbles give 2
    // units a second.
    const float pace = way.Length() / cells / MOVE_DELAY;
    const float front = std::min(time * pace, way.Length());
    const float back = std::max((time - TAIL_DELAY) * pace, 0.0f);
    const float tailLength = tail->Size().x * SCALE, bodyLength = body->Size().x * SCALE;
    if (front - back > tailLength)
        DrawAt(painter, tail, back + tailLength / 2);
    // Rounded up to a whole slice, so that the slices stand still on the path while the tail moves
    // on: 1.73 becomes 1.8.
    const float first = std::ceil((back + (back > 0 ? tailLength : 0)) / SLICE) * SLICE;
    // Drawn after the tail and before the head, which so lies on top.
    for (float place = first; place < front; place += SLICE)
        DrawAt(painter, body, place, std::fmod(place, bodyLength - SLICE));
    // The mouth changes in the second half of each MOVE_DELAY, until the head is at the end of the
    // path.
    const float chewing = std::fmod(time, MOVE_DELAY) / MOVE_DELAY;
    DrawAt(painter, bite && front < way.Length() && chewing > 0.5f ? bite : head, front);
}

} // namespace orbrush
