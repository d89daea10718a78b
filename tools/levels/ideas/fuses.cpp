// Bombs: in rows that light each other, in the heart of a heap, and worth keeping for later.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/garland.h"
#include "tools/levels/ideas/introductions.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Cells from a start inwards, each near enough to light the next.
Spots FuseLine(Drawing& d, Spot start, int length, int highest) {
    constexpr float LINK = 2;
    int kind = LayoutOf(d.brief, 4);
    float turn = Canvas::U(start) > 0 ? -1.0f : 1.0f;
    Spots fuse{start};
    while (int(fuse.size()) < length) {
        int i = int(fuse.size());
        // Rising, flat, an arc, or a zigzag: two rows up and one aside, one up and one and a half aside, or
        // flat.
        int up = kind == 0 ? 2 : kind == 1 ? 1 : kind == 2 ? std::max(0, 3 - i) % 3 : i % 2 + 1;
        float aside = up == 2 ? 1 : up == 1 ? 1.5f : LINK;
        if (kind == 3 && i % 2 == 0)
            aside = -aside;
        Spot next = Drawing::At(Canvas::U(fuse.back()) + turn * aside, fuse.back().y - up);
        if (next.y < highest || next.x < 1 || next.x > 9)
            break;
        fuse.push_back(next);
    }
    return fuse;
}

Sketch FuseIn(const Brief& brief, bool frozen) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), ceiling = std::max(2, rows - IN_VIEW);
    d.Ceiling(ceiling, ceiling);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    Spots fuse;
    for (int tries = 0; tries < 20 && fuse.size() < 3; ++tries)
        fuse = FuseLine(d, Drawing::At(side * d.random.Range(3.0f, 4.0f), rows - d.Pick(3, 5)), d.Pick(3, 5),
                        ceiling + 1);
    Spots cord = HangGarland(d, fuse, ceiling);
    if (std::abs(Canvas::U(fuse.front()) - Canvas::U(fuse.back())) < 5) { // there is room for more
        float middle = float(ceiling + rows - d.Pick(2, 4)) / 2;
        Spots body = d.Form(d.Choose(Baskets()), -side * 3.2f, middle, 1.8f, middle - float(ceiling) + 0.5f);
        std::erase_if(body, [&](Spot s) { return !d.Filled(Near(d, s, 1)).empty() && s.y > ceiling; });
        d.Fill(body);
        d.BirdIn(body);
    }
    if (frozen)
        for (size_t i = 0; i < fuse.size(); ++i)
            if (i == 0 || d.Chance(0.5f))
                for (Spot n : d.Filled(Near(d, fuse[i], 1))) // a lump of ice in two colours around each
                    d.Fill({n}, d.Color(int(i) + (n.y > fuse[i].y)) * 100 + BubbleSpecialIds::FROSTY_BUBBLE);
    for (Spot s : fuse)
        Charge(d, s, BubbleIds::BOMB);
    // Out of the bombs' reach, so that the last shot isn't the first.
    for (float u : {-side * 4, side * 2, -side})
        d.Bird(Drawing::At(u, ceiling - 1));
    d.BirdIn(cord);
    return Settle(d, BubbleIds::BOMB);
}

Sketch FuseStorey(const Brief& brief) {
    return FuseIn(brief, false);
}
Sketch FrozenFuseStorey(const Brief& brief) {
    return FuseIn(brief, true);
}

/// A nut of single colours around a big bomb, with a way in that ends just before it. All around is calm:
/// leaves, towers, or the branch it hangs on.
Sketch NutStorey(const Brief& brief) {
    enum { LEAVES, TOWERS, BRANCH, TWIG };
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), kind = LayoutOf(brief, 4), ceiling = std::max(2, rows - 8);
    d.Ceiling(ceiling, ceiling);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, half = d.random.Range(2.8f, 3.4f),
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
    Spot core = Drawing::At(u, int(std::lround(middle)) + d.Pick(-1, 0));
    Spots way = Way(d, core, OnShotTo(d, core, rows - 1), d.random.Range(1.0f, 1.8f));
    int shell = brief.stage >= Stage::TURNED ? 2 : 1;
    std::erase_if(way, [&](Spot s) { return d.sketch.canvas.Distance(s, core) <= shell; });
    d.Clear(way);
    Charge(d, core, BubbleIds::BIGBOMB);
    d.BirdsIn(d.Filled(nut), 4);
    return Settle(d, BubbleIds::BOMB);
}

