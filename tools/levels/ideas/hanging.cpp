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
    Outline form = d.Choose({Box, Ball, Heart, Boat, Cloud, Diamond});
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
    int bodies = brief.stage >= Stage::KEY && d.Chance(0.4f) ? 3 : 2, nailed = d.Pick(0, bodies - 1);
    float half = bodies == 2 ? d.random.Range(1.7f, 2.2f) : 1.3f, distance = bodies == 2 ? 5.8f : 3.8f;
    if (LayoutOf(brief, 2)) {
        beam = ceiling + d.Pick(2, 3);
        Spots wood = d.Block(-4, 4, beam - 1, beam - 1);
        d.Fill(wood);
        d.Tie(d.Highest(wood, AnyColumn(d, 1)));
    }
    Outline form = d.Choose(Baskets());
    bool isMixed = d.Chance(0.5f);
    float top = float(std::min(beam + d.Pick(1, 3), rows - 5)), bottom = float(rows - 1);
    for (int i = 0; i < bodies; ++i) {
        float u = (float(i) - float(bodies - 1) / 2) * distance;
        Spots body = d.Form(form, u, (top + bottom) / 2, half, (bottom - top) / 2);
        d.Fill(body);
        Spot knot = d.Highest(body, u);
        if (isMixed)
            Mix(d, d.Filled(Near(d, knot, 1)));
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

/// Islands that float on a shell each, one behind the other.
Sketch DrawIslands(const Brief& brief) {
    constexpr int PITCH = 4; // rows from one island to the next
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = d.Pick(1, 3), islands = std::max(2, (rows - ceiling) / PITCH);
    d.Ceiling(ceiling, ceiling + 1);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, pitch = float(rows - ceiling) / float(islands);
    for (int i = 0; i < islands; ++i, side = -side) {
        float bottom = float(rows) - pitch * float(i), half = d.random.Range(2.8f, 4.2f);
        float u = side * std::max(0.0f, 4.9f - half - d.random.Range(0.0f, 1.0f));
        Spots island = d.Form(AnyOf(d.random, WideForms()), u, bottom - pitch / 2, half, pitch / 2 - 0.6f);
        d.Fill(island);
        Spot top = d.Highest(island, u);
        // The weak place in the mixed rest: what hangs here falls with one group.
        for (Spot n : d.sketch.canvas.Around(top))
            if (d.Get(n) && n.y >= top.y) {
                d.Key({n}, d.Color(i));
                d.Counter({n}, BubbleIds::STONE);
            }
        d.Key({top}, BubbleIds::STONE);
        d.BirdIn(island);
        if (i < 2 && d.Chance(0.3f)) // and a small one beside it
            if (Spot isle = Drawing::At(-side * 4, int(bottom - pitch / 2));
                d.Filled(Near(d, isle, 1)).empty()) {
                d.Fill(Near(d, isle, 1));
                d.Key({isle}, BubbleIds::STONE);
            }
        d.BirdIn(island);
    }
    d.Bird(Drawing::At(side * 3, ceiling - 1));
    return Settle(d);
}

} // namespace orbrush::levels
