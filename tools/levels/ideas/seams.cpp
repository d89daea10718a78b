// Ideas about what ties areas together: bubbles of two colours, and a glue that a mushroom takes away.

#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int HIGHEST = 14, IRON = 13, MUSHROOM = 17, DOUBLE = 30;

void HideBirds(Drawing& d, const Spots& body, int count) {
    for (int i = 0; i < count; ++i)
        d.BirdIn(body);
}

/// A zip through a body: one shot runs along all its colours, and the lower half falls.
Sketch TwoForOne(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    int rows = d.Rows(), seamRow = std::clamp(rows - 6 + d.Pick(-1, 1), 3, 8);
    float half = brief.finale ? 5.1f : d.random.Range(3.0f, 4.6f), u = d.random.Range(half - 5, 5 - half);
    d.Ceiling(1, 2);
    Spots body = d.Form(AnyOf(d.random, WideForms()), u, float(rows) / 2, half, float(rows) / 2);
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
    HideBirds(d, below, 4);
    return d.Finish();
}

/// Baskets on strands of one colour: the mushroom cuts all of them, if it gets that colour.
Sketch ItsOwnColor(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    int rows = d.Rows(), baskets = d.Pick(2, 3) + brief.finale, middle = d.Pick(0, baskets - 1);
    int ceiling = std::clamp(rows - 8, 1, 3);
    d.Ceiling(1, ceiling);
    float pitch = 10.4f / float(baskets);
    for (int basket = 0; basket < baskets; ++basket) {
        int top = ceiling + d.Pick(2, 3), bottom = rows - 1 - (basket == middle ? 0 : d.Pick(0, 2));
        float half = pitch / 2 - 0.35f, u = -5.2f + pitch * (float(basket) + 0.5f);
        Spots body =
            d.Form(AnyOf(d.random, Baskets()), u, float(top + bottom) / 2, half, float(bottom - top + 1) / 2);
        if (body.empty())
            continue;
        d.Fill(body);
        int glue = brief.stage >= Stage::TURNED && basket == (middle + 1) % baskets ? 1 : 0;
        d.Rope(body, u, u + d.random.Range(-0.8f, 0.8f), d.Color(glue));
        HideBirds(d, body, 2);
        if (basket == middle) {
            Spot mushroom = d.Lowest(u);
            d.Key({mushroom}, MUSHROOM);
            d.Counter({mushroom}, IRON);
        } else {
            d.Echo(body, d.Color(0));
        }
    }
    return d.Finish();
}

} // namespace

Sketch DrawTwoForOne(const Brief& brief) {
    return Storeys(brief, HIGHEST, TwoForOne);
}
Sketch DrawItsOwnColor(const Brief& brief) {
    return Storeys(brief, HIGHEST, ItsOwnColor);
}

} // namespace orbrush::levels