/// Scales with a bomb in the hub. Each pan may also hang on a strand of its own: whoever cuts that first gets
/// everything for the bomb.
Sketch Scales(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d), row = ceiling + d.Pick(3, 4);
    float middle = AnyColumn(d, 1), reach = d.random.Range(4.0f, 5.0f), side = d.Chance(0.5f) ? 1.0f : -1.0f;
    Spot bomb = Drawing::At(middle, row);
    Spots hub = Near(d, bomb, 1);
    for (Spot s : d.Block(middle - 1.1f, middle + 1.1f, ceiling, row))
        hub.push_back(s);
    for (Spot s : d.Block(-reach, reach, row + 1, row + 1 + (brief.stage >= Stage::TURNED)))
        hub.push_back(s);
    std::erase_if(hub, [&](Spot s) { return d.Get(s) != 0; });
    d.Fill(hub);
    Mix(d, hub); // by hand it takes long
    Outline form = d.Choose(Baskets());
    for (float pan : {-side, side}) {
        int bottom = rows - 1 - (pan == side ? 0 : d.Pick(0, 2));
        float top = float(row + 2), half = d.random.Range(1.5f, 2.1f), u = pan * (reach - half + 0.3f);
        Spots body = d.Form(form, u, (top + float(bottom)) / 2, half, (float(bottom) - top) / 2 + 0.3f);
        std::erase_if(body, [&](Spot s) { return d.Get(s) != 0; });
        d.Fill(body);
        if (pan == side || brief.stage >= Stage::OBSTRUCTED)
            d.Key(d.Tie(Drawing::At(pan * (reach - 0.5f), row + 1)), d.Color(pan == side ? 0 : 1));
        d.BirdsIn(body, 2);
    }
    Charge(d, bomb, BubbleIds::BOMB);
    d.Bird(Drawing::At(-side * 4, ceiling - 1));
    return Settle(d, BubbleIds::BOMB);
}

/// A vase with a bomb at its waist, where nails hold the foot: the more hangs below, the more it takes.
Sketch Vase(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d), waist = (ceiling + rows) / 2 + d.Pick(-1, 0);
    float u = AnyColumn(d, 1.5f), slope = d.random.Range(0.7f, 1.1f), slim = d.random.Range(1.1f, 1.6f);
    Spots glass;
    d.sketch.canvas.ForEach([&](Spot s) {
        float far = std::abs(Canvas::U(s) - u), away = std::abs(float(s.y - waist));
        if (s.y > waist) // the foot leaves the way to the bomb open
            away = std::min(away * 0.6f, 2.0f);
        if (s.y >= ceiling && far < slim + std::max(0.0f, away - 1) * slope)
            glass.push_back(s);
    });
    d.Fill(glass);
    Spot bomb = d.Highest(d.Filled(d.Block(-5, 5, waist, waist)), d.Chance(0.5f) ? 5.0f : -5.0f);
    for (Spot s : d.Filled(d.Block(-5, 5, waist, waist)))
        d.Key({s}, BubbleIds::STONE); // by hand all below must go
    Charge(d, bomb, BubbleIds::BOMB);
    d.BirdsIn(d.Filled(d.Block(-5, 5, waist + 2, rows - 1)), 4);
    for (float at : {u - 2.5f, u + 2.5f})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d, BubbleIds::BOMB);
}

/// A bell with a bomb for its clapper, below the nails that hold both sides.
Sketch Bell(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d), row = ceiling + d.Pick(0, 1);
    float u = AnyColumn(d, 1), reach = 4 - std::abs(u);
    d.Fill(d.Line(Drawing::At(u, ceiling), Drawing::At(u, row + 1)));
    d.Fill(d.Block(u - reach, u + reach, row + 2, row + 2));
    for (float side : {-1.0f, 1.0f}) // by hand all that hangs here must go
        d.Key({Drawing::At(u + side, row + 2)}, BubbleIds::STONE);
    Spot bomb = Drawing::At(u, row + 3);
    Outline form = d.Choose(Baskets());
    for (float side : {-1.0f, 1.0f}) {
        float at = u + side * std::max(2.6f, reach - 1);
        int bottom = rows - 1 - d.Pick(0, 2);
        Spots bag =
            d.Form(form, at, float(row + 3 + bottom) / 2, 1.6f, std::max(1.0f, float(bottom - row - 3) / 2));
        std::erase_if(bag, [&](Spot s) { return d.Get(s) != 0; });
        d.Fill(bag);
        d.BirdsIn(bag, 2);
    }
    Charge(d, bomb, BubbleIds::BOMB);
    for (float at : {-4.0f, 4.0f})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d, BubbleIds::BOMB);
}

Sketch KeepStorey(const Brief& brief) {
    constexpr Sketch (*FORMS[])(const Brief&) = {Scales, Vase, Bell};
    return FORMS[LayoutOf(brief, 3)](brief);
}

} // namespace

Sketch DrawFuse(const Brief& brief) {
    if (brief.level == FIRST_BOMB || brief.level == FIRST_BOMB + 2)
        return DrawTips(brief, brief.level == FIRST_BOMB ? 1 : 2);
    return OneOrTwo(brief, FuseStorey);
}

Sketch DrawHardNut(const Brief& brief) {
    if (brief.level == FIRST_BIG_BOMB || brief.level == FIRST_BIG_BOMB + 5)
        return DrawDeepBomb(brief, brief.level == FIRST_BIG_BOMB ? 1 : 2);
    return OneOrTwo(brief, NutStorey);
}

Sketch DrawFrozenFuse(const Brief& brief) {
    return OneOrTwo(brief, FrozenFuseStorey);
}

Sketch DrawKeepTheBomb(const Brief& brief) {
    return OneOrTwo(brief, KeepStorey);
}

} // namespace orbrush::levels
