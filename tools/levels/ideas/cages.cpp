// Cages of chains: loosen first, then open.

#include "tools/levels/ideas/cages.h"
#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/one_figure.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int CHAIN = BubbleSpecialIds::ChainBubble;

// Chained on the board, but the counter-board gets the same colour without chains.
void Bar(Drawing& d, Spot s, int color) {
    d.Key({s}, ColoredId(color, CHAIN));
    d.Counter({s}, color);
}

} // namespace

// Puts bars on the cells around `inside`, which must not be empty; what is inside stays as the
// caller drew it. Bars to the right of `inside[0]` may take the next colour, so the order of the
// cells matters: that first cell sets the dividing column, wherever it lies.
void BuildCage(Drawing& d, const Spots& inside, int color) {
    Spots bars = d.Hull(inside);
    // Lowest bars first, so that the ones left without chains at the end of the list are the
    // uppermost.
    std::stable_sort(bars.begin(), bars.end(), [](Spot a, Spot b) { return a.y > b.y; });
    const bool isOpen = d.brief.stage == Stage::ALONE, isTwoColored = !isOpen || d.Chance(0.5f);
    // A sixth of the bars, rounded up, stays unchained at the first stage: 1 of 6, or 2 of 12.
    // Later stages close them all.
    const size_t closed =
        bars.size() - (isOpen ? (bars.size() + 5) / 6 : 0); // open above, where it isn't reached at once
    for (size_t i = 0; i < bars.size(); ++i)
        if (i < closed)
            Bar(d, bars[i], d.Color(color + (isTwoColored && Canvas::U(bars[i]) > Canvas::U(inside[0]))));
        else
            d.Key({bars[i]});
}

// The bird's own cell takes the colour index after the two that its bars can have.
void BuildCage(Drawing& d, Spot bird, int color) {
    BuildCage(d, Spots{bird}, color);
    d.Key({bird}, d.Color(color + 2));
    d.Bird(bird);
}

