// Holes that swallow whatever lands beside them. What they hang on can be cut, and there is always a place
// that they don't reach. Poles share their colours with the body behind them, so that every shot is of use.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush::levels {
namespace {

constexpr int ROWS_ABOVE = 2; // rows above all that is guarded

void Guard(Drawing& d, const Spots& spots) {
    Obstruct(d, spots, BubbleIds::BLACKHOLE, 0);
}

/// A broad body on a neck in two colours.
Spots Treasure(Drawing& d, Outline form, float u, float half, int top, int bottom, int n) {
    const Spots body = d.Form(form, u, float(top + bottom) / 2, half, float(bottom - top) / 2 + 0.1f);
    d.Fill(body);
    d.Fill(d.Block(u - 0.6f, u + 0.6f, ROWS_ABOVE, top));
    Stripe(d, d.Block(u - 0.6f, u + 0.6f, ROWS_ABOVE, top), d.Color(n), d.Color(n + 1));
    Stripe(d, body, d.Color(n), d.Color(n + 1), half > 3);
    return body;
}

/// Two bodies: a long one with holes all around its lower half, and a short one that is free.
void Bodyguard(Drawing& d) {
    const int rows = d.Rows(), middle = (ROWS_ABOVE + rows) / 2;
    const float side = AnySide(d), half = d.random.Range(1.5f, 2.2f);
    const Outline form = d.Choose({Box, Ball, Heart, Boat, Diamond});
    const Spots free = Treasure(d, form, -2.75f * side, half, ROWS_ABOVE + 1, middle + d.Pick(-1, 2), 1);
    const Spots body = Treasure(d, form, 2.75f * side, half, ROWS_ABOVE + d.Pick(1, 4), rows - 2, 0);
    Spots guards;
    for (Spot s : d.Hull(body))
        if (!d.Get(s) && s.y >= middle)
            guards.push_back(s);
    Guard(d, guards);
    d.Bird(Drawing::At(2.75f * side, rows - 2));
    d.BirdsIn(body, 3);
    d.BirdIn(free);
}

/// Barriers of holes, each on a pole at the wall: cut the pole, and it falls.
void Barriers(Drawing& d, int count) {
    constexpr int APART = 4; // rows
    const int low = d.Rows() - d.Pick(2, 4), high = low - APART * (count - 1);
    float side = AnySide(d);
    const float half = d.random.Range(2.3f, 3.3f), u = AnyColumn(d, 3.3f - half);
    const Spots body =
        Treasure(d, d.Choose({Heart, Ball, Diamond, Wedge}), u, half, ROWS_ABOVE + d.Pick(1, 2), high - 2, 0);
    for (int arm = low; arm >= high; arm -= APART, side = -side) {
        const float pole = 4.5f * side, end = -d.random.Range(2.5f, 3.2f) * side;
        for (Spot s : d.Block(pole - 0.6f, pole + 0.6f, ROWS_ABOVE, arm + 1))
            d.Key({s}, d.Color((s.y - ROWS_ABOVE) / 3 % 2));
        Spots guards;
        for (Spot s : d.Block(std::min(pole, end), std::max(pole, end), arm, arm))
            if (!d.Get(s))
                guards.push_back(s);
        Guard(d, guards);
    }
    for (float aside : {0.0f, -1.5f, 1.5f})
        d.Bird(Drawing::At(u + aside, high - 2));
    d.BirdsIn(body, 2);
}
void OneBarrier(Drawing& d) {
    Barriers(d, 1);
}
void OneAtEachWall(Drawing& d) {
    constexpr int FOR_TWO = 13; // rows
    Barriers(d, d.Rows() < FOR_TWO ? 1 : 2);
}

/// A spider on a thread, before its web.
void Spider(Drawing& d) {
    const int rows = d.Rows(), middle = rows - 4;
    const float u = AnyColumn(d, 1);
    const Spot heart = Drawing::At(u, middle);
    for (float side : {-1.0f, 1.0f}) {
        const Spot knot = Drawing::At(side * 3.9f, (ROWS_ABOVE + middle) / 2 + (side > 0));
        for (Spot s : d.Line(knot, heart))
            d.Fill({s}, d.Color(1));
        for (Spot s : Near(d, knot, 1))
            d.Fill({s}, d.Color(2 + (s.y > knot.y)));
        d.Tie(d.Highest(Near(d, knot, 1), side * 4), d.Color(0));
        d.Bird(knot);
    }
    d.Tie(heart, d.Color(0));
    Guard(d, Near(d, heart, 1));
    for (float side : {-1.0f, 1.0f})
        Guard(d, {Drawing::At(u + side * 2, middle + 1), Drawing::At(u + side * 2.5f, middle + 2)});
}

/// Holes that dangle on threads before a shelf.
void Pendulums(Drawing& d) {
    const int rows = d.Rows(), shelf = ROWS_ABOVE + (rows - ROWS_ABOVE) / 6, count = d.Pick(2, 3);
    const Spots wood = d.Block(-5, 5, ROWS_ABOVE, shelf);
    d.Fill(wood);
    Stripe(d, wood, d.Color(2), d.Color(3), true);
    const int longest = d.Pick(0, count - 1);
    for (int i = 0; i < count; ++i) {
        const float u = (count == 3 ? 3.6f : 4.8f) * (float(i) - float(count - 1) / 2);
        const Spot weight = Drawing::At(u, rows - 2 - (i == longest ? 0 : d.Pick(1, 2)));
        d.Key(d.Tie(weight), d.Color(2 + i % 2));
        Guard(d, Near(d, weight, 1));
    }
    for (float u : {-2.0f, 2.0f, -5.0f, 5.0f, 0.0f})
        d.Bird(Drawing::At(u, shelf));
}

/// A chain of holes from wall to wall, before the treasure. It hangs on a strand at each.
void Chain(Drawing& d) {
    const int rows = d.Rows(), end = rows - 2 - std::min(rows / 4, 3), lowest = end - 2;
    const float tip = AnyColumn(d, 2);
    const Spots body = Treasure(d, d.Choose({Heart, Wedge, Diamond, Ball}), 0, d.random.Range(2.0f, 2.8f),
                                ROWS_ABOVE + d.Pick(1, 2), lowest, 0);
    for (float side : {-1.0f, 1.0f}) {
        const float pole = side * 4.5f;
        d.Key(d.Block(pole - 0.6f, pole + 0.6f, ROWS_ABOVE, end + 1), d.Color(side > 0));
        for (Spot s : d.Line(Drawing::At(side * 3, end), Drawing::At(tip, rows - 2)))
            if (!d.Get(s))
                Guard(d, {s});
    }
    for (float u : {0.0f, -1.0f, 1.0f})
        d.Bird(Drawing::At(u, lowest));
    d.BirdsIn(body, 2);
}

/// An umbrella of holes on a long stick, between two treasures.
void Umbrella(Drawing& d) {
    const int rows = d.Rows(), top = rows - d.Pick(4, 5);
    const float u = AnyColumn(d, 0.5f), reach = d.random.Range(2.4f, 3.1f);
    d.Key(d.Block(u - 0.6f, u + 0.6f, ROWS_ABOVE, top), d.Color(1));
    Spots roof;
    for (float side : {-1.0f, 1.0f})
        for (Spot s : d.Line(Drawing::At(u + side * 0.5f, top + 1), Drawing::At(u + side * reach, top + 3)))
            if (!d.Get(s) && std::ranges::find(roof, s) == roof.end())
                roof.push_back(s);
    Guard(d, roof);
    const Outline form = d.Choose({Ball, Heart, Box, Boat, Wedge, Diamond});
    int n = 0;
    for (float side : {-1.0f, 1.0f}) {
        const Spots body =
            Treasure(d, form, u + side * 3, 1.5f, ROWS_ABOVE + d.Pick(1, 2), top + d.Pick(0, 1), n++);
        d.Bird(d.Lowest(u + side * 3));
        d.BirdIn(body);
    }
}

/// Holes at both walls in turn: whoever aims well passes between them.
void Gorge(Drawing& d) {
    const int rows = d.Rows(), apart = d.Pick(2, 3);
    const float width = d.random.Range(1.2f, 2.0f);
    const int left = d.Pick(0, 2), right = 2 - left;
    for (float side : {-1.0f, 1.0f}) {
        const float wall = side * 5, inner = wall - side * width;
        const Spots rock = d.Block(std::min(wall, inner), std::max(wall, inner), ROWS_ABOVE,
                                   rows - 1 - (side < 0 ? left : right));
        d.Fill(rock);
        Stripe(d, rock, d.Color(side < 0 ? 0 : 1), d.Color(2));
        for (int y = rows - 3 - (side > 0 ? apart : 0); y >= rows / 2; y -= 2 * apart)
            Guard(d, {Drawing::At(inner - side * 0.6f, y), Drawing::At(inner - side * 1.6f, y)});
        d.Bird(Drawing::At(wall - side, rows / 2));
    }
    const float half = d.random.Range(1.2f, 1.8f);
    const Spots body =
        Treasure(d, d.Choose({Heart, Ball, Diamond, Wedge}), 0, half, ROWS_ABOVE + 1, rows / 2, 3);
    d.Bird(Drawing::At(0, rows / 2));
    d.BirdsIn(body, 2);
}

/// A treasure at one wall behind a curtain of holes, which hangs on a thread.
void Screen(Drawing& d) {
    const int rows = d.Rows(), end = rows - 2;
    const float side = AnySide(d), half = d.random.Range(1.7f, 2.4f), u = side * (5 - half);
    const Spots body =
        Treasure(d, d.Choose({Box, Ball, Heart, Boat, Diamond, Wedge}), u, half, ROWS_ABOVE + 1, end - 2, 0);
    const float edge = u - side * (half + 1.2f);
    const int top = std::max(ROWS_ABOVE + 3, rows / 2 - 1);
    Spots screen;
    for (Spot s : d.Line(Drawing::At(edge, top), Drawing::At(edge, end)))
        if (!d.Get(s))
            screen.push_back(s);
    for (Spot s : d.Line(Drawing::At(edge, end), Drawing::At(u - side * half / 2, end)))
        if (!d.Get(s))
            screen.push_back(s);
    d.Key(d.Tie(screen.front()), d.Color(1));
    Guard(d, screen);
    const float beside = edge - side * 2.6f;
    const Spots free = Treasure(d, d.Choose({Ball, Heart, Wedge}), beside, 1.4f, ROWS_ABOVE + 1, rows / 2, 2);
    d.Bird(d.Lowest(u));
    d.BirdsIn(body, 3);
    d.BirdIn(free);
}

Sketch GuardStorey(const Brief& brief) {
    constexpr void (*GUARDS[])(Drawing&) = {Bodyguard, Umbrella,  OneBarrier, Gorge,        Spider,
                                            Screen,    Pendulums, Chain,      OneAtEachWall};
    Drawing d(brief, std::max(brief.rows, 11));
    d.Ceiling(ROWS_ABOVE, ROWS_ABOVE, 0);
    d.Key(d.Block(-5, 5, 0, 0)); // else a pole might hang on its holes
    GUARDS[LayoutOf(brief, int(std::size(GUARDS)))](d);
    return Settle(d);
}

} // namespace

Sketch DrawGuard(const Brief& brief) {
    return Storeys(brief, 17, GuardStorey);
}

} // namespace orbrush::levels
