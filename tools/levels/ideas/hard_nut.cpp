// A heap that only a big bomb opens.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/introductions.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// A nut of single colours around a big bomb, with a way in that ends just before it. All around is calm:
/// leaves, towers, or the branch it hangs on.
Sketch NutStorey(const Brief& brief) {
    enum { LEAVES, TOWERS, BRANCH, TWIG };
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), kind = LayoutOf(brief, 4), ceiling = std::max(2, rows - 9);
    HangCrown(d, ceiling);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, half = d.random.Range(2.4f, 3.0f),
          u = kind == TOWERS ? 0
              : kind == TWIG ? side * (5 - half)
                             : AnyColumn(d, 1.5f);
    float top = float(ceiling) + 1, middle = (top + float(rows - 1)) / 2;
    if (kind == BRANCH)
        for (int i = 0; i < 4; ++i)
            d.Fill(d.Block(-5 + 2.75f * float(i), -2.3f + 2.75f * float(i), ceiling,
                           ceiling + 1 + (i + brief.level) % 2),
                   d.Color(i));
    for (float wall : {-1.0f, 1.0f}) {
        int color = wall > 0;
        if (kind == TOWERS)
            d.Fill(d.Block(wall > 0 ? 4.4f : -5, wall > 0 ? 5 : -4.4f, ceiling, rows - d.Pick(1, 4)),
                   d.Color(color));
        if (kind == LEAVES)
            d.Fill(d.Form(Ball, wall * 3.7f, float(ceiling) + 0.8f, 1.6f, 1.8f), d.Color(color));
        if (kind == TWIG && wall != side)
            d.Fill(d.Form(d.Choose(Baskets()), wall * 3.6f, middle, 1.4f, middle - top), d.Color(color));
    }
    Spots nut =
        d.Form(d.Choose({Ball, Diamond, Box, Heart, Wedge, Boat, Cloud}), u, middle, half, middle - top);
    d.Clear(d.Hull(nut)); // air all around, but for the neck
    for (Spot s : d.Block(u - 1.2f, u + 1.2f, ceiling - 1, ceiling + 2))
        if (!d.Get(s))
            nut.push_back(s);
    d.Fill(nut);
    Mix(d, nut);
    for (Spot s : nut) // some pairs, so that a patient hand gets on
        if (const Spot left{s.x - 1, s.y}; s.x % 2 && std::ranges::find(nut, left) != nut.end())
            d.Fill({s}, d.Get(left));
    Spot core = Drawing::At(u, int(std::lround(middle)) + d.Pick(0, 1));
    Spots way = Way(d, core, OnShotTo(d, core, rows - 1), d.random.Range(1.6f, 2.2f));
    const int shell = d.Pick(0, 1); // layers between the way in and the bomb
    std::erase_if(way, [&](Spot s) { return d.sketch.canvas.Distance(s, core) <= shell; });
    d.Clear(way);
    for (Spot s : d.Filled(d.Block(u - 1.2f, u + 1.2f, ceiling, ceiling)))
        d.Key({s}, BubbleIds::STONE); // by hand the whole nut must go
    Charge(d, core, BubbleIds::BIGBOMB);
    d.BirdsIn(d.Filled(nut), 4);
    return Settle(d, BubbleIds::BOMB);
}

} // namespace

Sketch DrawHardNut(const Brief& brief) {
    if (brief.level == FIRST_BIG_BOMB + 5)
        return DrawDeepBomb(brief);
    return UnderCrown(brief, NutStorey);
}

} // namespace orbrush::levels
