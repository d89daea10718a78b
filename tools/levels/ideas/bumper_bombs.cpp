// Bombs that no straight shot reaches: bumpers lie below, and a bounce leads around them.

#include "tools/levels/ideas/bumpers.h"
#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"
#include "tools/levels/ideas/one_figure.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// What holds a load until a bomb takes it: by hand the whole load must go.
void Hook(Drawing& d, const Spots& spots) {
    d.Key(spots, BubbleIds::STONE);
}

/// All sorts, in twos, so that every shot can take some and the whole takes long.
void Jumble(Drawing& d, const Spots& spots) {
    Spots firsts;
    for (Spot s : spots)
        if ((s.x + s.y) % 2)
            firsts.push_back(s);
    d.Fill(spots);
    Mix(d, firsts);
    for (Spot s : spots)
        if (d.Get(s) == ANY_COLOR)
            if (const int color = d.Get({s.x + 1, s.y}); color >= 1 && color <= 6)
                d.Fill({s}, color);
}

/// What hangs on a hook would hang without the bar above it, too: so that is named, or it may be trimmed.
void HoldBar(Drawing& d, float u, int ceiling) {
    const Spots bar = d.Filled(d.Block(std::min(u, 0.0f), std::max(u, 0.0f), ceiling - 1, ceiling - 1));
    for (Spot s : bar)
        d.Key({s}, d.Get(s));
}

/// Lamps above a shelf, each with a bomb at its top.
Sketch Lamps(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const Shelf kind = Shelf(d.Pick(0, 2));
    const int rows = d.Rows(), shelf = rows - d.Pick(1, 3), lamps = kind == Shelf::ONE_WALL ? 1 : 2;
    const float gap = d.random.Range(2.5f, 4.0f) - (kind == Shelf::FREE ? 0.5f : 0.0f);
    const int ceiling = HangFigure(d, rows - std::max(2, shelf - 7));
    const Outline form = d.Choose({Ball, Wedge, Diamond, Boat, Heart, Box});
    for (int i = 0; i < lamps; ++i) {
        const float half = lamps == 1 ? 3 : 2, low = float(shelf - 1),
                    middle = (float(ceiling + 3) + low) / 2;
        const float u = lamps == 1 ? AnyColumn(d, 1.5f) - 0.5f : i ? 2.8f : -2.8f;
        Spots lamp = d.Form(form, u, middle, half, low - middle + 0.5f);
        std::erase_if(lamp, [&](Spot s) { return s.y < ceiling + 3; });
        Jumble(d, lamp);
        HoldBar(d, u, ceiling);
        d.Key(d.Line(Drawing::At(u, ceiling), Drawing::At(u, ceiling + 3)));
        Hook(d, {Drawing::At(u, ceiling + 3)});
        Charge(d, Drawing::At(u, ceiling + 2), BubbleIds::BOMB);
        d.BirdsIn(lamp, 2);
        d.Bird(Drawing::At(u + 1, ceiling - 1));
    }
    d.Key(DrawShelf(d, kind, shelf, gap), FLAT);
    if (kind == Shelf::ONE_WALL && d.Chance(0.6f))
        Curtain(d, 1, d.random.Range(0.5f, 1.0f), rows - d.Pick(1, 3));
    d.Bird(Drawing::At(3.5f, 1));
    return Settle(d, BubbleIds::BOMB);
}

/// A cauldron full of all sorts on a hook, with a bomb on each shoulder.
Sketch Cauldron(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 11)), bottom = rows - 2;
    const int top = std::max(ceiling + 2, bottom - 6);
    const float u = AnyColumn(d, 0.5f), half = d.random.Range(2.4f, 2.9f);
    const Spots kettle = d.Form(d.Choose({Ball, Box, Boat, Heart}), u, float(top + bottom) / 2, half,
                                float(bottom - top) / 2 + 0.1f);
    Jumble(d, kettle);
    const Spot hook = Drawing::At(u, top);
    d.Key(d.Tie(hook));
    HoldBar(d, u, ceiling);
    for (Spot s : d.Filled(d.Block(-5, 5, top, top)))
        d.Clear({s});
    Hook(d, {hook});
    for (int side : {-1, 1})
        Charge(d, {hook.x + side, hook.y}, BubbleIds::BOMB);
    d.Key(d.Block(u - half, u + half, bottom + 1, bottom + 1), FLAT);
    d.BirdsIn(kettle, 4);
    return Settle(d, BubbleIds::BOMB);
}

/// A chandelier: the bombs are at the ends of its arms, along the walls.
Sketch Chandelier(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 11)), arm = ceiling + d.Pick(1, 2);
    const float reach = 3.6f - 0.5f * float(d.Pick(0, 2)), half = std::min(1.7f, reach - 1.6f);
    const Spots arms = d.Block(-reach, reach, arm, arm);
    d.Key(arms, BubbleIds::IRON);
    for (Spot s : d.Tie(Drawing::At(0, arm)))
        d.Key({s}, BubbleIds::IRON);
    const int longer = d.Pick(0, 2);
    for (int i = 0; i < 2; ++i) {
        const float side = i ? 1.0f : -1.0f, u = side * (reach - 1.2f), hook = side * (reach - 0.6f);
        const int top = arm + 2, bottom = rows - 2 - (i == longer ? d.Pick(1, 2) : 0);
        const Spots candle =
            d.Form(d.Choose(Baskets()), u, float(top + bottom) / 2, half, float(bottom - top) / 2 + 0.1f);
        d.Fill(candle);
        Stripe(d, candle, d.Color(i), d.Color(i + 1));
        d.Fill(d.Line(Drawing::At(hook, arm + 1), d.Highest(candle, hook)));
        Hook(d, {Drawing::At(hook, arm + 1)});
        d.Key(d.Block(u - half, u + half, bottom + 1, bottom + 1), FLAT);
        d.BirdsIn(candle, 2);
    }
    Charge(d, {arms.front().x - 1, arm}, BubbleIds::BOMB);
    Charge(d, {arms.back().x + 1, arm}, BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

/// A crag over a ledge. It hangs on a neck at the wall, and there sit the bombs.
Sketch Crag(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 11)), ledge = rows - d.Pick(1, 2);
    const int neck = std::max(ceiling + 1, ledge - 8);
    const float right = d.random.Range(0.0f, 1.2f);
    d.Key(d.Block(-5, -3.9f, ceiling, neck - 1), d.Color(2));
    HoldBar(d, -5, ceiling);
    Spots crag;
    for (int y = neck + 2; y < ledge; ++y)
        for (Spot s : d.Block(-5, right - 0.5f * float(std::abs(y - (neck + ledge) / 2)), y, y))
            crag.push_back(s);
    Jumble(d, crag);
    Hook(d, d.Block(-5, -3.9f, neck, neck + 1));
    for (float u : {-2.5f, -1.5f})
        Charge(d, Drawing::At(u, neck + 1), BubbleIds::BOMB);
    d.Key(d.Block(-5, right + 0.5f, ledge, ledge), FLAT);
    d.BirdsIn(crag, 4);
    return Settle(d, BubbleIds::BOMB);
}

Sketch Bombs(const Brief& brief) {
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {Lamps, Crag, Cauldron, Chandelier};
    return DRAWINGS[LayoutOf(brief, 4)](brief);
}

} // namespace

Sketch DrawBombBehindBumpers(const Brief& brief) {
    return LargeOrTwo(brief, Bombs);
}

} // namespace orbrush::levels
