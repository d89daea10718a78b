// Thunder along a row takes the nails in it.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"
#include "tools/levels/ideas/sky.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int STONE = BubbleIds::STONE;

/// The ceiling, which takes a part of what the board is higher than it must be. Gives its height.
int HangFromSky(Drawing& d) {
    const int height = std::clamp(d.Rows() - 11, 2, 6);
    Sky(d, height);
    return height;
}

/// A body on nails that lie in one row. A thunder hangs in the same row, on a strand of its own.
Sketch NailsInRow(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFromSky(d), row = ceiling + d.Pick(2, 3);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    float gap = d.random.Range(2.5f, 3.5f), middle = -side * gap / 2, half = 5 - gap / 2;
    Spots body = d.Form(IsForGreatFall(brief) ? d.Choose({Box, Boat, Box}) : AnyOf(d.random, WideForms()),
                        middle, float(row + rows) / 2, half, float(rows - row - 1) / 2);
    d.Fill(body);
    d.Fill(d.Block(middle - half + 0.5f, middle + half - 0.5f, row + 1, row + 1 + d.Pick(0, 1)));
    int nails = d.Pick(2, brief.stage >= Stage::TURNED ? 4 : 3);
    nails = std::min(nails, int(half)); // two cells apart or more
    for (int i = 0; i < nails; ++i) {
        float u = middle - half + 1 + (2 * half - 2) * float(i) / float(nails - 1);
        Spot nail = Drawing::At(u, row);
        d.Key({nail}, STONE);
        d.Tie(nail);
    }
    Spot thunder = Drawing::At(side * d.random.Range(3.5f, 4.5f), row);
    // What hangs around the thunder must go first.
    int cover = brief.stage >= Stage::TURNED ? d.Pick(1, 3) : 1;
    for (int i = 0; i <= cover; ++i)
        d.Fill(d.Block(Canvas::U(thunder) - 0.6f, Canvas::U(thunder) + 0.6f, row + i, row + i));
    d.Tie(thunder);
    Charge(d, thunder, BubbleIds::THUNDER);
    d.BirdIn(body);
    d.Bird(Drawing::At(middle, row + 2));
    d.Bird(Drawing::At(side * 2, ceiling - 1));
    d.BirdIn(body);
    d.Bird(Drawing::At(middle + 2, row + 1));
    d.Bird(Drawing::At(middle - 2, ceiling - 1));
    return Settle(d, BubbleIds::THUNDER);
}

/// A thunder in reach, with as much around it as the stage asks for.
void Thunder(Drawing& d, Spot s) {
    const int cover = d.brief.stage >= Stage::TURNED ? 2 : 1;
    for (int down = 0; down <= cover; ++down)
        for (Spot n : d.Block(Canvas::U(s) - 0.6f, Canvas::U(s) + 0.6f, s.y + down, s.y + down))
            if (!d.Get(n))
                d.Fill({n});
    Charge(d, s, BubbleIds::THUNDER);
}

/// A ring floats on nails at both sides. The thunder hangs in its middle, on the same row.
Sketch Ring(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int ceiling = HangFromSky(d), rows = d.Rows();
    const float high = float(rows - ceiling - 2) / 2, half = d.random.Range(4.6f, 5.2f);
    const int top = ceiling + 1, row = top + int(std::round(high));
    const float thick = IsForGreatFall(brief) ? 2.6f : 2.1f;
    const Outline outline = d.Choose({Ball, Diamond, Box, Ball, Heart, Box});
    const Spots ring = d.Form(outline, 0, float(top) + high, half, high);
    d.Clear(d.Block(-5, 5, ceiling, ceiling));
    d.Fill(ring);
    d.Clear(d.Form(outline, 0, float(top) + high, half - thick, high - thick + 0.2f));
    for (Spot s : d.Filled(d.Block(-5, 5, row, row)))
        d.Key({s}, STONE);
    const Spot thunder = Drawing::At(0, row);
    d.Tie(thunder);
    Thunder(d, thunder);
    d.BirdsIn(ring, 5);
    return Settle(d, BubbleIds::THUNDER);
}

