// Thunders that lie at the end of a way in.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

/// Each side of the way in has a colour of its own, so that the way is seen at once.
void Line(Drawing& d, const Spots& shaft) {
    for (Spot wall : d.Hull(shaft))
        if (d.Get(wall) == ANY_COLOR) {
            const auto beside = std::ranges::find(shaft, wall.y, &Spot::y);
            const bool isLeft = beside != shaft.end() && wall.x < beside->x;
            d.Key({wall}, d.Color(isLeft ? 0 : 1));
        }
}

/// A thunder whose row carries the lower half, and the air that leads there. Locks lie across it.
Sketch ShaftWithLocks(const Brief& brief, int locks, int content) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows();
    Mass(d, rows - d.Pick(1, 3), rows);
    Spot end = Drawing::At(AnyColumn(d, 3), d.Pick(std::max(3, rows - IN_VIEW), rows - 7));
    Spot mouth = OnShotTo(d, end, rows - 1);
    Spots shaft = Way(d, {end.x, end.y + 1}, mouth, d.random.Range(2.0f, 3.2f));
    Spot thunder = end;
    if (brief.stage >= Stage::TURNED && d.Chance(0.6f)) { // around a corner
        thunder = Drawing::At(Canvas::U(end) + (Canvas::U(end) > 0 ? -2.0f : 2.0f), end.y);
        for (Spot s : Way(d, {end.x, end.y + 1}, {thunder.x, end.y + 1}, 1.9f))
            shaft.push_back(s);
    }
    std::erase_if(shaft, [&](Spot s) { return s.y <= end.y; });
    d.Clear(shaft);
    Charge(d, thunder, BubbleIds::THUNDER);
    for (int i = 0; i < locks; ++i) {
        int row = end.y + 2 + i * 3;
        Spots lock;
        for (Spot s : shaft)
            if ((s.y == row || (s.y == row + 1 && !content)) && s.y < rows - 1)
                lock.push_back(s);
        d.Key(lock, content ? AnyColorWith(content) : ANY_COLOR);
    }
    float side = Canvas::U(thunder) > 0 ? -1.0f : 1.0f;
    // All but one hang on the thunder's row, just below it: by hand they come last.
    for (float u : {side * 3.5f, -side * 4.0f, side * 1.5f}) {
        Spot bird = Drawing::At(u, end.y + d.Pick(1, 2));
        Spots around;
        for (Spot s : Near(d, bird, 1))
            if (d.Get(s) == ANY_COLOR && s.y > end.y)
                around.push_back(s);
        Mix(d, around);
        d.Bird(bird);
    }
    d.Bird(Drawing::At(side * 2.5f, end.y - 2));
    for (float u : {-side * 2.5f, side * 4.5f})
        d.Bird(Drawing::At(u, end.y + 3));
    Line(d, shaft);
    return Settle(d, BubbleIds::THUNDER);
}

Sketch ShaftStorey(const Brief& brief) {
    return ShaftWithLocks(brief, brief.random.Range(0, brief.stage >= Stage::OBSTRUCTED ? 3 : 2), 0);
}

Sketch LockedShaftStorey(const Brief& brief) {
    constexpr int LOCKS[] = {BubbleSpecialIds::ChainBubble, BubbleSpecialIds::ChainBubble,
                             BubbleSpecialIds::FROSTY_BUBBLE, BubbleSpecialIds::CHANGING};
    return ShaftWithLocks(brief, brief.stage >= Stage::OBSTRUCTED ? brief.random.Range(1, 3) : 1,
                          LOCKS[brief.random.Range(0, 4)]);
}

} // namespace

Sketch DrawShaft(const Brief& brief) {
    return OneOrTwo(brief, ShaftStorey);
}

Sketch DrawLockedShaft(const Brief& brief) {
    return OneOrTwo(brief, LockedShaftStorey);
}

} // namespace orbrush::levels
