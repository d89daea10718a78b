// Bombs: in rows that light each other, in the heart of a heap, and worth keeping for later.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/introductions.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Cells from a start inwards, each near enough to light the next.
Spots FuseLine(Drawing& d, Spot start, int length) {
    constexpr float LINK = 2;
    int kind = d.Pick(0, 3);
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
        if (next.y < 2 || next.x < 1 || next.x > 9)
            break;
        fuse.push_back(next);
    }
    return fuse;
}

Sketch FuseIn(const Brief& brief, bool frozen) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows();
    Mass(d, rows - d.Pick(2, 4), rows);
    Spots fuse;
    for (int tries = 0; tries < 20 && fuse.size() < 3; ++tries) {
        float u = AnyColumn(d, 4);
        int cover = brief.stage >= Stage::TURNED ? 2 : 1;
        fuse = FuseLine(d, Drawing::At(u, std::max(2, d.Lowest(u).y - cover)), d.Pick(3, 4) + (rows > 11));
    }
    for (Spot s : fuse)
        Mix(d, d.Filled(Near(d, s, 2)));
    for (size_t i = 0; i < fuse.size(); ++i) {
        if (frozen && (i == 0 || d.Chance(0.5f)))
            for (Spot n : d.Filled(Near(d, fuse[i], 1)))
                d.Fill({n}, d.Color(d.Pick(0, 5)) * 100 + BubbleSpecialIds::FROSTY_BUBBLE);
    }
    for (Spot s : fuse)
        Charge(d, s, BubbleIds::BOMB);
    for (size_t i = fuse.size(); i-- > 0;) {
        Spot bird =
            Drawing::At(Canvas::U(fuse[i]) + (i % 2 ? 1.0f : -1.0f), std::max(1, fuse[i].y - (i > 0)));
        if (d.Get(bird) > 100)
            d.Fill({bird}, d.Color(int(i)));
        d.Bird(bird);
        // Every other one is out of the bombs' reach, so that the last shot isn't the first.
        if (i % 2)
            d.Bird(Drawing::At(Canvas::U(fuse.back()) > 0 ? -d.random.Range(3.0f, 4.5f)
                                                          : d.random.Range(3.0f, 4.5f),
                               d.Pick(1, rows / 2)));
    }
    return Settle(d, BubbleIds::BOMB);
}

Sketch FuseStorey(const Brief& brief) {
    return FuseIn(brief, false);
}
Sketch FrozenFuseStorey(const Brief& brief) {
    return FuseIn(brief, true);
}

/// A heap of single colours around a big bomb, with a way in that ends just before it.
Sketch NutStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows;
    d.Ceiling(2, 3);
    Spots heap = d.Form(AnyOf(d.random, WideForms()), 0, float(rows) / 2 + 0.5f, d.random.Range(4.0f, 5.2f),
                        float(rows) / 2 - 0.5f);
    d.Fill(heap);
    Spot core = Drawing::At(AnyColumn(d, 1.5f), std::max(rows / 2, rows - 7) + d.Pick(-1, 1));
    Mix(d, d.Filled(Near(d, core, d.Pick(3, 4))));
    Spots way = Way(d, core, OnShotTo(d, core, rows - 1), d.random.Range(1.8f, 2.6f));
    int shell = brief.stage >= Stage::TURNED ? 2 : 1;
    std::erase_if(way, [&](Spot s) { return d.sketch.canvas.Distance(s, core) <= shell; });
    d.Clear(way);
    Mix(d, Near(d, core, 1));
    Charge(d, core, BubbleIds::BIGBOMB);
    for (float u : {-3.0f, 3.0f, -1.5f, 1.5f})
        d.Bird(Drawing::At(Canvas::U(core) + u, core.y - (std::abs(u) < 2 ? 2 : 0)));
    return Settle(d, BubbleIds::BOMB);
}

/// A body on two holds: a thick bridge with a bomb within easy reach, and a thin strand. Whoever cuts that
/// first gets the whole body for the bomb.
Sketch BridgeStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, arm = d.random.Range(1.0f, 2.0f);
    int row = rows - d.Pick(3, 5);
    Curtain(d, side, arm, row + d.Pick(1, 2));
    float bridge = side * (5 - arm - 1), half = d.random.Range(2.2f, 2.9f),
          middle = bridge - side * (half + 1);
    float top = float(ceiling + d.Pick(2, 3)), bottom = float(rows - 1);
    Spots body = d.Form(AnyOf(d.random, WideForms()), middle, (top + bottom) / 2, half, (bottom - top) / 2);
    d.Fill(body);
    Mix(d, body); // by hand it takes long
    Spots joint = d.Block(bridge - 1.6f, bridge + 1.6f, row - 2, row + (brief.stage >= Stage::TURNED));
    d.Fill(joint);
    Mix(d, joint);
    Charge(d, Drawing::At(bridge, row), BubbleIds::BOMB);
    d.Key(d.Tie(d.Highest(body, middle)), d.Color(0));
    if (brief.stage >= Stage::OBSTRUCTED)
        d.Tie(d.Highest(body, middle - side * 2), d.Color(1));
    d.BirdIn(body);
    d.BirdIn(body);
    d.Bird(Drawing::At(-side * 4, ceiling - 1));
    d.BirdIn(body);
    d.BirdIn(body);
    return Settle(d, BubbleIds::BOMB);
}

/// An arch on a keystone with a bomb in it. Its feet hang on thin strands: cut those first.
Sketch KeystoneStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d), arch = ceiling + d.Pick(1, 2);
    float middle = AnyColumn(d, 1), half = d.random.Range(3.4f, 4.6f);
    Outline form = AnyOf(d.random, Baskets());
    for (float side : {-1.0f, 1.0f}) {
        float u = middle + side * half * 0.68f;
        Spots foot = d.Form(form, u, float(arch + rows) / 2, half * 0.45f, float(rows - arch) / 2 - 0.6f);
        d.Fill(foot);
        Mix(d, foot);
        if (side > 0 || brief.stage >= Stage::OBSTRUCTED) {
            Spots strand = d.Tie(d.Highest(foot, u + side));
            d.Key(strand, d.Color(side > 0 ? 0 : 1));
        }
        d.BirdIn(foot);
        d.Bird(Drawing::At(u, rows - 3));
    }
    Spots span = d.Block(middle - half * 0.7f, middle + half * 0.7f, arch + 1, arch + 2);
    Spots keystone =
        d.Block(middle - 1.3f, middle + 1.3f, ceiling, arch + 2 + (brief.stage >= Stage::TURNED));
    d.Fill(span);
    d.Fill(keystone);
    Mix(d, span);
    Mix(d, keystone);
    Charge(d, Drawing::At(middle, arch + 2), BubbleIds::BOMB);
    d.Bird(Drawing::At(middle > 0 ? -4.0f : 4.0f, ceiling - 1));
    return Settle(d, BubbleIds::BOMB);
}

Sketch KeepStorey(const Brief& brief) {
    return brief.random.Unit() < 0.5f ? BridgeStorey(brief) : KeystoneStorey(brief);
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
