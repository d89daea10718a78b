// Boards that leave one use for a piece that is still new: whoever shoots at it sees what it does.

#include "tools/levels/ideas/introductions.h"

#include "tools/levels/ideas/carve.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

/// Above the lesson lies a quiet ceiling. It takes what the level is higher than the lesson.
int Quiet(const Brief& brief, int lesson) {
    return std::clamp(brief.rows - lesson, 2, 6);
}

/// Two birds in the ceiling, out of the piece's reach.
void AddQuietBirds(Drawing& d) {
    for (float u : {-4.0f, 4.0f})
        d.Bird(Drawing::At(u, 1));
}

} // namespace

Sketch DrawTwoTips(const Brief& brief) {
    constexpr int LESSON = 3; // the heap touches the ceiling: no strand to cut
    int ceiling = Quiet(brief, LESSON), lowest = ceiling + LESSON;
    Drawing d(brief, lowest + 1);
    d.Ceiling(ceiling, ceiling + d.Pick(0, 1));
    Spots tips;
    for (int i = 0; i < 2; ++i) {
        Spot tip = Drawing::At(float(i) * 2 - 1, lowest - i);
        Spots heap = Near(d, tip, 2);
        std::erase_if(heap, [tip](Spot s) { return s.y > tip.y; });
        d.Fill(heap);
        Mix(d, heap);
        tips.push_back(tip);
    }
    for (Spot tip : tips) {
        Charge(d, tip, BubbleIds::BOMB);
        d.Bird(Drawing::At(Canvas::U(tip) - 1, tip.y - 1));
        d.Bird(Drawing::At(Canvas::U(tip) + 1, tip.y - 1));
    }
    AddQuietBirds(d);
    return Settle(d);
}

Sketch DrawDeepBomb(const Brief& brief) {
    constexpr int LAYERS = 2;
    Drawing d(brief, std::clamp(brief.rows, 9, 13));
    int rows = d.Rows();
    d.Ceiling(rows - 2, rows);
    Spot bomb = Drawing::At(AnyColumn(d, 0.5f), rows - 4);
    d.Clear(Way(d, {bomb.x, bomb.y + 1 + LAYERS}, Drawing::At(0, rows), 2.5f));
    Charge(d, bomb, BubbleIds::BIGBOMB);
    for (float u : {-2.5f, 2.5f})
        d.Bird(Drawing::At(Canvas::U(bomb) + u, bomb.y - 1));
    AddQuietBirds(d);
    d.Bird(Drawing::At(Canvas::U(bomb), bomb.y - 3));
    return Settle(d);
}

} // namespace orbrush::levels
