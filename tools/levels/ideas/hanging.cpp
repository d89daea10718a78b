// Bodies that hang, and what keeps them there or guards them.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Holes along the lower edge swallow what comes straight at the birds above them. One stretch stays free.
Sketch GuardStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows();
    Mass(d, rows - d.Pick(3, 5), rows - 2);
    Windows(d);
    float free = AnyColumn(d, 4), pitch = d.Chance(0.5f) ? 2 : 2.5f;
    for (float u = -4.5f + d.random.Unit(); u < 5; u += pitch) {
        Spot low = d.Lowest(u);
        if (std::abs(u - free) < 2 || low.y < 2)
            continue;
        Obstruct(d, {Drawing::At(Canvas::U(low) + (u > 0 ? -0.5f : 0.5f), low.y + 1)}, BubbleIds::BLACKHOLE);
        d.Bird({low.x, low.y - 1});
    }
    return d.Finish();
}

/// Two bodies alike, each on its strand. One of them is nailed and stays when the strand is cut.
Sketch TwinsStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows, ceiling = d.Pick(2, 3), rope = d.Pick(2, 3);
    d.Ceiling(ceiling, ceiling);
    Outline form = AnyOf(d.random, Baskets());
    float top = float(ceiling + rope), middle = (top + float(rows - 1)) / 2, half = (float(rows - 1) - top) / 2;
    float width = d.random.Range(1.6f, 2.1f);
    float nailed = d.Chance(0.5f) ? 1.0f : -1.0f;
    for (float side : {-1.0f, 1.0f}) {
        Spots body = d.Form(form, side * 2.6f, middle, width, half);
        d.Fill(body);
        Spot knot = d.Highest(body, side * 2.6f);
        d.Key(d.Tie(knot), d.Color(side > 0 ? 0 : 1));
        if (side == nailed) {
            Spot nail = brief.stage >= Stage::TURNED ? Drawing::At(Canvas::U(knot) + 0.5f, knot.y + 1) : knot;
            Obstruct(d, {nail}, BubbleIds::STONE);
        }
        d.BirdIn(body);
        d.BirdIn(body);
    }
    return d.Finish();
}

/// Islands that float on a shell each, one behind the other.
Sketch IslandsStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows, islands = d.Pick(2, brief.stage >= Stage::OBSTRUCTED ? 4 : 3);
    d.Ceiling(1, 3);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    float step = float(rows - 4) / float(islands);
    for (int i = 0; i < islands; ++i, side = -side) {
        float middle = 4 + step * (float(i) + 0.5f);
        float u = side * d.random.Range(1.5f, 2.8f), width = d.random.Range(1.8f, 2.4f);
        Spots island = d.Form(AnyOf(d.random, WideForms()), u, middle, width, std::max(step / 2, 1.3f));
        d.Fill(island);
        Spot top = d.Highest(island, u);
        d.Key({top}, BubbleIds::STONE);
        for (Spot n : d.sketch.canvas.Around(top))
            if (d.Get(n) && n.y >= top.y) {
                d.Key({n}, d.Color(i));
                d.Counter({n}, BubbleIds::STONE);
            }
        d.BirdIn(island);
    }
    d.Bird(Drawing::At(side * 3, 1));
    return d.Finish();
}

} // namespace

std::vector<Idea> HangingIdeas() {
    return {{"the guard", "the near place swallows shots, the far one doesn't", 90, Proof::HARMLESS,
             [](const Brief& brief) { return Storeys(brief, 12, GuardStorey); }},
            {"false twins", "both halves look alike, but one is nailed", 1200, Proof::HARMLESS,
             [](const Brief& brief) { return Storeys(brief, 13, TwinsStorey); }},
            {"island hopping", "each island opens the view to the next", 1400, Proof::CLOSED,
             [](const Brief& brief) { return Storeys(brief, 14, IslandsStorey); }}};
}

} // namespace orbrush::levels
