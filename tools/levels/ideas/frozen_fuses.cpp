// Bombs under ice: what is beside the ice must go first.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/late.h"
#include "tools/levels/ideas/text_figures.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush::levels {
namespace {

// Puts ice of one colour in each cell, whether it was empty or filled, and spares only bombs. So
// bombs have to be charged before the ice is laid around them.
void Freeze(Drawing& d, const Spots& spots, int color) {
    for (Spot s : spots)
        if (d.Get(s) != BubbleIds::BOMB)
            d.Key({s}, ColoredId(d.Color(color), BubbleSpecialIds::FROSTY_BUBBLE));
}

/// A wreath of bombs and ice in turn. It hangs on iron, and something hangs on it.
Sketch Wreath(const Brief& brief) {
    constexpr int RADIUS = 3;
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), top = std::max(2, rows - 10), y = top + RADIUS;
    HangCrown(d, top);
    const Spot middle = Drawing::At(AnyColumn(d, 1.5f), y);
    Spots ring;
    for (Spot s : Near(d, middle, RADIUS))
        if (s.y >= top && d.sketch.canvas.Distance(s, middle) == RADIUS)
            ring.push_back(s);
    // Sorted by angle around the middle, neighbours in the list are neighbours on the ring. A full
    // ring of radius 3 has 18 cells, so the two loops below give nine bombs and nine pieces of ice
    // in strict turn.
    std::ranges::sort(ring, {},
                      [&](Spot s) { return std::atan2(float(s.y - y), Canvas::U(s) - Canvas::U(middle)); });
    d.Fill(ring);
    const float u = Canvas::U(middle);
    const Spots tail = d.Form(d.Choose(Baskets()), u, float(y + RADIUS + rows) / 2,
                              d.random.Range(2.2f, 3.2f), float(rows - y - RADIUS - 1) / 2 + 0.2f);
    // The basket may overlap the ring or the crown, so only its empty cells are filled.
    for (Spot s : tail)
        if (!d.Get(s))
            d.Fill({s});
    for (size_t i = 0; i < ring.size(); i += 2)
        Charge(d, ring[i], BubbleIds::BOMB);
    for (size_t i = 1; i < ring.size(); i += 2)
        Freeze(d, {ring[i]}, 0);
    d.BirdsIn(tail, 2);
    return Settle(d, BubbleIds::BOMB);
}

