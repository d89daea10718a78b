// Frost: every hole thaws the next layer.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int FROST = BubbleSpecialIds::FROSTY_BUBBLE;

void Freeze(Drawing& d, const Spots& spots) {
    d.Fill(d.Filled(spots), AnyColorWith(FROST));
}

void Warm(Drawing& d, const Spots& spots) {
    d.Fill(d.Filled(spots));
}

Sketch FrostStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows();
    Mass(d, rows - 4, rows);
    Windows(d);
    Spots birds;
    switch (d.Pick(0, 3)) {
    case 0: // layers with a warm gap each
        for (int y = rows - d.Pick(3, 4); y > 2; y -= d.Pick(3, 4)) {
            Freeze(d, d.Block(-5, 5, y - 1, y));
            Warm(d, Near(d, Drawing::At(AnyColumn(d, 4), y), 1));
            birds.push_back(Drawing::At(AnyColumn(d, 4), y - 2));
            birds.push_back(Drawing::At(AnyColumn(d, 4), y - 2));
        }
        break;
    case 1: { // a frozen heart
        Spot middle = Drawing::At(AnyColumn(d, 2), rows / 2);
        Freeze(d, Near(d, middle, 3));
        for (float u : {-2.0f, 0.0f, 2.0f})
            birds.push_back(Drawing::At(Canvas::U(middle) + u, middle.y - (u == 0)));
        break;
    }
    case 2: // pockets
        for (float u = -4 + d.random.Unit(); u < 4.5f; u += 2.8f) {
            Spot middle = Drawing::At(u, d.Pick(2, std::max(2, d.Lowest(u).y - 2)));
            Freeze(d, Near(d, middle, 1));
            birds.push_back(middle);
        }
        break;
    default: { // a vein from side to side
        int left = d.Pick(2, rows - 3), right = d.Pick(2, rows - 3);
        Freeze(d, Way(d, {0, left}, {9, right}, 3.2f));
        Warm(d, Near(d, Drawing::At(AnyColumn(d, 3), (left + right) / 2), 1));
        for (float u : {-3.5f, -1.0f, 1.0f, 3.5f})
            birds.push_back(Drawing::At(u, std::max(1, (left + right) / 2 - 2)));
    }
    }
    for (Spot s : birds)
        if (d.Get(s)) {
            Warm(d, {s});
            d.Bird(s);
        }
    for (float u : {-2.0f, 3.0f})
        d.Bird(Drawing::At(u, 1));
    d.sketch.canvas.ForEach([&](Spot s) {
        if (d.Get(s) == AnyColorWith(FROST))
            d.Counter({s}, ANY_COLOR);
    });
    return Settle(d);
}

} // namespace

Sketch DrawFrost(const Brief& brief) {
    return OneOrTwo(brief, FrostStorey);
}

} // namespace orbrush::levels
