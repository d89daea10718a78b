// Holes that swallow whatever lands beside them. What they hang on can be cut, and there is always a place
// that they don't reach.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int SKY = 2; // rows above all that is guarded

void Guard(Drawing& d, const Spots& spots) {
    Obstruct(d, spots, BubbleIds::BLACKHOLE, 0);
}

/// A broad body on a neck in two colours.
Spots Treasure(Drawing& d, Outline form, float u, float half, int top, int bottom, int n) {
    const Spots body = d.Form(form, u, float(top + bottom) / 2, half, float(bottom - top) / 2 + 0.1f);
    d.Fill(body);
    d.Fill(d.Block(u - 0.6f, u + 0.6f, SKY, top));
    Stripe(d, d.Block(u - 0.6f, u + 0.6f, SKY, top), d.Color(n), d.Color(n + 1));
    Stripe(d, body, d.Color(n), d.Color(n + 1), half > 3);
    return body;
}

/// Two bodies: a long one with holes all around its lower half, and a short one that is free.
void Bodyguard(Drawing& d) {
    const int rows = d.Rows(), middle = (SKY + rows) / 2;
    const float side = AnySide(d), half = 1.9f;
    const Outline form = d.Choose({Box, Ball, Heart, Boat, Diamond});
    const Spots free = Treasure(d, form, -2.75f * side, half, SKY + 1, middle + 1, 1);
    const Spots body = Treasure(d, form, 2.75f * side, half, SKY + 2, rows - 2, 0);
    Spots guards;
    for (Spot s : d.Hull(body))
        if (!d.Get(s) && s.y > middle)
            guards.push_back(s);
    Guard(d, guards);
    d.Bird(Drawing::At(2.75f * side, rows - 2));
    d.BirdsIn(body, 3);
    d.BirdIn(free);
}

/// Barriers of holes, each on a pole at the wall: cut the pole, and it falls.
void Barriers(Drawing& d, int count) {
    constexpr int APART = 4; // rows
    const int low = d.Rows() - 3, high = low - APART * (count - 1);
    float side = AnySide(d);
    const Spots body = Treasure(d, d.Choose({Heart, Ball, Diamond, Wedge}), 0, 3.2f, SKY + 1, high - 2, 0);
    for (int arm = low; arm >= high; arm -= APART, side = -side) {
        const float pole = 4.5f * side, end = -d.random.Range(2.5f, 3.2f) * side;
        for (Spot s : d.Block(pole - 0.6f, pole + 0.6f, SKY, arm + 1))
            d.Key({s}, d.Color(2 + (s.y - SKY) / 3 % 2));
        Spots guards;
        for (Spot s : d.Block(std::min(pole, end), std::max(pole, end), arm, arm))
            if (!d.Get(s))
                guards.push_back(s);
        Guard(d, guards);
    }
    for (float u : {0.0f, -1.5f, 1.5f})
        d.Bird(Drawing::At(u, high - 2));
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
        const Spot knot = Drawing::At(side * 3.9f, (SKY + middle) / 2 + (side > 0));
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
    const int rows = d.Rows(), shelf = SKY + (rows - SKY) / 6, count = 3;
    const Spots wood = d.Block(-5, 5, SKY, shelf);
    d.Fill(wood);
    Stripe(d, wood, d.Color(2), d.Color(3), true);
    const int longest = d.Pick(0, count - 1);
    for (int i = 0; i < count; ++i) {
        const float u = 3.6f * float(i - 1);
        const Spot weight = Drawing::At(u, rows - 2 - (i == longest ? 0 : d.Pick(1, 2)));
        d.Key(d.Tie(weight), d.Color(i % 2));
        Guard(d, Near(d, weight, 1));
    }
    for (float u : {-2.0f, 2.0f, -5.0f, 5.0f, 0.0f})
        d.Bird(Drawing::At(u, shelf));
}

/// A chain of holes from wall to wall, before the treasure. It hangs on a strand at each.
void Chain(Drawing& d) {
    const int rows = d.Rows(), end = rows - 2 - std::min(rows / 4, 3), lowest = end - 2;
    const Spots body = Treasure(d, d.Choose({Heart, Wedge, Diamond, Ball}), 0, 2.6f, SKY + 1, lowest, 0);
    for (float side : {-1.0f, 1.0f}) {
        const float pole = side * 4.5f;
        d.Key(d.Block(pole - 0.6f, pole + 0.6f, SKY, end + 1), d.Color(2 + (side > 0)));
        for (Spot s : d.Line(Drawing::At(side * 3, end), Drawing::At(0, rows - 2)))
            if (!d.Get(s))
                Guard(d, {s});
    }
    for (float u : {0.0f, -1.0f, 1.0f})
        d.Bird(Drawing::At(u, lowest));
    d.BirdsIn(body, 2);
}

Sketch GuardStorey(const Brief& brief) {
    constexpr void (*GUARDS[])(Drawing&) = {Bodyguard, OneBarrier, Spider, Pendulums, Chain, OneAtEachWall};
    Drawing d(brief, std::max(brief.rows, 11));
    d.Ceiling(SKY, SKY, 0);
    d.Key(d.Block(-5, 5, 0, 0)); // else a pole might hang on its holes
    GUARDS[LayoutOf(brief, 6)](d);
    return Settle(d);
}

} // namespace

Sketch DrawGuard(const Brief& brief) {
    return Storeys(brief, 17, GuardStorey);
}

} // namespace orbrush::levels
