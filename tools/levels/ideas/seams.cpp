// Ideas about what ties areas together: bubbles of two colours, and a glue that a mushroom takes away.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int IRON = 13, MUSHROOM = 17, DOUBLE = 30;

/// A zip from wall to wall, or nearly: flat, slanted, sagging, arched or stepped.
Spots DrawZip(Drawing& d, int row, float left, float right) {
    const int kind = LayoutOf(d.brief, 5), high = std::min(3, d.Rows() - row - 3);
    const int lift = d.brief.stage == Stage::ALONE ? std::min(high, 2) : high;
    const float middle = (left + right) / 2 + d.random.Range(-1.0f, 1.0f);
    std::vector<Spot> corners;
    switch (kind) {
    case 0:
        corners = {Drawing::At(left, row), Drawing::At(right, row)};
        break;
    case 1:
        corners = {Drawing::At(left, row), Drawing::At(middle, row + lift), Drawing::At(right, row)};
        break;
    case 2:
        corners = {Drawing::At(left, row), Drawing::At(right, row + lift)};
        break;
    case 3:
        corners = {Drawing::At(left, row + lift), Drawing::At(middle, row), Drawing::At(right, row + lift)};
        break;
    default:
        corners = {Drawing::At(left, row), Drawing::At(middle - 1, row), Drawing::At(middle + 1, row + lift),
                   Drawing::At(right, row + lift)};
    }
    Spots zip{corners[0]};
    for (size_t i = 1; i < corners.size(); ++i)
        for (Spot s : d.Line(corners[i - 1], corners[i]))
            if (std::ranges::find(zip, s) == zip.end())
                zip.push_back(s);
    return zip;
}

/// One shot runs along all colours of a zip, and what hangs below falls.
Sketch TwoForOne(const Brief& brief) {
    enum { BODY, PENDANTS, LOPSIDED };
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), row = std::clamp(rows - 8 + d.Pick(-1, 1), 4, 10),
              hanging = brief.finale ? BODY : brief.level / 5 % 3;
    const float reach = brief.finale ? 5 : d.random.Range(4.0f, 5.0f),
                u = d.random.Range(reach - 5, 5 - reach);
    d.Ceiling(2, 2);
    const Spots zip = DrawZip(d, row, u - reach, u + reach);
    d.Fill(zip);
    auto isInside = [&](Spot s, bool isBelow) { // of a body that ends at the zip
        return std::ranges::any_of(zip, [&](Spot other) {
            return std::abs(Canvas::U(other) - Canvas::U(s)) < 0.6f &&
                   (isBelow ? s.y > other.y : s.y < other.y);
        });
    };
    auto fill = [&](Spots body, bool isBelow) {
        std::erase_if(body, [&](Spot s) { return d.Get(s) || !isInside(s, isBelow); });
        d.Fill(body);
        return body;
    };
    // It hangs on two posts, on one, or on a body.
    if (const int holding = d.Pick(0, 2); holding < 2)
        for (float side : {-1.0f, 1.0f})
            fill(d.Block(u + side * reach * (holding ? 0.35f : 0.75f) - 0.8f,
                         u + side * reach * (holding ? 0.35f : 0.75f) + 0.8f, 1, rows),
                 false);
    else
        fill(d.Form(d.Choose({Wedge, Ball, Diamond, Boat}), u, float(row + 2) / 2, reach - 1.3f,
                    float(row) / 2 + 1),
             false);
    const float low = float(rows - 1), high = float(row) + 1;
    auto hang = [&](float at, float half, int shorter) {
        const float bottom = low - float(shorter);
        fill(d.Block(at - 0.6f, at + 0.6f, 0, int(high) + 3), true);
        const Spots body = fill(d.Form(d.Choose({Ball, Wedge, Diamond, Boat, Heart, Box, Cloud}), at,
                                       (high + bottom) / 2, half, (bottom - high) / 2 + 0.6f),
                                true);
        Stripe(d, body, d.Color(2), d.Color(3), half > 3); // calm, so that the double bubbles are seen
        d.BirdsIn(body, hanging == BODY ? 4 : 2);
    };
    switch (hanging) {
    case BODY:
        hang(u, reach - 1, 0);
        break;
    case PENDANTS:
        hang(u - reach * 0.55f, reach * 0.42f, 0);
        hang(u + reach * 0.55f, reach * 0.42f, d.Pick(0, 2));
        break;
    case LOPSIDED:
        hang(u - reach * 0.4f, reach * 0.55f, 0);
        hang(u + reach * 0.75f, 0.9f, d.Pick(1, 3));
    }
    int color = 0, run = 0, length = 2;
    for (size_t i = 0; i < zip.size(); ++i) {
        if (run == length && i + 1 < zip.size()) {
            d.Key({zip[i]}, d.Color(color) * 100 + DOUBLE + d.Color(color + 1));
            d.Counter({zip[i]}, d.Color(color));
            ++color;
            run = 0;
            length = d.Pick(1, 2);
        } else {
            d.Key({zip[i]}, d.Color(color));
            ++run;
        }
    }
    d.sketch.isLayered = true; // else nobody sees which bubbles are double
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
    return Settle(d);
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
