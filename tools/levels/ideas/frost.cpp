// Frost: every hole thaws the next layer.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int FROST = BubbleSpecialIds::FROSTY_BUBBLE;

void Freeze(Drawing& d, const Spots& spots) {
    for (Spot s : spots)
        if (d.Get(s) == ANY_COLOR)
            d.Fill({s}, AnyColorWith(FROST));
}

/// Where the digging begins: a spot of one colour that isn't frozen.
void Warm(Drawing& d, Spot middle, int steps, int color) {
    d.Key(d.Filled(Near(d, middle, steps)), d.Color(color));
}

/// A frozen kernel in a warm rind, or a warm one in a frozen rind.
Spots Kernel(Drawing& d, bool isWarm) {
    int rows = d.Rows();
    float middle = float(rows) / 2 + 0.5f, high = middle - 1, half = d.random.Range(4.2f, 5.2f),
          thick = isWarm ? 2.3f : 1.4f;
    Outline form = d.Choose({Ball, Heart, Diamond, Boat, Wedge, Box});
    d.Ceiling(2, 2, 0);
    Spots fruit = d.Form(form, 0, middle, half, high),
          kernel = d.Form(form, 0, middle - 0.3f, half - thick, high - thick);
    d.Fill(fruit);
    if (isWarm) {
        Freeze(d, fruit);
        d.Fill(kernel, d.Color(0));
    } else {
        for (Spot s : fruit) // a colour for each side
            d.Fill({s}, d.Color(Canvas::U(s) < -1 ? 0 : Canvas::U(s) > 1 ? 1 : 2));
        d.Fill(kernel, AnyColorWith(FROST));
    }
    Warm(d, d.Lowest(AnyColumn(d, 2)), 1, 3);
    return {Drawing::At(-1, int(middle) - 1), Drawing::At(1.5f, int(middle)),
            Drawing::At(-3, int(middle) - 2), Drawing::At(3, int(middle) - 2),
            Drawing::At(0, int(middle) - 3)};
}
Spots FrozenKernel(Drawing& d) {
    return Kernel(d, false);
}
Spots WarmKernel(Drawing& d) {
    return Kernel(d, true);
}

/// Icicles with warm tips. They hang on warm necks, too: who gets between them drops them whole.
Spots Icicles(Drawing& d) {
    int rows = d.Rows(), icicles = d.Pick(2, 3), shortOne = d.Pick(0, icicles - 1);
    int roof = std::max(2, rows - 9);
    float pitch = 11.0f / float(icicles);
    d.Ceiling(roof, roof, 0);
    Spots birds;
    for (int i = 0; i < icicles; ++i) {
        float u = -5.5f + pitch * (float(i) + 0.5f);
        int bottom = rows - 1 - (i == shortOne ? d.Pick(2, 3) : 0);
        for (int y = roof; y <= bottom; ++y) {
            float half = (pitch / 2 - 0.5f) * (1 - 0.5f * float(y - roof) / float(bottom - roof));
            if (y == roof)
                half = 1.1f;
            d.Fill(d.Block(u - half, u + half, y, y));
        }
        d.Key(d.Filled(d.Block(u - pitch / 2, u + pitch / 2, roof, roof)), d.Color(i + 1));
        Freeze(d, d.Block(u - pitch / 2, u + pitch / 2, roof + 1, bottom - 2));
        Spot tip = d.Lowest(u);
        d.Key(d.Filled(d.Block(u - pitch / 2, u + pitch / 2, tip.y - 1, tip.y)), d.Color(i));
        birds.push_back(Drawing::At(u, roof + 2));
        birds.push_back(Drawing::At(u + 1, roof));
    }
    return birds;
}

Sketch FrostStorey(const Brief& brief) {
    constexpr Spots (*LAYOUTS[])(Drawing&) = {FrozenKernel, Icicles, WarmKernel};
    Drawing d(brief, std::max(brief.rows, 12));
    for (Spot bird : LAYOUTS[LayoutOf(brief, 3)](d)) {
        if (d.Get(bird) == AnyColorWith(FROST))
            d.Fill({bird});
        d.Bird(bird);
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
