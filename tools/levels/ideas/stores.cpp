// Detours and short cuts: bubbles that give shots, and others that take them.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/hang_figure.h"
#include "tools/levels/ideas/late.h"
#include "tools/levels/ideas/one_figure.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int PLUS = BubbleSpecialIds::PLUS_ONE_BUBBLE, MINUS = BubbleSpecialIds::MINUS_ONE_BUBBLE;

/// One colour, so that a single group gives all of it.
void Stock(Drawing& d, const Spots& spots, int color) {
    d.Key(spots, ColoredId(color, PLUS));
    d.Counter(spots, color);
}

/// A store that hangs by itself, so that nobody overlooks it: bare, or in a jar that is open below.
void HangStore(Drawing& d, float u, int bottom, int color, bool isJar) {
    Spots store;
    if (isJar) {
        Spot middle = Drawing::At(u, bottom - 1);
        // The middle cell, one on each side and its neighbours in the row above make the store, so
        // it takes up rows bottom - 2 and bottom - 1.
        store = {middle, {middle.x - 1, middle.y}, {middle.x + 1, middle.y}};
        for (Spot s : d.sketch.canvas.Around(middle))
            if (s.y < middle.y)
                store.push_back(s);
        Spots glass = d.Hull(store);
        // Without the glass below the middle row the jar is open downwards, and shots can reach
        // the store.
        std::erase_if(glass, [&](Spot s) { return s.y > middle.y; });
        d.Key(glass, d.Color(color + 1));
        d.Tie(d.Highest(glass, u), d.Color(color + 1));
    } else {
        store = d.Form(d.Choose({Wedge, Diamond, Ball, Boat, Heart}), u, float(bottom) - 1, 1.6f, 1.3f);
        // The cut to six cells comes before the tie, as Highest has to choose among cells that the
        // store keeps.
        store.resize(std::min(store.size(), size_t(6)));
        d.Key(d.Tie(d.Highest(store, u)), d.Color(color + 1));
    }
    Stock(d, store, d.Color(color));
}

/// A heap of work on one side, a store on the other.
Sketch HeapAndStore(const Brief& brief, bool isJar) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(9, 11), 1);
    // The heap's outer edge meets the wall opposite the store: side 1 and half 3 give u = -2, so
    // columns -5 to 1.
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, half = isJar ? 2.6f : 3.0f, u = -side * (5 - half);
    float top = float(ceiling), bottom = float(rows - 1);
    // The extra 0.5 takes in the first and last rows: with ceiling 5 and 14 rows, the middle is 9
    // and the reach 4.5.
    Spots heap = d.Form(d.Choose(WideForms()), u, (top + bottom) / 2, half, (bottom - top) / 2 + 0.5f);
    d.Fill(heap);
    // A form may be narrow at its top, so these two rows join the heap to the ceiling over a fixed
    // width.
    d.Fill(d.Block(u - 1, u + 1, ceiling, ceiling + 1));
    // On 14 rows the low end is 11 to 13. On a short board ceiling + 4 takes over, which leaves
    // room for the store and its tie.
    HangStore(d, side * (isJar ? 3.0f : 3.9f), std::max(ceiling + 4, rows - d.Pick(1, 3)), 0, isJar);
    d.BirdsIn(heap, 4);
    for (float at : {u, side * 3})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d);
}

/// A hood on a neck, with the store under its roof.
Sketch Hood(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(9, 11), 1), top = rows - d.Pick(4, 5);
    const float u = AnyColumn(d, 1), half = d.random.Range(2.1f, 2.6f);
    const int roof = std::max(ceiling, top - d.Pick(2, 3));
    for (int y = roof; y < rows; ++y) {
        // The hood flares downwards, beyond the hollow on each side by 0.2, 1.0, 1.8 and then 2.4
        // in all lower rows.
        const float broad = half + std::min(0.2f + 0.8f * float(y - roof), 2.4f);
        d.Fill(d.Block(u - broad, u + broad, y, y));
    }
    d.Fill(d.Block(u - 1.1f, u + 1.1f, ceiling, roof));
    const Spots hood = d.Filled(d.Block(-5, 5, roof, rows - 1));
    const Spots hollow = d.Block(u - half, u + half, top, rows - 1);
    // Cutting comes before lining and stocking, since it would empty their cells again.
    d.Clear(hollow);
    Line(d, hollow, d.Color(0), d.Color(1));
    // The store takes the two rows under the roof; the hollow is four or five rows high, so at
    // least two remain below.
    Stock(d, d.Form(d.Choose({Wedge, Box, Ball, Heart}), u, float(top) + 0.5f, 2.1f, 0.7f), d.Color(2));
    // The hood was noted before the hollow was cut, so it is filtered again for cells that are
    // still filled.
    d.BirdsIn(d.Filled(hood), 4);
    return Settle(d);
}