/// Two islands float at two heights. Between them hangs a thunder for each: its row tells for which.
Sketch TwoHeights(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int ceiling = HangFromSky(d), rows = d.Rows(), deeper = d.Pick(3, 4);
    const float between = d.random.Range(-0.5f, 0.5f);
    d.Clear(d.Block(-5, 5, ceiling, ceiling));
    Spots strand;
    for (int y = ceiling; y <= ceiling + 2 + deeper; ++y)
        strand.push_back(Drawing::At(between, y));
    d.Fill(strand);
    Mix(d, strand);
    for (int island = 0; island < 2; ++island) {
        const int top = ceiling + 1 + (island ? deeper : 0),
                  bottom = rows - 1 - (island ? 0 : d.Pick(1, deeper));
        const float inner = between + (island ? 1.6f : -1.6f), outer = island ? 5.0f : -5.0f;
        const float middle = (inner + outer) / 2, half = std::abs(outer - inner) / 2;
        const Spots body = d.Form(d.Choose({Boat, Wedge, Box}), middle, float(top + bottom) / 2, half,
                                  float(bottom - top) / 2);
        d.Fill(body);
        for (float u : {-half + 0.3f, half - 0.3f})
            d.Key({Drawing::At(middle + u, top)}, STONE);
        Charge(d, Drawing::At(between, top), BubbleIds::THUNDER);
        d.BirdsIn(body, 3);
    }
    return Settle(d, BubbleIds::THUNDER);
}

/// A tower on nails at one wall, with a thunder for each of them at the other. Every strike drops a floor.
Sketch Ladder(const Brief& brief) {
    const bool isWhole = IsForGreatFall(brief);
    const int high = isWhole ? 9 : 4;
    Drawing d(brief, std::max(brief.rows, 12));
    const int floors = isWhole ? 1 : std::max(2, (d.Rows() - 4) / high);
    const int top = d.Rows() - floors * high;
    const float side = AnySide(d), thin = d.random.Range(0.0f, 1.5f);
    const bool isBroadBelow = d.Chance(0.5f);
    Sky(d, std::max(top - 1, 2));
    for (int floor = 0; floor < floors; ++floor) {
        const int row = top + floor * high;
        const float broad = 2.5f - thin * float(isBroadBelow ? floors - 1 - floor : floor);
        const float inner = std::max(broad, 0.0f) * side, outer = -5 * side;
        const Spots body = d.Block(std::min(inner, outer), std::max(inner, outer), row, row + high - 1);
        d.Fill(body);
        d.Key({Drawing::At(outer + side * 0.3f, row)}, STONE);
        d.BirdsIn(body, isWhole ? 5 : 2);
    }
    Spots strand;
    for (int y = top - 1; y < d.Rows() - high + 2; ++y)
        strand.push_back(Drawing::At(side * 4.6f, y));
    d.Fill(strand);
    Mix(d, strand);
    for (int floor = 0; floor < floors; ++floor)
        Charge(d, Drawing::At(side * 4.6f, top + floor * high), BubbleIds::THUNDER);
    return Settle(d, BubbleIds::THUNDER);
}

Sketch NailsStorey(const Brief& brief) {
    constexpr Sketch (*LAYOUTS[])(const Brief&) = {NailsInRow, Ring, Ladder, TwoHeights};
    return LAYOUTS[LayoutOf(brief, IsForGreatFall(brief) ? 3 : 4)](brief);
}

} // namespace

Sketch DrawLightningNail(const Brief& brief) {
    if (!IsForGreatFall(brief))
        return Storeys(brief, 18, NailsStorey);
    Brief whole = brief;
    whole.rows = std::min(brief.rows, 17);
    return NailsStorey(whole);
}

} // namespace orbrush::levels
