// Ideas about what ties areas together: bubbles of two colours, and a glue that a mushroom takes away.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int IRON = 13, MUSHROOM = 17, DOUBLE = 30;

/// A zip through a body: one shot runs along all its colours, and the lower half falls.
Sketch TwoForOne(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), seamRow = std::clamp(rows - 6 + d.Pick(-1, 1), 4, 9);
    float half = brief.finale ? 5.1f : d.random.Range(3.8f, 5.1f), u = d.random.Range(half - 5, 5 - half);
    d.Ceiling(2, 3);
    Spots body = d.Form(d.Choose({Ball, Wedge, Diamond, Boat, Heart, Box, Cloud}), u, float(rows) / 2, half,
                        float(rows) / 2);
    d.Fill(body);
    int rise = brief.stage == Stage::ALONE ? 0 : d.Pick(-2, 2);
    Spots seam = d.Line(Drawing::At(u - half, seamRow),
                        Drawing::At(u + half, std::clamp(seamRow + rise, 3, rows - 3)));
    seam = d.Filled(seam);
    int color = 0, run = 0, length = 2;
    for (size_t i = 0; i < seam.size(); ++i) {
        if (run == length && i + 1 < seam.size()) {
            d.Key({seam[i]}, d.Color(color) * 100 + DOUBLE + d.Color(color + 1));
            d.Counter({seam[i]}, d.Color(color));
            ++color;
            run = 0;
            length = d.Pick(1, 2);
        } else {
            d.Key({seam[i]}, d.Color(color));
            ++run;
        }
    }
    Spots below;
    for (Spot s : body)
        if (s.y > seamRow + 1 && d.Get(s) == ANY_COLOR)
            below.push_back(s);
    d.BirdsIn(below, 4);
    return d.Finish();
}

/// Baskets on strands of one colour: the mushroom cuts all of them, if it gets that colour.
Sketch GluedBaskets(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), baskets = d.Pick(2, 3) + (brief.finale && rows > 11),
        middle = d.Pick(0, baskets - 1);
    int ceiling = std::clamp(rows - 8, 2, 4);
    d.Ceiling(std::max(2, ceiling - 1), ceiling);
    float pitch = 11.0f / float(baskets);
    for (int basket = 0; basket < baskets; ++basket) {
        int top = ceiling + 2, bottom = rows - 1 - (basket == middle ? 0 : d.Pick(0, 2));
        float half = pitch / 2 - 0.3f, u = -5.5f + pitch * (float(basket) + 0.5f);
        Spots body =
            d.Form(d.Choose(Baskets()), u, float(top + bottom) / 2, half, float(bottom - top + 1) / 2);
        if (body.empty())
            continue;
        d.Fill(body);
        int glue = brief.stage >= Stage::TURNED && basket == (middle + 1) % baskets ? 1 : 0;
        d.Rope(body, u, u + d.random.Range(-0.8f, 0.8f), d.Color(glue));
        if (basket == middle) {
            // Under a layer or two, so that it must be dug out.
            Spot low = d.Lowest(u);
            Spot mushroom = d.Highest(d.Filled(d.Block(u - 1, u + 1, low.y - 2, low.y - 1)), u);
            d.Key({mushroom}, MUSHROOM);
            d.Counter({mushroom}, IRON);
        } else {
            d.Echo(body, d.Color(0));
        }
        d.BirdsIn(body, 2);
    }
    return d.Finish();
}

/// A belt that nobody reaches: all below it hangs on its colour.
Sketch GluedSlab(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), belts = brief.stage >= Stage::TURNED && rows > 10 ? 2 : 1;
    d.Ceiling(2, 2);
    int kind = d.Pick(0, 3);
    float slope = d.random.Range(-0.35f, 0.35f),
          bend = d.random.Range(0.25f, 0.5f) * (d.Chance(0.5f) ? 1.0f : -1.0f);
    float edge = d.random.Range(0.2f, 0.7f), phase = d.random.Range(0.0f, 6.0f);
    auto curve = [&](float u) {
        return kind == 0   ? slope * u
               : kind == 1 ? bend * (std::abs(u) - 2.5f)
               : kind == 2 ? std::sin(u + phase) * 0.9f
                           : 0;
    };
    Spots below;
    d.sketch.canvas.ForEach([&](Spot s) {
        float u = Canvas::U(s);
        if (float(s.y) > float(rows) - 0.5f - std::abs(u) * edge * (kind == 3 ? 1.0f : 0.6f))
            return;
        float depth = float(s.y) - 3 - curve(u);
        bool isBelt = std::abs(depth) <= 0.55f, isSecond = belts == 2 && std::abs(depth - 3) <= 0.55f;
        if (isBelt || isSecond)
            d.Key({s}, d.Color(isSecond));
        else
            d.Fill({s});
        if (depth > 1)
            below.push_back(s);
    });
    Spot low = d.Lowest(d.random.Range(-3.5f, 3.5f));
    Spot mushroom = Drawing::At(Canvas::U(low), low.y - d.Pick(1, 2));
    d.Key({mushroom}, MUSHROOM);
    d.Counter({mushroom}, IRON);
    d.BirdsIn(below, 5);
    return d.Finish();
}

Sketch ItsOwnColor(const Brief& brief) {
    return LayoutOf(brief, 2) ? GluedSlab(brief) : GluedBaskets(brief);
}

} // namespace

Sketch DrawTwoForOne(const Brief& brief) {
    return OneOrTwo(brief, TwoForOne);
}
Sketch DrawItsOwnColor(const Brief& brief) {
    return OneOrTwo(brief, ItsOwnColor);
}

} // namespace orbrush::levels