/// A heap between two small stores at the walls.
Sketch HeapBetweenStores(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(9, 11), 1);
    float top = float(ceiling), bottom = float(rows - 1), u = AnyColumn(d, 0.5f);
    Spots heap = d.Form(d.Choose(Baskets()), u, (top + bottom) / 2, 2.6f, (bottom - top) / 2 + 0.5f);
    d.Fill(heap);
    d.Fill(d.Block(u - 1, u + 1, ceiling, ceiling + 1));
    for (float side : {-1.0f, 1.0f}) {
        // The store is three rows high, so ceiling + 3 keeps its top below the ceiling row, where
        // the tie needs a place.
        int low = std::max(ceiling + 3, rows - d.Pick(1, 4));
        Spots store = d.Block(std::min(side * 4, side * 5), std::max(side * 4, side * 5), low - 2, low);
        d.Key(d.Tie(d.Highest(store, side * 5)), d.Color(2));
        Stock(d, store, d.Color(side > 0));
    }
    d.BirdsIn(heap, 4);
    for (float at : {-2.5f, 2.5f})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d);
}

/// Boards on one wall, the lower the shorter, with a jar under the end of each, and the work at the other.
Sketch Rack(const Brief& brief) {
    constexpr int APART = 3; // rows
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(9, 11), 1), lowest = rows - 3;
    const int wood = d.Color(3);
    d.Key(d.Block(-5, -4.4f, ceiling, lowest), wood);
    float end = -3.4f;
    int n = 0;
    // From the lowest board upwards: with 14 rows and ceiling 4 they lie at 11, 8 and 5 and end at
    // -3.4, -2.2 and -1. Each jar takes the two rows under its board, so APART can't be less than
    // 3.
    for (int board = lowest; n < 3 && board > ceiling; board -= APART, ++n, end += 1.2f) {
        d.Key(d.Block(-4.1f, end, board, board), wood);
        Stock(d, d.Block(end - 1.3f, end + 0.6f, board + 1, board + 1), d.Color(n));
        Stock(d, d.Block(end - 0.6f, end + 0.3f, board + 2, board + 2), d.Color(n));
    }
    // Columns 0.8 to 5, clear of the highest jar, which reaches no further than -0.4.
    const Spots heap = d.Form(d.Choose(Baskets()), 2.9f, float(ceiling + rows - 1) / 2, 2.1f,
                              float(rows - 1 - ceiling) / 2 + 0.5f);
    d.Fill(heap);
    d.Fill(d.Block(1.9f, 3.9f, ceiling, ceiling + 1));
    d.BirdsIn(heap, 4);
    return Settle(d);
}

Sketch PantryStorey(const Brief& brief) {
    switch (LayoutOf(brief, 5)) {
    case 0:
        return HeapAndStore(brief, false);
    case 1:
        return Hood(brief);
    case 2:
        return HeapAndStore(brief, true);
    case 3:
        return Rack(brief);
    default:
        return HeapBetweenStores(brief);
    }
}

/// A body on a neck that takes shots. Beside it hangs a store.
Sketch NeckStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(9, 11), 1), top = ceiling + d.Pick(2, 3);
    bool isJar = d.Chance(0.5f);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, half = isJar ? 2.6f : 3.0f, u = -side * (5 - half);
    float bottom = float(rows - 1);
    Spots body = d.Form(d.Choose({Ball, Boat, Box, Wedge, Diamond, Cloud}), u, (float(top) + bottom) / 2,
                        half, (bottom - float(top)) / 2);
    d.Fill(body);
    Spots neck; // thin or thick
    float thick = LayoutOf(brief, 2) ? 0.6f : 1.1f;
    // The block overlaps the top of the body. Cells the body has filled stay as they are, and the
    // neck closes only what is open between them and the ceiling.
    for (Spot s : d.Block(u - thick, u + thick, ceiling, top))
        if (!d.Get(s))
            neck.push_back(s);
    d.Key(neck, ColoredId(d.Color(2), MINUS));
    HangStore(d, side * (isJar ? 3.0f : 3.9f), std::max(ceiling + 4, rows - d.Pick(1, 3)), 0, isJar);
    d.BirdsIn(body, 3);
    for (float at : {u, side * 3})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d);
}

