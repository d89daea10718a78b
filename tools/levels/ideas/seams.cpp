// Ideas about what ties areas together: bubbles of two colours, and a glue that a mushroom takes away.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int IRON = 13, MUSHROOM = 17, DOUBLE = 30;

/// A zip between two bodies, broader than both: one shot runs along all its colours, and the lower one falls.
Sketch TwoForOne(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), seamRow = std::clamp(rows - 6 + d.Pick(-1, 1), 4, 9);
    float reach = brief.finale ? 5 : d.random.Range(4.0f, 5.0f), u = d.random.Range(reach - 5, 5 - reach);
    d.Ceiling(2, 2);
    int rise = brief.stage == Stage::ALONE ? 0 : d.Pick(-2, 2);
    Spots seam = d.Line(Drawing::At(u - reach, seamRow),
                        Drawing::At(u + reach, std::clamp(seamRow + rise, 3, rows - 3)));
    d.Fill(seam);
    auto isInside = [&](Spot s, bool isBelow) { // of a body that ends at the seam
        return std::ranges::any_of(seam, [&](Spot other) {
            return std::abs(Canvas::U(other) - Canvas::U(s)) < 0.6f &&
                   (isBelow ? s.y > other.y : s.y < other.y);
        });
    };
    float half = reach - d.random.Range(0.9f, 1.6f), top = 1.5f, bottom = float(rows - 1),
          seamY = float(seamRow);
    Spots above = d.Form(d.Choose({Box, Wedge, Ball, Diamond, Boat}), u, (top + seamY) / 2, half,
                         (seamY - top) / 2 + 1);
    Spots below = d.Form(d.Choose({Ball, Wedge, Diamond, Boat, Heart, Box, Cloud}), u, (seamY + bottom) / 2,
                         half, (bottom - seamY) / 2 + 0.5f);
    std::erase_if(above, [&](Spot s) { return !isInside(s, false) || d.Get(s); });
    std::erase_if(below, [&](Spot s) { return !isInside(s, true) || d.Get(s); });
    d.Fill(above);
    d.Fill(below);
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

/// Under a layer or two at the lower end, so that it must be dug out.
void HideMushroom(Drawing& d, float u) {
    Spot low = d.Lowest(u);
    Spot mushroom = Drawing::At(Canvas::U(low), low.y - (d.brief.stage == Stage::ALONE ? 1 : d.Pick(1, 2)));
    d.Key({mushroom}, MUSHROOM);
    d.Counter({mushroom}, IRON);
}

/// Strings of beads: what joins them is of one colour everywhere.
Sketch GluedBeads(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), strings = d.Pick(2, 3), beads = rows > 13 ? 3 : 2;
    float pitch = 11.0f / float(strings), high = float(rows - 2) / float(beads);
    Outline bead = d.Choose({Ball, Box, Diamond, Boat, Heart, Wedge});
    d.Ceiling(2, 2);
    int chosen = d.Pick(0, strings - 1);
    for (int string = 0; string < strings; ++string) {
        float u = -5.5f + pitch * (float(string) + 0.5f);
        for (int i = 0; i < beads; ++i) {
            float top = 3 + high * float(i);
            Spots body =
                d.Form(bead, u, top + (high - 2) / 2, pitch / 2 - 0.6f, std::max(0.6f, (high - 2) / 2));
            d.Fill(body, d.Color(1 + string + i));
            if (body.size() > 7)
                d.Fill(d.Filled(d.Block(u, u + pitch / 2 - 0.1f, int(top), int(top + high) - 2)), ANY_COLOR);
            d.Key(d.Tie(d.Highest(body, u)), d.Color(0));
            d.Bird(body[body.size() / 2]);
        }
        if (string == chosen)
            HideMushroom(d, u);
    }
    return Settle(d);
}

/// A slab that hangs on clamps, out of reach above it.
Sketch GluedSlab(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), upper = std::max(2, rows - 8), clamps = d.Pick(3, 4);
    d.Ceiling(upper, upper);
    Spots slab = d.Form(d.Choose({Box, Boat, Wedge, Ball, Cloud, Diamond}), 0,
                        float(upper + 2 + rows - 1) / 2, 5.1f, float(rows - 3 - upper) / 2);
    std::erase_if(slab, [upper](Spot s) { return s.y < upper + 2; });
    d.Fill(slab);
    d.Fill(d.Block(-4, 4, upper + 2, upper + 2));
    for (int i = 0; i < clamps; ++i) {
        float u = -3.5f + 7.0f * float(i) / float(clamps - 1);
        d.Key(d.Block(u - 0.3f, u + 0.3f, upper, upper + 1), d.Color(0));
    }
    HideMushroom(d, AnyColumn(d, 2.5f));
    d.BirdsIn(d.Filled(slab), 4);
    return Settle(d);
}

Sketch ItsOwnColor(const Brief& brief) {
    switch (LayoutOf(brief, 3)) {
    case 0:
        return GluedBaskets(brief);
    case 1:
        return GluedBeads(brief);
    default:
        return GluedSlab(brief);
    }
}

} // namespace

Sketch DrawTwoForOne(const Brief& brief) {
    return OneOrTwo(brief, TwoForOne);
}
Sketch DrawItsOwnColor(const Brief& brief) {
    return OneOrTwo(brief, ItsOwnColor);
}

} // namespace orbrush::levels