namespace {

/// Cages as one buys them: bars, a roof with a hook, a tray. A pair for two birds each, or one for a flock.
Sketch Birdcages(const Brief& brief, bool isLarge) {
    const int size = isLarge ? 2 : 1, cages = isLarge ? 1 : 2; // cells from the middle
    Drawing d(brief, std::max(brief.rows, 10 + size));
    const int rows = d.Rows(), lower = d.Pick(0, cages - 1), ceiling = std::max(2, rows - 10 - size);
    d.Ceiling(ceiling, ceiling, cages == 1 ? 2 : 1);
    const float aside = AnyColumn(d, 1.5f);
    for (int cage = 0; cage < cages; ++cage) {
        // Below the middle there must be room for `size` cells, the bars and the tray. With 11
        // rows and size 1 the middle is in row 7, the bars reach row 9 and the tray lies in row
        // 10, the last. The other cage of a pair hangs one or two rows higher.
        const int row = rows - 3 - size - (cage == lower ? 0 : d.Pick(1, 2));
        const Spot middle = Drawing::At(isLarge ? aside : cage ? 2.8f : -2.8f, row);
        const float u = Canvas::U(middle), wide = float(size) + 1.1f;
        // One cell more than `inside`, to cover the ring where BuildCage then sets the bars.
        d.Fill(Near(d, middle, size + 1));
        const Spots inside = Near(d, middle, size),
                    roof = d.Block(u - 0.6f, u + 0.6f, row - size - 2, row - size - 2);
        d.Key(d.Block(u - wide, u + wide, row + size + 2, row + size + 2), d.Color(cage));
        d.Key(roof, BubbleIds::IRON);
        d.Key(d.Tie(d.Highest(roof, u)), BubbleIds::IRON);
        BuildCage(d, inside, cage + 1);
        if (isLarge) // a perch
            for (Spot s : d.Block(u - 1, u + 1, row, row))
                Bar(d, s, d.Color(0));
        // Both indices are the same for a small cage, so its inside has a single colour; a large
        // one gets two.
        Stripe(d, inside, d.Color(cage + 3), d.Color(cage + (isLarge ? 4 : 3)));
        d.BirdsIn(inside, isLarge ? 5 : 2);
    }
    return d.Finish();
}

/// A crate under an iron lid: a wide one with two rooms, or two narrow ones.
Sketch Crates(const Brief& brief, bool isWide) {
    // Taken from the brief, since the height must be known before the Drawing can be given its
    // rows.
    const int height = isWide ? brief.random.Range(3, 6) : brief.random.Range(4, 7), crates = isWide ? 1 : 2;
    Drawing d(brief, std::max(brief.rows, height + 6));
    const int rows = d.Rows(), ceiling = std::max(2, rows - height - 6);
    d.Ceiling(ceiling, ceiling, 1);
    // A wider crate may stray less: with a `half` of 3.5 the limit is 0.4, so that the inside ends
    // by column 3.9 and leaves space for the bars at the wall.
    const float half = isWide ? d.random.Range(2.5f, 3.5f) : 1.0f, aside = AnyColumn(d, 3.9f - half);
    for (int crate = 0; crate < crates; ++crate) {
        const float u = isWide ? aside : crate ? 2.9f : -2.9f;
        const int bottom = rows - 2 - (crate ? d.Pick(0, 2) : 0), top = bottom - height + 1;
        const Spots inside = d.Block(u - half, u + half, top, bottom);
        d.Fill(inside);
        BuildCage(d, inside, crate);
        // Chained bars down the middle column part the two rooms.
        if (isWide)
            for (int y = top; y <= bottom; ++y)
                Bar(d, Drawing::At(u, y), d.Color(2));
        // The lid takes the row of the upper bars, so it has to come after BuildCage. Iron goes on
        // the counter-board as well, because Bar has left plain colours there.
        const Spots lid = d.Filled(d.Block(u - half - 1, u + half + 1, top - 1, top - 1));
        d.Key(lid, BubbleIds::IRON);
        d.Counter(lid, BubbleIds::IRON);
        d.Key(d.Tie(d.Highest(lid, u)), BubbleIds::IRON);
        Stripe(d, inside, d.Color(crate + 2), d.Color(crate + 3));
        d.BirdsIn(inside, isWide ? 5 : 3);
    }
    return d.Finish();
}

/// Half a cage, the wall is its other side.
Sketch WallCage(const Brief& brief) {
    const int size = brief.random.Unit() < 0.3f ? 2 : 3; // cells from the middle
    // Enough rows for the cage, its bars and a ceiling: with size 3 and 12 rows, the middle is in
    // row 7, the inside spans rows 4 to 10, and the bars take rows 3 and 11.
    Drawing d(brief, std::max(brief.rows, 2 * size + 6));
    const int rows = d.Rows(), ceiling = std::max(2, rows - 2 * size - d.Pick(4, 5));
    d.Ceiling(ceiling, ceiling, 2);
    const float side = AnySide(d);
    const Spot middle = Drawing::At(side * d.random.Range(3.5f, 4.5f), rows - 2 - size);
    const Spots inside = Near(d, middle, size);
    d.Fill(inside);
    BuildCage(d, inside, 0);
    // Bars along the middle row divide the cage into an upper and a lower room.
    for (Spot s : inside)
        if (s.y == middle.y)
            Bar(d, s, d.Color(2));
    d.Key(d.Tie(d.Highest(d.Hull(inside), side * 3)), BubbleIds::IRON);
    Stripe(d, inside, d.Color(3), d.Color(4));
    d.BirdsIn(inside, 5);
    return d.Finish();
}

/// A cage in the form of a ball, a heart, a bell ...
Sketch Lantern(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), height = std::min(rows - 6, d.Pick(5, 8)), bottom = rows - 2;
    const float half = d.random.Range(2.2f, 3.3f), u = AnyColumn(d, 3.9f - half);
    d.Ceiling(2, std::max(2, bottom - height - 3), 2);
    // Centred so that the form ends in row `bottom`, with the last row free for bars. With 11 rows
    // the height is 5 and the centre is row 7: the form spans rows 5 to 9, and its bars reach rows
    // 4 and 10.
    const Spots inside = d.Form(d.Choose({Ball, Heart, Diamond, Boat, Cloud, Wedge}), u,
                                float(bottom) - float(height - 1) / 2, half, float(height) / 2);
    d.Fill(inside);
    BuildCage(d, inside, 0);
    d.Key(d.Tie(d.Highest(d.Hull(inside), u)), BubbleIds::IRON);
    Stripe(d, inside, d.Color(2), d.Color(3), d.Chance(0.5f));
    d.BirdsIn(inside, 5);
    return d.Finish();
}

/// Small cages on threads of different lengths.
Sketch Chimes(const Brief& brief) {
    constexpr int CAGES = 3;
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), step = d.Pick(1, 3), order = d.Pick(0, 2);
    d.Ceiling(2, std::max(2, rows - 10), 1);
    for (int cage = 0; cage < CAGES; ++cage) {
        // How many steps each cage is raised, from left to right: 0, 1, 2 for order 0, then 0, 1,
        // 0 for order 1, and 1, 0, 1 for order 2.
        const int up = order == 2 ? std::abs(cage - 1)
                       : order    ? 1 - std::abs(cage - 1)
                                  : cage; // an arrow or steps
        // Never above row 4, so that the upper bars, in row 3, stay below a ceiling in row 2. With
        // 12 rows and a step of 3, the rows are 8, 5 and 4 instead of 2.
        const Spot bird = Drawing::At(3.5f * float(cage - 1), std::max(4, rows - 4 - up * step));
        BuildCage(d, bird, cage);
        const float u = Canvas::U(bird); // a tassel
        d.Fill(d.Block(u - 1, u + 1, bird.y + 2, bird.y + 2), d.Color(cage + 1));
        d.Key(d.Tie(d.Highest(d.Hull({bird}), u)), BubbleIds::IRON);
    }
    d.BirdsIn(d.Block(-5, 5, 0, rows - 8), 2);
    return d.Finish();
}

