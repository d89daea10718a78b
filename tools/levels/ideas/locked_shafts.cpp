// Thunders behind a lock: one way in, and one lid on it.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Chains, ice or changing colours; the level decides.
void Lock(Drawing& d, const Spots& lid) {
    constexpr int LOCKS[] = {BubbleSpecialIds::ChainBubble, BubbleSpecialIds::FROSTY_BUBBLE,
                             BubbleSpecialIds::ChainBubble, BubbleSpecialIds::CHANGING};
    const int lock = LOCKS[d.brief.level / 5 % 4];
    d.Key(lid, lock == BubbleSpecialIds::CHANGING ? AnyColorWith(lock) : ColoredId(d.Color(2), lock));
}

/// Walls in two colours, a row each in turn, and left other than right.
void Lay(Drawing& d, const Spots& walls, float middle, int first) {
    for (Spot s : walls)
        d.Fill({s}, d.Color(first + (s.y + (Canvas::U(s) > middle)) % 2));
}

/// One tall well with an iron rim, in which the thunder lies, and a lid on its mouth.
Sketch Well(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), rim = std::max(3, rows - 8);
    HangCrown(d, rim - 1);
    const float side = AnySide(d), hollow = d.random.Range(0.9f, 1.2f), u = side * d.random.Range(0.0f, 2.2f),
                half = hollow + d.random.Range(1.7f, 2.4f);
    const Spots tower = d.Block(u - half, u + half, rim - 1, rows - 1);
    Lay(d, tower, u, 0);
    const Spots inside = d.Block(u - hollow, u + hollow, rim + 1, rows - 1);
    d.Clear(inside);
    // By hand it takes long to part it from the iron.
    Mix(d, d.Filled(d.Block(u - half, u + half, rim + 1, rim + 1)));
    Lock(d, d.Block(u - hollow, u + hollow, rows - 1, rows - 1));
    for (Spot s : d.Filled(d.Block(-5, 5, rim, rim)))
        if (std::abs(Canvas::U(s) - u) > hollow)
            d.Key({s}, BubbleIds::STONE);
    Charge(d, Drawing::At(u, rim), BubbleIds::THUNDER);
    d.BirdsIn(d.Filled(d.Block(u - half, u + half, rim + 2, rows - 2)), 4);
    return Settle(d, BubbleIds::THUNDER);
}

/// A padlock: an iron shackle with the thunder in it, and a keyhole in the body.
Sketch Padlock(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), arc = std::max(2, rows - 10), body = arc + 2;
    HangCrown(d, arc);
    const float u = AnyColumn(d, 1), half = d.random.Range(3.6f, 4.4f), shackle = d.random.Range(1.9f, 2.6f);
    d.Fill(d.Block(u - shackle + 0.6f, u + shackle - 0.6f, arc, arc));
    const Spots block = d.Form(d.Choose({Wedge, Boat}), u, float(body + rows - 1) / 2, half,
                               float(rows - 1 - body) / 2 + 0.2f);
    d.Fill(block);
    const Spots keyhole = d.Block(u - 1.1f, u + 1.1f, body, rows - 1);
    d.Clear(keyhole);
    const int mouth = d.Lowest(u - 1.6f).y;
    Lock(d, d.Block(u - 1.1f, u + 1.1f, mouth, mouth));
    for (Spot s : d.Block(u - shackle - 1, u + shackle + 1, arc + 1, arc + 1))
        if (std::abs(Canvas::U(s) - u) > shackle - 0.6f)
            d.Key({s}, BubbleIds::STONE);
    Mix(d, d.Filled(d.Block(-5, 5, body, body))); // by hand it takes long to part it from the iron
    Charge(d, Drawing::At(u, arc + 1), BubbleIds::THUNDER);
    d.BirdsIn(d.Filled(block), 4);
    return Settle(d, BubbleIds::THUNDER);
}

/// A cave in a wide rock, with the thunder in its roof and a door at its side.
Sketch Cave(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), roof = std::max(2, rows - 8);
    HangCrown(d, roof + 1);
    const float side = AnySide(d), u = -side * d.random.Range(0.3f, 1.3f);
    d.Fill(d.Block(-5, 5, roof + 1, rows - 3));
    d.Fill(d.Block(u - 3, u + 3, rows - 2, rows - 1));
    const Spots cave = d.Form(d.Choose({Ball, Box, Boat}), u, float(roof + 3), 2.6f, 2.1f);
    d.Clear(cave);
    const Spots passage = d.Block(std::min(u, side * 5), std::max(u, side * 5), roof + 4, roof + 5);
    d.Clear(passage);
    Lock(d, d.Block(side > 0 ? 2.7f : -4, side > 0 ? 4 : -2.7f, roof + 4, roof + 5));
    Mix(d, d.Filled(d.Block(-5, 5, roof, roof)));
    Charge(d, Drawing::At(u, roof), BubbleIds::THUNDER);
    d.BirdsIn(d.Filled(d.Block(-5, 5, roof + 2, rows - 1)), 4);
    return Settle(d, BubbleIds::THUNDER);
}

Sketch Locked(const Brief& brief) {
    constexpr Sketch (*FORMS[])(const Brief&) = {Well, Padlock, Cave};
    return FORMS[LayoutOf(brief, 3)](brief);
}

} // namespace

Sketch DrawLockedShaft(const Brief& brief) {
    return UnderCrown(brief, Locked);
}

} // namespace orbrush::levels
