// Leaning bumpers turn shots aside: to where no straight way leads.

#include "tools/levels/ideas/bumpers.h"
#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"
#include "tools/levels/ideas/one_figure.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Leaning bumpers beside the gap of a shelf send the shots to what lies above it.
Sketch BesideTheGap(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), shelf = rows - d.Pick(2, 3), mirrors = d.Pick(2, 4);
    const float gap = d.random.Range(3.0f, 4.0f);
    const int ceiling = HangFigure(d, d.Pick(9, 10));
    const float bottom = float(shelf - d.Pick(1, 3)), half = d.random.Range(2.2f, 3.0f);
    const Spots treasure = d.Form(d.Choose(WideForms()), half - 5, (bottom + float(ceiling)) / 2, half,
                                  (bottom - float(ceiling)) / 2);
    Layer(d, treasure);
    Bump(d, DrawShelf(d, Shelf::ONE_WALL, shelf, gap));
    Curtain(d, 1, d.random.Range(0.5f, 1.6f), rows - d.Pick(1, 3));
    for (int i = 0; i < mirrors && shelf - i > 3; ++i)
        Bump(d, {Drawing::At(4 - 0.5f * float(i), shelf - 1 - i)}, TO_THE_LEFT);
    for (float u : {-4.5f, -2.5f})
        d.Bird(Drawing::At(u, int(bottom) - 1));
    d.BirdIn(treasure);
    d.Bird(Drawing::At(4, ceiling - 1));
    return Settle(d);
}

/// A wedge of leaning bumpers above the gap between two shelves deals the shots out to both sides.
Sketch BumperWedge(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), shelf = rows - d.Pick(1, 3), wings = d.Pick(1, 3), tip = shelf - 2;
    const int ceiling = HangFigure(d, d.Pick(9, 10));
    const Outline form = d.Choose(Baskets());
    const float bottom = float(shelf - d.Pick(2, 3));
    for (float side : {-1.0f, 1.0f}) {
        const Spots treasure =
            d.Form(form, side * 4.4f, (bottom + float(ceiling)) / 2, 1.7f, (bottom - float(ceiling)) / 2);
        d.Fill(treasure);
        d.Bird(Drawing::At(side * 3.5f, int(bottom) - 1));
        d.BirdIn(treasure);
    }
    Bump(d, DrawShelf(d, Shelf::BOTH_WALLS, shelf, d.random.Range(3.0f, 4.0f)));
    for (int i = 0; i <= wings; ++i) {
        Bump(d, {Drawing::At(-0.5f * float(i), tip - i)}, TO_THE_LEFT);
        if (i > 0)
            Bump(d, {Drawing::At(0.5f * float(i), tip - i)}, TO_THE_RIGHT);
    }
    d.Fill(d.Block(-0.5f * float(wings), 0.5f * float(wings), tip - wings - 1, tip - wings - 1));
    d.Bird(Drawing::At(0, ceiling - 1));
    return Settle(d);
}

/// Two slopes lead all shots to the chimney between them, from which both sides can be opened.
Sketch Funnel(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(9, 10)), bottom = rows - 1;
    const int top = std::max(bottom - d.Pick(3, 5), ceiling + 2);
    const float gap = d.random.Range(1.1f, 1.5f), run = (5 - gap) / float(bottom - top + 1);
    for (float side : {-1.0f, 1.0f}) {
        const Spots slope = Slope(d, side * 5, bottom, top, -side * run);
        Bump(d, slope, side < 0 ? TO_THE_RIGHT : TO_THE_LEFT);
        Hoard(d, slope, ceiling, 1.2f);
        d.BirdsIn(d.Block(std::min(side * 4.4f, side * 5), std::max(side * 4.4f, side * 5), ceiling, bottom),
                  2);
    }
    d.Bird(Drawing::At(0, ceiling - 1));
    return Settle(d);
}

/// A ship that hangs by its mast. Its keel turns the shots aside.
void Ship(Drawing& d, float u, float half, int ceiling, int bottom, int birds) {
    const float run = d.random.Range(0.8f, 1.2f);
    const int top = bottom - int(half / run);
    Spots keel;
    for (float side : {-1.0f, 1.0f})
        for (Spot s : Slope(d, u, bottom, top, side * run))
            if (!d.Get(s)) {
                Bump(d, {s}, side < 0 ? TO_THE_LEFT : TO_THE_RIGHT);
                keel.push_back(s);
            }
    const int deck = std::max(ceiling + 1, top - d.Pick(3, 4));
    Spots hold = Hoard(d, keel, deck, 1.2f);
    std::erase_if(hold, [&](Spot s) { return std::abs(Canvas::U(s) - u) > 1.1f; });
    d.BirdsIn(hold, birds);
    for (int y = ceiling; y < deck; ++y)
        d.Key({Drawing::At(u, y)}, BubbleIds::IRON);
}

/// Along the walls the way leads up to its load.
Sketch OneShip(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int ceiling = HangFigure(d, d.Pick(9, 11));
    Ship(d, AnyColumn(d, 0.5f), 3.2f, ceiling, d.Rows() - 1, 4);
    d.Bird(Drawing::At(3, ceiling - 1));
    return Settle(d);
}

/// Two small ones that differ in height.
Sketch TwoShips(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int ceiling = HangFigure(d, d.Pick(10, 11)), low = d.Rows() - 1;
    Ship(d, -2.7f, 1.6f, ceiling, low, 2);
    Ship(d, 2.7f, 1.6f, ceiling, low - d.Pick(2, 3), 2);
    return Settle(d);
}

Sketch Mirror(const Brief& brief) {
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {BesideTheGap, Funnel, BumperWedge, OneShip, TwoShips};
    return DRAWINGS[LayoutOf(brief, 5)](brief);
}

} // namespace

Sketch DrawMirror(const Brief& brief) {
    return LargeOrTwo(brief, Mirror);
}

} // namespace orbrush::levels