/// A tower at the wall, with a cell on each floor.
Sketch Tower(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), floors = rows > 13 ? 3 : 2, height = d.Pick(2, 3) + (floors == 2);
    // Rooms of `height` rows with one row between them. With 12 rows, two floors and a height of
    // 3, `top` is 4: the rooms take rows 8 to 10 and 4 to 6, and row 7 borders on both, so it
    // becomes their common bars. Where row 4 cuts the tower short, the uppermost room is lower
    // than the others.
    const int bottom = rows - 2, top = std::max(4, bottom - floors * (height + 1) + 2);
    const float side = AnySide(d), width = d.random.Range(3.0f, 4.5f), wall = side * 5,
                inner = wall - side * width;
    d.Ceiling(2, 2, 1);
    const Spots inside = d.Block(std::min(inner, wall), std::max(inner, wall), top, bottom);
    d.Fill(inside);
    for (int floor = bottom, cell = 0; floor >= top; floor -= height + 1, ++cell) {
        Spots room;
        for (Spot s : inside)
            if (s.y <= floor && s.y > floor - height)
                room.push_back(s);
        BuildCage(d, room, cell);
    }
    d.Key(d.Tie(d.Highest(d.Hull(inside), side * 3)), BubbleIds::IRON);
    const float beside = -side * 2.8f; // who waits outside
    const Spots friends = d.Form(d.Choose(Baskets()), beside, float(rows) / 2 - 1, 1.8f, float(rows) / 5);
    d.Fill(friends);
    d.Rope(friends, beside, beside);
    Stripe(d, inside, d.Color(3), d.Color(4));
    d.BirdsIn(inside, 4);
    d.BirdIn(friends);
    return d.Finish();
}

/// A fence from wall to wall, below an enclosure. On high boards that is a hammock on two iron chains.
Sketch Fence(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    const int rows = d.Rows(), deep = d.Pick(2, 4), kind = d.Pick(0, 2);
    // Up to 12 rows the enclosure starts at the top of the board, so it needs neither a ceiling
    // nor chains.
    const int top = rows > 12 ? rows - d.Pick(7, 8) : 0;
    const float u = AnyColumn(d, 2), side = AnySide(d);
    // The row of the fence at a column: the last row where the share is 0, and up to `deep` rows
    // higher where it is 1. A gable can pass 1 far from `u`, hence the limit.
    const auto edge = [&](float at) {
        const float share = kind == 0   ? std::abs(at - u) / 5 // a gable
                            : kind == 1 ? (at * side + 5) / 10 // a slope
                                        : 0.5f + 0.5f * std::cos((at - u) * 1.3f);
        return float(rows - 1) - float(deep) * std::min(share, 1.0f);
    };
    Spots inside;
    d.sketch.canvas.ForEach([&](Spot s) {
        // Half a row less than the edge keeps a row for the bars: with 9 rows and a share of 0 the
        // edge is 8, so the filling stops at row 7.
        if (s.y >= top && float(s.y) < edge(Canvas::U(s)) - 0.5f)
            inside.push_back(s);
    });
    d.Fill(inside);
    BuildCage(d, inside, 0);
    // The hooks are in the row of the upper bars, just above the enclosure. `top` is at least 5
    // here, so the ceiling's lower limit doesn't fall below 2.
    if (top > 0) {
        d.Ceiling(2, top - 3, 2);
        for (float hook : {-3.0f, 3.0f})
            d.Key(d.Tie(Drawing::At(hook, top - 1)), BubbleIds::IRON);
    }
    Stripe(d, inside, d.Color(2), d.Color(3), d.Chance(0.5f));
    d.BirdsIn(d.Block(-5, 5, std::max(2, top), rows - 1), 5);
    return d.Finish();
}

Sketch Cage(const Brief& brief) {
    // Halving gives two neighbouring levels the same drawing, and a round takes 18 levels: 28 and
    // 29 get case 5, as do 46 and 47.
    switch (brief.level / 2 % 9) { // it returns after two levels
    case 0:
        return Birdcages(brief, false);
    case 1:
        return Lantern(brief);
    case 2:
        return Crates(brief, true);
    case 3:
        return Tower(brief);
    case 4:
        return Birdcages(brief, true);
    case 5:
        return Fence(brief);
    case 6:
        return WallCage(brief);
    case 7:
        return Chimes(brief);
    default:
        return Crates(brief, false);
    }
}

} // namespace

// Level 21 has the gate, any other up to 26 the aviary; from 27 on, Cage chooses by level.
Sketch DrawCage(const Brief& brief) {
    constexpr int FIRST = 21, LAST_LESSON = 26; // levels
    if (brief.level <= LAST_LESSON)
        return brief.level == FIRST ? DrawGate(brief) : DrawAviary(brief);
    return LargeOrTwo(brief, Cage);
}

} // namespace orbrush::levels
