// Two bodies alike, each on its strand. One of them is nailed and stays when the strand is cut.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

// Figures that can be told from afar.
bool Bottle(float x, float y) {
    return std::abs(x) < (y < -0.2f ? 0.4f : 1.0f);
}
bool Mushroom(float x, float y) {
    return y < 0 ? Ball(x, y + 0.2f) || y > -0.4f : std::abs(x) < 0.45f;
}
bool Fir(float x, float y) {
    const float tier = y < 0 ? y + 1 : y + 0.4f;
    return std::abs(x) < 0.2f + tier * 0.8f;
}
bool Hourglass(float x, float y) {
    return std::abs(x) < 0.25f + std::abs(y) * 0.8f;
}
bool Wing(float x, float y) { // its root is at the left
    return Ball(x, (y + 0.4f) / 0.6f) || Ball((x + 0.3f) / 0.7f, (y - 0.55f) / 0.45f);
}
bool OtherWing(float x, float y) {
    return Wing(-x, y);
}

Outline Figure(const Drawing& d) {
    return d.Choose({Bottle, Heart, Fir, Ring, Mushroom, Ball, Hourglass, Diamond, Wedge});
}

/// Hangs a body on a strand of its own colour.
void Hang(Drawing& d, const Spots& body, float u, int n, bool isNailed) {
    d.Fill(body);
    const Spot knot = d.Highest(body, u);
    Stripe(d, body, d.Color(2), d.Color(3));
    d.Key(d.Tie(knot), d.Color(n));
    if (isNailed) {
        const int deep = d.brief.stage >= Stage::TURNED ? (d.Lowest(u).y - knot.y) / 2 : 1;
        const Spot inside = Drawing::At(u, knot.y + deep);
        Obstruct(d, {d.Get(inside) ? inside : knot}, BubbleIds::STONE);
        d.BirdsIn(body, 2);
    }
    d.BirdIn(body);
}

/// Side by side below the ceiling, or below the beam of a pair of scales.
void SideBySide(Drawing& d, int ceiling, bool isScales) {
    const int nailed = d.Pick(0, 1), bottom = d.Rows() - 1;
    int beam = ceiling;
    if (isScales) {
        beam += d.Pick(2, 3);
        const Spots wood = d.Block(-4, 4, beam - 1, beam - 1);
        d.Fill(wood);
        d.Tie(d.Highest(wood, AnyColumn(d, 1)));
    }
    const Outline form = Figure(d);
    const int top = std::min(beam + d.Pick(1, 3), bottom - 4);
    for (int i = 0; i < 2; ++i) {
        const float u = i ? 2.9f : -2.9f;
        Hang(d, d.Form(form, u, float(top + bottom) / 2, 2.3f, float(bottom - top) / 2), u, i, i == nailed);
    }
}
void OnStrands(Drawing& d, int ceiling) {
    SideBySide(d, ceiling, false);
}
void OnScales(Drawing& d, int ceiling) {
    SideBySide(d, ceiling, true);
}

/// Large ones, the lower half before the upper.
void HighAndLow(Drawing& d, int ceiling) {
    const int nailed = d.Pick(0, 1), space = d.Rows() - ceiling - 1, height = std::max(space * 3 / 5, 5);
    const Outline form = Figure(d);
    const float side = AnySide(d);
    for (int i = 0; i < 2; ++i) {
        const float u = (i ? side : -side) * 2.8f;
        const int bottom = i ? d.Rows() - 1 : ceiling + height;
        Hang(d, d.Form(form, u, float(bottom) - float(height - 1) / 2, 2.6f, float(height - 1) / 2), u, i,
             i == nailed);
    }
}

/// The wings of a butterfly.
void Butterfly(Drawing& d, int ceiling) {
    const int nailed = d.Pick(0, 1), top = ceiling + 1, bottom = d.Rows() - 1;
    for (int i = 0; i < 2; ++i) {
        const float u = i ? 3.0f : -3.0f;
        const Spots wing =
            d.Form(i ? Wing : OtherWing, u, float(top + bottom) / 2, 2.3f, float(bottom - top) / 2);
        Hang(d, wing, u, i, i == nailed);
    }
}

/// Strings of lanterns.
void Lanterns(Drawing& d, int ceiling) {
    const int nailed = d.Pick(0, 1), space = d.Rows() - ceiling, lanterns = std::max(space / 4, 2);
    for (int i = 0; i < 2; ++i) {
        const float u = i ? 2.7f : -2.7f;
        for (int n = 0; n < lanterns; ++n) {
            const int top = ceiling + space * n / lanterns + 1,
                      bottom = ceiling + space * (n + 1) / lanterns - 1;
            Hang(d, d.Form(Ball, u, float(top + bottom) / 2, 1.6f, float(bottom - top) / 2 + 0.2f), u, i,
                 i == nailed && n == lanterns - 1);
        }
    }
}

/// On one stem.
void Cherries(Drawing& d, int ceiling) {
    const int nailed = d.Pick(0, 1), bottom = d.Rows() - 1;
    const int top = std::min(ceiling + 4 + (bottom - ceiling) / 8, bottom - 4);
    const Spot fork = Drawing::At(AnyColumn(d, 1), ceiling + 1);
    d.Key({fork}, d.Color(0));
    d.Key(d.Tie(fork), d.Color(0));
    for (int i = 0; i < 2; ++i) {
        const float u = i ? 2.9f : -2.9f;
        for (Spot s : d.Line(fork, Drawing::At(u, top - 1)))
            if (!d.Get(s))
                d.Key({s}, d.Color(i));
        Hang(d, d.Form(Ball, u, float(top + bottom) / 2, 2.3f, float(bottom - top) / 2 + 0.2f), u, i,
             i == nailed);
    }
}

Sketch TwinsStorey(const Brief& brief) {
    constexpr void (*PAIRS[])(Drawing&, int) = {OnStrands, HighAndLow, Butterfly,
                                                OnScales,  Lanterns,   Cherries};
    Drawing d(brief, std::max(brief.rows, 11));
    const int ceiling = HangFrom(d, 12);
    PAIRS[LayoutOf(brief, 6)](d, ceiling);
    for (float u : {-2.0f, 2.5f})
        d.Bird(Drawing::At(u, ceiling - 1));
    return Settle(d);
}

} // namespace

Sketch DrawTwins(const Brief& brief) {
    return Storeys(brief, 17, TwinsStorey);
}

} // namespace orbrush::levels
