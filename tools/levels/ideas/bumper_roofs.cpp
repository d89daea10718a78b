// Bumpers send shots back: the way leads around them.

#include "tools/levels/ideas/bumpers.h"
#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"
#include "tools/levels/ideas/one_figure.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

/// A body in free air that hides the way up, with a broader roof of bumpers below it.
Sketch Umbrella(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(9, 10)), roof = rows - d.Pick(2, 3);
    const float width = float(std::min(d.Pick(5, 6) + (brief.stage >= Stage::OBSTRUCTED), 7));
    const float u = AnyColumn(d, 1.5f), left = u - width / 2, right = u + width / 2;
    // Slim towers at the walls narrow the gap for the shots.
    Curtain(d, -1, std::clamp(left + 5 - d.random.Range(2.0f, 3.0f), 0.6f, 1.6f), rows - d.Pick(1, 5));
    if (d.Chance(0.4f))
        Curtain(d, 1, std::clamp(5 - right - d.random.Range(2.0f, 3.0f), 0.6f, 1.6f), rows - d.Pick(1, 5));
    const int top = ceiling + d.Pick(1, 3);
    const Spots body = d.Form(d.Choose(WideForms()), u, float(top + roof - 1) / 2, width / 2 - 0.4f,
                              std::max(float(roof - 1 - top) / 2, 0.6f));
    const Spots stem = Way(d, Drawing::At(u, top), Drawing::At(u, roof - 1), 1.6f);
    d.Fill(body);
    d.Fill(stem);
    d.Key(d.Tie(d.Highest(stem, u)), BubbleIds::IRON);
    Bump(d, d.Block(left, right, roof, roof));
    d.Bird(Drawing::At(u, roof - 1));
    d.Bird(Drawing::At(u + 0.5f, ceiling - 1));
    d.BirdIn(body);
    d.Bird(Drawing::At(u - 2, ceiling - 1));
    d.Bird(Drawing::At(u + 2.5f, ceiling - 1));
    return Settle(d);
}

/// A slanted roof that leans on one wall. What lies on it hangs at the open end.
Sketch LeanTo(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(9, 10));
    const int bottom = rows - d.Pick(1, 2), top = std::max(ceiling + 3, bottom - d.Pick(3, 5));
    const Spots roof = Slope(d, -5, bottom, top, 1.3f);
    Bump(d, roof);
    const Spots hoard = Hoard(d, roof, ceiling);
    const float neck = Canvas::U(roof.back()) - d.random.Range(1.5f, 2.5f);
    d.Clear(d.Block(-5, neck, ceiling, std::max(ceiling, top - 3)));
    d.BirdsIn(hoard, 4);
    d.Bird(Drawing::At(3, ceiling - 1));
    return Settle(d);
}

/// A pagoda: each of its roofs carries something, and only from the sides can it be reached.
Sketch Pagoda(const Brief& brief) {
    constexpr int TIER = 4; // rows
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 11)), lowest = rows - 1;
    const float u = AnyColumn(d, 0.5f), broad = d.random.Range(2.9f, 3.4f);
    for (int n = 0; n < 2; ++n) {
        const int roof = lowest - n * TIER;
        const float half = broad - 0.6f * float(n);
        for (float side : {-1.0f, 1.0f}) {
            const float end = u + side * half;
            const Spots load = d.Block(std::min(u, end), std::max(u, end), roof - 2, roof - 1);
            d.Fill(load, d.Color(2 * n + (side > 0)));
            d.BirdIn(load);
        }
        Bump(d, d.Block(u - half, u + half, roof, roof));
    }
    // Its neck can be popped, and comes into view: else the roofs might stay and keep the rest out of sight.
    const int neck = lowest - TIER - 3;
    for (int y = ceiling; y < lowest; ++y)
        if (const Spot pole = Drawing::At(u, y); d.Get(pole) != FLAT)
            d.Key({pole}, y > neck ? BubbleIds::IRON : d.Color(4));
    return Settle(d);
}

/// Two eaves, one above the other: the way up winds between them.
Sketch Eaves(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 11));
    const int low = rows - 2, high = std::min(low - 3, ceiling + d.Pick(3, 4));
    const float reach = d.random.Range(0.0f, 1.0f);
    const Spots upper = d.Block(-reach, 5, high, high), lower = d.Block(-4, reach - 1, low, low);
    Curtain(d, -1, 0.6f, low);
    Bump(d, upper);
    Bump(d, lower);
    d.BirdsIn(Hoard(d, upper, ceiling), 3);
    d.BirdIn(d.Filled(d.Block(-5, -4, high, low)));
    return Settle(d);
}

Sketch Roof(const Brief& brief) {
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {Umbrella, LeanTo, Pagoda, Eaves};
    return DRAWINGS[LayoutOf(brief, 4)](brief);
}

} // namespace

Sketch DrawBumperRoof(const Brief& brief) {
    return LargeOrTwo(brief, Roof);
}

} // namespace orbrush::levels