/// Icicles on a frozen edge, with the bombs above it.
Sketch Icicles(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    // The edge is at least three rows above the shortest tip, as that one ends at rows - 4. So the
    // division in the width below never meets zero.
    const int rows = d.Rows(), edge = std::max(2, rows - d.Pick(7, 8));
    HangCrown(d, edge + 1);
    Mix(d, d.Block(-5, 5, edge, edge));
    Freeze(d, d.Block(-5, 5, edge + 1, edge + 1), 0);
    const int longest = d.Pick(0, 2);
    const float shift = d.random.Range(-0.5f, 0.5f);
    for (int i = 0; i < 3; ++i) {
        const int bottom = rows - 1 - (i == longest ? 0 : d.Pick(1, 3));
        const float u = float(i - 1) * 3.5f + shift;
        Spots icicle;
        // The width to each side narrows towards 0.3 at the tip.
        for (Spot s : d.Block(-5, 5, edge + 2, bottom))
            if (std::abs(Canvas::U(s) - u) <= 0.3f + 1.2f * float(bottom - s.y) / float(bottom - edge))
                icicle.push_back(s);
        for (Spot s : icicle)
            if (s.y > bottom - 3)
                d.Fill({s}, d.Color(i + 1));
            else
                Freeze(d, {s}, 0);
        d.BirdIn(icicle);
    }
    // Five bombs, two columns apart, replace cells of the mixed row, so they come after Mix.
    for (float u = -4; u < 5; u += 2)
        Charge(d, Drawing::At(u, edge), BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

/// A snowflake: the bombs sit where its arms fork.
Sketch Snowflake(const Brief& brief) {
    constexpr int ARM = 4;
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), top = std::max(2, rows - 10), y = top + ARM;
    HangCrown(d, top);
    const Spot middle = Drawing::At(AnyColumn(d, 1), y);
    const float u = Canvas::U(middle);
    Charge(d, middle, BubbleIds::BOMB);
    for (const auto& [du, dy] :
         {std::pair{-1.0f, 0}, {1.0f, 0}, {-0.5f, -1}, {0.5f, -1}, {-0.5f, 1}, {0.5f, 1}}) {
        // Along each arm: ice, a bomb, ice, and then the end. The upper ends are stone, the others
        // take a colour that can be matched.
        for (int i = 1; i <= ARM; ++i) {
            const Spot s = Drawing::At(u + du * float(i), y + dy * i);
            if (i == 2)
                Charge(d, s, BubbleIds::BOMB);
            else if (i < ARM)
                Freeze(d, {s}, 0);
            else if (dy < 0)
                d.Key({s}, BubbleIds::STONE);
            else
                d.Fill({s}, d.Color(1));
        }
    }
    for (float side : {-1.0f, 1.0f}) {
        const Spots load = d.Form(d.Choose(Baskets()), u + side * 2.4f, float(rows - 2), 1.5f, 1.3f);
        // Arms that reach into the load keep their ice and bombs.
        for (Spot s : load)
            if (!d.Get(s))
                d.Fill({s}, d.Color(side > 0 ? 1 : 2));
        d.BirdIn(load);
    }
    return Settle(d, BubbleIds::BOMB);
}

/// A snowman with bombs for buttons.
Sketch Snowman(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), top = std::max(2, rows - 10);
    HangCrown(d, top);
    const float u = AnyColumn(d, 1.5f);
    const int neck = top + 4;
    const Spots head = d.Form(Ball, u, float(top + 2), 1.7f, 1.7f);
    const Spots belly = d.Form(Ball, u, float(neck + rows - 1) / 2, d.random.Range(2.7f, 3.7f),
                               float(rows - 1 - neck) / 2 + 0.2f);
    for (const Spots& ball : {head, belly}) {
        d.Fill(ball);
        Stripe(d, ball, d.Color(1), d.Color(2), true);
    }
    // Hat and scarf are laid over the stripes, so they must follow them.
    d.Fill(d.Block(u - 2.6f, u + 2.6f, top, top), d.Color(0));        // a hat
    d.Key(d.Block(u - 1.6f, u + 1.6f, neck, neck), BubbleIds::STONE); // and a scarf, which holds the belly
    // With 12 rows the buttons are in rows 4, 6, 8 and 10. The last row is left out for the ice.
    for (int y = top + 2; y < rows - 1; y += 2)
        Charge(d, Drawing::At(u, y), BubbleIds::BOMB);
    Freeze(d, d.Filled(d.Block(-5, 5, rows - 1, rows - 1)), 0);
    d.BirdsIn(belly, 3);
    return Settle(d, BubbleIds::BOMB);
}

/// 'B' is a bomb, '*' ice.
Sketch DrawnFuse(const Brief& brief, const TextFigure& figure) {
    Drawing d(brief, HungFigure::RowsFor(figure, brief));
    HungFigure fuse(d, figure);
    HangCrown(d, fuse.Top());
    // Colours and birds come first, then the bombs, and the ice last, as Freeze spares the bombs
    // it finds.
    fuse.ForEachColored([&](Spot s, int color) { d.Fill({s}, d.Color(color)); });
    fuse.PlaceBirds();
    for (Spot s : fuse.Of("B"))
        Charge(d, s, BubbleIds::BOMB);
    Freeze(d, fuse.Of("*"), 0);
    return Settle(d, BubbleIds::BOMB);
}

Sketch Frozen(const Brief& brief) {
    // The file is read once, at the first call, and the figures stay for the whole run. A change
    // to the file shows only after a restart.
    static const std::vector<TextFigure> figures = ReadFigures("frozen_fuses.txt", "B*");
    constexpr Sketch (*FORMS[])(const Brief&) = {Wreath, Icicles, Snowflake, Snowman};
    constexpr int LAYOUTS = int(std::size(FORMS));
    // Drawn figures are numbered after the four coded forms: with three figures, the choice is
    // among seven. FORMS has only four entries, so a number beyond them has to be caught here,
    // before the table is used. Both calls must count the same total.
    if (const auto figure = FigureAfter(LAYOUTS, figures, brief))
        return DrawnFuse(brief, *figure);
    return FORMS[LayoutOf(brief, LAYOUTS + int(figures.size()))](brief);
}

} // namespace

Sketch DrawFrozenFuse(const Brief& brief) {
    return UnderCrown(brief, Frozen);
}

} // namespace orbrush::levels