/// A hammock. What ties it to the walls takes shots; the tassel below it gives some.
Sketch Hammock(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 11), 1), tassel = 3,
              low = rows - 1 - tassel;
    const float u = AnyColumn(d, 1), sag = d.random.Range(2.0f, 3.0f);
    constexpr int THICK = 3;
    Spots bed;
    d.sketch.canvas.ForEach([&](Spot s) {
        // A parabola, lowest at u: with low 10 and sag 2, a cell 2.5 columns away has x = 0.5 and
        // bottom 9.5, so rows 7 to 9 belong to the bed there. No part of it lies below low, which
        // leaves three rows for the tassel.
        const float x = (Canvas::U(s) - u) / 5, bottom = float(low) - sag * x * x;
        // The columns beyond 4.2 stay free for the cords at the walls.
        if (std::abs(Canvas::U(s)) < 4.2f && float(s.y) <= bottom && float(s.y) > bottom - float(THICK))
            bed.push_back(s);
    });
    d.Fill(bed);
    Stripe(d, bed, d.Color(0), d.Color(1));
    for (float side : {-1.0f, 1.0f}) {
        int top = rows;
        for (Spot s : bed)
            if (Canvas::U(s) * side > 3.4f)
                top = std::min(top, s.y);
        d.Fill(d.Block(std::min(side * 4.4f, side * 5), std::max(side * 4.4f, side * 5), ceiling, top + 1));
        // Only the three rows around the bed's highest cell on this side take shots; the cord
        // above them keeps its ordinary fill. This has to follow the fill, which covers the same
        // cells.
        d.Key(d.Filled(d.Block(std::min(side * 4.4f, side * 5), std::max(side * 4.4f, side * 5), top - 1,
                               top + 1)),
              ColoredId(d.Color(side > 0), MINUS));
    }
    d.BirdsIn(bed, 4);
    Spots store = d.Form(d.Choose({Wedge, Ball, Diamond}), u, float(rows - 2), 1.6f, 1.2f);
    store.resize(std::min(store.size(), size_t(8)));
    Stock(d, store, d.Color(2));
    return Settle(d);
}

/// An hourglass: its waist takes shots. Two stores hang beside it.
Sketch Hourglass(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 11), 1), waist = (ceiling + rows) / 2;
    const float u = AnyColumn(d, 0.5f), half = d.random.Range(2.9f, 3.4f);
    const float slope = half / float(rows - waist);
    Spots glass, belt;
    d.sketch.canvas.ForEach([&](Spot s) {
        const float away = std::abs(Canvas::U(s) - u), down = float(std::abs(s.y - waist));
        // The width grows with the distance from the waist: with half 3, ceiling 5 and 15 rows,
        // the waist is row 10 and the slope 0.6, so row 13 reaches 2.4 to each side. The belt is
        // the waist and one row on either side of it.
        if (s.y >= ceiling && away <= 0.6f + slope * down)
            (down < 1.5f ? belt : glass).push_back(s);
    });
    d.Fill(glass);
    d.Key(belt, ColoredId(d.Color(2), MINUS));
    // Birds go only into the lower bulb, which the belt alone joins to the upper one.
    for (Spot s : glass)
        if (s.y > waist)
            d.BirdIn({s});
    for (float side : {-1.0f, 1.0f}) {
        // The stores end at the waist or one row below it, beside the narrowest part of the glass.
        const int low = waist + d.Pick(0, 1);
        const Spots store = d.Block(std::min(side * 4, side * 5), std::max(side * 4, side * 5), low - 2, low);
        d.Key(d.Tie(d.Highest(store, side * 5)), d.Color(2));
        Stock(d, store, d.Color(side > 0));
    }
    return Settle(d);
}

Sketch ShortCut(const Brief& brief) {
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {NeckStorey, Hammock, Hourglass};
    return DRAWINGS[LayoutOf(brief, 3)](brief);
}

} // namespace

Sketch DrawPantry(const Brief& brief) {
    return LargeOrTwo(brief, PantryStorey);
}

Sketch DrawShortCut(const Brief& brief) {
    return LargeOrTwo(brief, ShortCut);
}

} // namespace orbrush::levels
