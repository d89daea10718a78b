// Bodies that hang, and what keeps them there or guards them.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Holes below what hangs there swallow whatever comes straight at the birds. One body is free, and further
/// up.
Sketch GuardStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), bodies = d.Pick(2, 3), free = d.Pick(0, bodies - 1), ceiling = std::max(2, rows - 8);
    d.Ceiling(ceiling, ceiling + 1);
    float pitch = 11.0f / float(bodies), half = pitch / 2 - 0.8f;
    Outline form = d.Choose({Box, Ball, Heart, Boat, Diamond});
    for (int i = 0; i < bodies; ++i) {
        float u = -5.5f + pitch * (float(i) + 0.5f);
        int bottom = rows - 2 - (i == free ? d.Pick(2, 3) : d.Pick(0, 1));
        Spots body = d.Form(form, u, float(ceiling + bottom) / 2, half, float(bottom - ceiling) / 2 + 0.5f);
        d.Fill(body);
        d.Fill(d.Block(u - 0.6f, u + 0.6f, ceiling, ceiling + 1));
        d.BirdIn(body);
        if (i == free)
            continue;
        for (Spot s : d.Hull(body))
            if (!d.Get(s) && s.y > (ceiling + bottom) / 2 + 1 && std::abs(Canvas::U(s) - u) < half + 0.2f)
                Obstruct(d, {s}, BubbleIds::BLACKHOLE);
        d.Bird(Drawing::At(u, bottom - 1));
    }
    d.Bird(Drawing::At(-1, 1));
    return Settle(d);
}

/// Bodies alike, each on its strand: from the ceiling, or from the beam of a pair of scales. One of them is
/// nailed and stays when the strand is cut.
Sketch TwinsStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d), beam = ceiling;
    const int nailed = d.Pick(0, 1);
    const float half = d.random.Range(2.1f, 2.5f), distance = 5.8f;
    if (LayoutOf(brief, 2)) {
        beam = ceiling + d.Pick(2, 3);
        Spots wood = d.Block(-4, 4, beam - 1, beam - 1);
        d.Fill(wood);
        d.Tie(d.Highest(wood, AnyColumn(d, 1)));
    }
    Outline form = d.Choose(Baskets());
    float top = float(std::min(beam + d.Pick(1, 3), rows - 5)), bottom = float(rows - 1);
    for (int i = 0; i < 2; ++i) {
        float u = (float(i) - 0.5f) * distance;
        Spots body = d.Form(form, u, (top + bottom) / 2, half, (bottom - top) / 2);
        d.Fill(body);
        Spot knot = d.Highest(body, u);
        Stripe(d, body, d.Color(2), d.Color(3));
        d.Key(d.Tie(knot), d.Color(i));
        if (i == nailed) {
            Spot nail = brief.stage >= Stage::TURNED ? Drawing::At(Canvas::U(knot) + 0.5f, knot.y + 1) : knot;
            Obstruct(d, {nail}, BubbleIds::STONE);
            d.Bird(Drawing::At(u, rows - 2));
        }
        d.BirdIn(body);
    }
    for (float u : {-2.0f, 2.5f})
        d.Bird(Drawing::At(u, ceiling - 1));
    return Settle(d);
}

} // namespace

Sketch DrawGuard(const Brief& brief) {
    return OneOrTwo(brief, GuardStorey);
}

Sketch DrawTwins(const Brief& brief) {
    return OneOrTwo(brief, TwinsStorey);
}

namespace {

// Islands: each has its land at the bottom, and something that stands on it.
bool Hill(float x, float y) {
    return std::abs(x) < 0.3f + 0.4f * (y + 1);
}
bool Ship(float x, float y) {
    return std::abs(x) < (y > 0.2f ? 1.15f - 0.5f * y : 0.15f + 0.3f * (y + 1));
}
bool Palm(float x, float y) {
    return y < -0.3f ? std::abs(x) < 0.8f : y < 0.4f ? std::abs(x) < 0.25f : true;
}
bool Castle(float x, float y) {
    return y > -0.3f || std::abs(std::abs(x) - 0.7f) < 0.32f;
}

} // namespace

/// Islands that float on a shell each, one behind the other.
Sketch DrawIslands(const Brief& brief) {
    constexpr int PITCH = 6; // rows from one island to the next
    Drawing d(brief, std::max(brief.rows, 13));
    const int rows = d.Rows(), islands = std::max(2, (rows - 2) / PITCH);
    d.Ceiling(2, 2);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    const float pitch = float(rows - 2) / float(islands);
    constexpr Outline FORMS[] = {Hill, Palm, Castle, Ship, Ball};
    const int first = d.Pick(0, 4);
    for (int i = 0; i < islands; ++i, side = -side) {
        const int bottom = int(float(rows) - pitch * float(i)) - 1, top = int(float(bottom) - pitch) + 2;
        const float half = d.random.Range(3.4f, 4.6f), u = side * (5.2f - half) * d.random.Range(0.5f, 1.0f);
        const Spots island =
            d.Form(FORMS[(first + i) % 5], u, float(top + bottom) / 2, half, float(bottom - top) / 2 + 0.1f);
        d.Fill(island);
        // What hangs at the shell falls with one group, which has a colour of its own.
        const Spot shell = d.Highest(island, u);
        for (Spot n : d.sketch.canvas.Around(shell))
            if (d.Get(n) && n.y >= shell.y) {
                d.Key({n}, d.Color(i));
            }
        for (Spot n : d.Filled(Near(d, shell, 2))) // there the whole top is nailed
            d.Counter({n}, BubbleIds::STONE);
        d.Key({shell}, BubbleIds::STONE);
        Stripe(d, island, d.Color(i + 1), d.Color(i + 2));
        d.BirdsIn(island, 2);
    }
    d.Bird(Drawing::At(side * 3, 1));
    return Settle(d);
}

} // namespace orbrush::levels
