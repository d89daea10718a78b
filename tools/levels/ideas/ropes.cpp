// Ideas about what hangs on a strand: cut it, and everything below falls.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

struct Basket {
    Spots body;
    float u = 0, halfWidth = 0;
    int top = 0;
    float Side() const { return u < 0 ? 1.0f : -1.0f; } // where more air is
};

/// Enough for the ceiling, the strand and a basket worth cutting it.
int RowsFor(const Brief& brief) {
    return std::max(brief.rows, 9);
}
int CeilingOf(const Drawing& d) {
    return std::clamp(d.Rows() - 8, 2, 5);
}

/// A basket at the bottom of the board with air beside it, as high as the ceiling and the rope leave it.
Basket PlaceBasket(Drawing& d, int ropeLength, float smallest, float largest, float left = -5,
                   float right = 5) {
    Basket basket;
    int height = std::clamp(d.Rows() - CeilingOf(d) - ropeLength, 4, 7);
    basket.top = d.Rows() - height;
    basket.halfWidth = d.random.Range(smallest, largest);
    float room = std::max(0.0f, (right - left) / 2 - basket.halfWidth);
    basket.u = (left + right) / 2 + d.random.Range(-room, room);
    float middle = float(basket.top) + float(height - 1) / 2;
    const auto& forms = basket.halfWidth > float(height) * 0.6f ? WideForms() : Baskets();
    basket.body = d.Form(d.Choose(forms), basket.u, middle, basket.halfWidth, float(height) / 2);
    d.Fill(basket.body);
    return basket;
}

/// A lump that hangs in the air beside a rope.
void HangLump(Drawing& d, float u, int bottom) {
    Spots lump = d.Form(AnyOf(d.random, {Ball, Diamond}), u, float(bottom) - 1, 1.1f, 1.2f);
    d.Fill(lump);
}

/// The rope, its colour once more at the lower edge, and what shuts the clever way.
Spots TieBasket(Drawing& d, const Spots& body, float bodyU, float topU, int color) {
    Spots rope = d.Rope(body, bodyU, topU, color);
    if (rope.empty())
        return rope;
    d.Nail(rope.back());
    for (Spot s : body) // nor does the basket fall bit by bit around that
        if (s.y == d.Highest(body, bodyU).y && std::abs(Canvas::U(s) - bodyU) < 1.6f)
            d.Nail(s);
    d.Echo(body, color);
    const auto own = std::ranges::find(d.brief.palette, color) - d.brief.palette.begin();
    Stripe(d, body, d.Color(int(own) + 1), d.Color(int(own) + 2), true);
    return rope;
}

Sketch OneBasket(const Brief& brief) {
    Drawing d(brief, RowsFor(brief));
    bool isTurned = brief.stage >= Stage::TURNED;
    d.Ceiling(std::max(2, CeilingOf(d) - 1), CeilingOf(d), 1);
    Basket basket = PlaceBasket(d, d.Pick(2, 3), brief.finale ? 4.2f : 2.6f, brief.finale ? 5.0f : 3.9f);
    float lean = isTurned ? d.random.Range(1.0f, 2.5f) * -basket.Side() : 0;
    float foot = basket.u + d.random.Range(-0.5f, 0.5f) * basket.halfWidth;
    Spots rope = TieBasket(d, basket.body, foot, std::clamp(foot + lean, -4.5f, 4.5f), d.Color(0));
    if (brief.stage == Stage::ALONE && d.Chance(0.4f)) // a thick rope is seen and hit more easily
        for (Spot s : rope)
            d.Key({{s.x + 1, s.y}}, d.Color(0));
    if (brief.stage >= Stage::OBSTRUCTED)
        HangLump(d, basket.u + basket.Side() * (basket.halfWidth * 0.5f + 1.5f), basket.top - 1);
    d.BirdsIn(basket.body, 5);
    return d.Finish();
}

/// A beam on one strand with something different at each end.
Sketch Mobile(const Brief& brief) {
    Drawing d(brief, RowsFor(brief));
    d.Ceiling(2, 3, 1);
    int beamRow = std::max(5, d.Rows() / 2 - 1);
    float half = brief.finale ? 4.6f : d.random.Range(3.0f, 4.0f);
    float u = d.random.Range(half - 4.6f, 4.6f - half);
    Spots beam = d.Block(u - half, u + half, beamRow, beamRow + (d.Rows() > 10));
    d.Fill(beam);
    int room = d.Rows() - beamRow - 1;
    for (float side : {-1.0f, 1.0f}) {
        float halfHeight = float(side < 0 ? room : std::max(2, room - d.Pick(0, 2))) / 2;
        float width = d.random.Range(1.6f, 2.3f);
        Spots pendant = d.Form(d.Choose(Baskets()), u + side * (half - width * 0.7f),
                               float(beamRow) + 0.5f + halfHeight, width, halfHeight);
        d.Fill(pendant);
        d.BirdsIn(pendant, side < 0 ? 2 : 1);
    }
    float tie = u + d.random.Range(-0.4f, 0.4f) * half;
    TieBasket(d, beam, tie, brief.stage >= Stage::TURNED ? tie + d.random.Range(-2.0f, 2.0f) : tie,
              d.Color(0));
    if (brief.stage >= Stage::OBSTRUCTED)
        HangLump(d, tie + (tie < 0 ? 2.2f : -2.2f), 3);
    return d.Finish();
}

/// One below the other: the upper strand drops both.
Sketch Necklace(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), upperRope = d.Pick(2, 3);
    d.Ceiling(2, 3, 1);
    int upperTop = 2 + upperRope, lowerHeight = std::max(3, (rows - upperTop) / 2 - 1);
    int upperHeight = rows - upperTop - lowerHeight - 2;
    float u = d.random.Range(-2.5f, 2.5f), lowerU = std::clamp(u + d.random.Range(-1.5f, 1.5f), -2.5f, 2.5f);
    Spots upper = d.Form(d.Choose(Baskets()), u, float(upperTop) + float(upperHeight - 1) / 2,
                         d.random.Range(1.6f, 2.6f), float(upperHeight) / 2);
    Spots lower = d.Form(d.Choose(Baskets()), lowerU, float(rows - 1) - float(lowerHeight - 1) / 2,
                         d.random.Range(1.6f, brief.finale ? 4.5f : 3.0f), float(lowerHeight) / 2);
    d.Fill(upper);
    d.Fill(lower);
    d.BirdsIn(upper, 2);
    d.BirdsIn(lower, 2);
    TieBasket(d, lower, lowerU, u, d.Color(1));
    float top = brief.stage >= Stage::TURNED ? u + d.random.Range(-2.0f, 2.0f) : u;
    TieBasket(d, upper, u, top, d.Color(0));
    return d.Finish();
}

/// A gallows: down the wall, along an arm, and there the basket hangs.
Sketch Bracket(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), arm = d.Pick(3, 4);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, reach = d.random.Range(3.0f, 5.5f);
    d.Ceiling(2, 2, 1);
    auto sideways = [&](float from, float to, int top, int bottom) {
        return side < 0 ? d.Block(from - 5, to - 5, top, bottom) : d.Block(5 - to, 5 - from, top, bottom);
    };
    d.Fill(sideways(0, d.random.Range(1.0f, 1.6f), 0, rows - d.Pick(2, 5)));
    d.Fill(sideways(0, reach + 0.6f, arm, arm + 1));
    int ropeLength = d.Pick(2, 3), top = arm + 2 + ropeLength;
    float u = side * (5 - reach), width = d.random.Range(1.8f, 2.6f);
    u = std::clamp(u, -4.8f + width, 4.8f - width);
    Spots body = d.Form(d.Choose(Baskets()), u, float(top + rows - 1) / 2, width, float(rows - top) / 2);
    d.Fill(body);
    d.BirdsIn(body, 3);
    TieBasket(d, body, u, side * (5 - reach), d.Color(0));
    return d.Finish();
}

Sketch OneRope(const Brief& brief) {
    switch (LayoutOf(brief, 5)) {
    case 0:
        return Mobile(brief);
    case 2:
        return Bracket(brief);
    case 4:
        return brief.stage == Stage::ALONE ? OneBasket(brief) : Necklace(brief);
    default:
        return OneBasket(brief);
    }
}

Sketch TwoRopes(const Brief& brief) {
    Drawing d(brief, RowsFor(brief));
    d.Ceiling(std::max(2, CeilingOf(d) - 1), CeilingOf(d), 1);
    Basket hammock = PlaceBasket(d, d.Pick(2, 3), 2.8f, brief.finale ? 5.1f : 3.9f);
    float apart = d.random.Range(0.55f, 0.95f) * hammock.halfWidth;
    bool isTwoColored = brief.stage >= Stage::TURNED || d.Chance(0.3f);
    float cross = brief.stage >= Stage::TURNED ? d.random.Range(-1.2f, 1.2f) : 0,
          spread = d.random.Range(0.0f, 1.2f);
    for (float side : {-1.0f, 1.0f}) {
        float foot = hammock.u + side * apart;
        TieBasket(d, hammock.body, foot, std::clamp(foot + cross + side * spread, -4.5f, 4.5f),
                  d.Color(side > 0 && isTwoColored));
    }
    if (brief.stage >= Stage::OBSTRUCTED)
        HangLump(d, hammock.u, hammock.top - 2);
    d.BirdsIn(hammock.body, 6);
    return d.Finish();
}

/// The group that lures is large and near; the one that holds the birds is small.
Sketch LoudAndQuiet(const Brief& brief) {
    Drawing d(brief, RowsFor(brief));
    d.Ceiling(2, 3, 1);
    Basket basket = PlaceBasket(d, d.Pick(2, 3), 2.4f, 3.2f);
    float side = basket.Side();
    TieBasket(d, basket.body, -side * 2, -side * 2, d.Color(0));
    float width = d.random.Range(1.5f, 2.2f), height = d.random.Range(2.0f, 3.2f);
    d.Key(d.Form(d.Choose({Ball, Diamond, Box, Heart, Wedge}), side * (4.9f - width), 1 + height, width,
                 height),
          d.Color(1));
    d.BirdsIn(basket.body, 5);
    return d.Finish();
}

} // namespace

Sketch DrawRope(const Brief& brief) {
    constexpr int HIGHEST = 15; // a second rope above the first makes a tangle
    return Storeys(brief, HIGHEST, OneRope);
}
Sketch DrawTwoRopes(const Brief& brief) {
    return OneOrTwo(brief, TwoRopes);
}
Sketch DrawLoudAndQuiet(const Brief& brief) {
    return OneOrTwo(brief, LoudAndQuiet);
}

} // namespace orbrush::levels
