// Glue has a colour that stands nowhere else: the mushroom takes all of it, if it gets that colour.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// The last colour.
int Glue(const Drawing& d) {
    return d.Color(d.brief.colors - 1);
}
int Calm(const Drawing& d, int n) {
    return d.Color(n % (d.brief.colors - 1));
}

/// Rows from the top down to a line, in blocks: no colour but the glue holds everything.
void HangFromBlocks(Drawing& d, const std::function<float(float u)>& deep) {
    const int shift = d.Pick(0, 5);
    d.sketch.canvas.ForEach([&](Spot s) {
        const int row = s.y / 2;
        if (float(s.y) < deep(Canvas::U(s)))
            d.Fill({s}, Calm(d, shift + row + int(Canvas::U(s) + 8 + float(row) * 1.5f) / 3));
    });
    for (int bird = 0; bird < 2; ++bird)
        d.Bird(Drawing::At(-2.5f + 5 * float(bird), 1));
}

void Layer(Drawing& d, const Spots& body, int first) {
    for (Spot s : body)
        if (d.Get(s) == ANY_COLOR)
            d.Fill({s}, Calm(d, first + s.y / 3));
}

/// Below the tip of a thing; from its second stage on a cap must be opened first.
void HangMushroom(Drawing& d, float u) {
    const Spot low = d.Lowest(u), tip = Drawing::At(Canvas::U(low), std::min(low.y + 1, d.Rows() - 1));
    const int above = d.Get(low);
    Charge(d, tip, BubbleIds::MUSHROOM);
    if (d.brief.stage > Stage::TURNED)
        for (Spot s : d.sketch.canvas.Around(tip))
            if (!d.Get(s) && s.y > tip.y)
                d.Key({s}, Calm(d, above == Calm(d, 0)));
}
/// Baskets on strands of glue, at different heights.
Sketch GluedBaskets(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int baskets = 3, deepest = d.Pick(0, baskets - 1), ceiling = std::max(2, d.Rows() - 12);
    const float pitch = 11.0f / float(baskets);
    const Outline form = d.Choose(Baskets());
    HangFromBlocks(d, [&](float) { return float(ceiling); });
    for (int basket = 0; basket < baskets; ++basket) {
        const int top = ceiling + 2, bottom = d.Rows() - 3 - (basket == deepest ? 0 : d.Pick(1, 3));
        const float u = -5.5f + pitch * (float(basket) + 0.5f);
        const Spots body =
            d.Form(form, u, float(top + bottom) / 2, pitch / 2 - 0.4f, float(bottom - top + 1) / 2);
        d.Fill(body);
        Layer(d, body, basket);
        d.Rope(body, u, u + d.random.Range(-0.8f, 0.8f), Glue(d));
        d.BirdsIn(body, 2);
        if (basket == deepest)
            HangMushroom(d, u);
    }
    return Settle(d);
}

/// Strings of beads, joined by glue.
Sketch GluedBeads(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int strings = 3, chosen = d.Pick(0, 2), high = 5, beads = std::max(2, (d.Rows() - 3) / high);
    const float pitch = 11.0f / float(strings);
    const Outline bead = d.Choose({Ball, Box, Diamond, Boat, Heart, Wedge});
    HangFromBlocks(d, [](float) { return 2.0f; });
    for (int string = 0; string < strings; ++string) {
        const float u = -5.5f + pitch * (float(string) + 0.5f);
        for (int i = 0; i < beads; ++i) {
            const Spots body = d.Form(bead, u, float(5 + high * i), pitch / 2 - 0.6f, 1.1f);
            d.Fill(body, Calm(d, string + i));
            d.Key(d.Tie(d.Highest(body, u)), Glue(d));
            d.Bird(body[body.size() / 2]);
        }
        if (string == chosen)
            HangMushroom(d, u);
    }
    return Settle(d);
}

/// A slab that hangs on clamps, out of reach above it.
Sketch GluedSlab(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), upper = std::max(2, rows - 10), clamps = d.Pick(3, 4);
    HangFromBlocks(d, [&](float) { return float(upper); });
    const float middle = float(upper + rows - 1) / 2;
    Spots slab = d.Form(d.Choose({Box, Boat, Wedge, Ball, Cloud, Diamond}), 0, middle, 5.1f,
                        float(rows - 4 - upper) / 2);
    std::erase_if(slab, [upper](Spot s) { return s.y < upper + 2; });
    for (const Spots& part : {d.Block(-4, 4, upper + 2, upper + 2), slab}) {
        d.Fill(part);
        Layer(d, part, 0);
    }
    for (int i = 0; i < clamps; ++i) {
        const float u = -3.5f + 7.0f * float(i) / float(clamps - 1);
        d.Key(d.Block(u - 0.3f, u + 0.3f, upper, upper + 1), Glue(d));
    }
    HangMushroom(d, AnyColumn(d, 2.5f));
    d.BirdsIn(slab, 4);
    return Settle(d);
}

/// Boards glued to a post at each wall; the mushrooms hang below the posts.
Sketch GluedShelves(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const float shaft = d.random.Range(-0.8f, 0.8f);
    HangFromBlocks(d, [](float) { return 2.0f; });
    for (float side : {-1.0f, 1.0f}) {
        const int bottom = d.Rows() - d.Pick(3, 4);
        for (int y = 2; y <= bottom; ++y)
            d.Fill(d.Block(side > 0 ? 4.0f : -5.0f, side > 0 ? 5.0f : -4.0f, y, y),
                   Calm(d, y / 4 + (side > 0)));
        for (int y = side > 0 ? 3 : 4, i = 0; y < bottom; y += 4, ++i) {
            auto block = [&](float from, float to) {
                return d.Block(std::min(from, to), std::max(from, to), y, y + 1);
            };
            const Spots shelf = block(shaft + side * 0.9f, side * 2.9f);
            d.Fill(shelf, Calm(d, i));
            d.Key(block(side * 3, side * 3.9f), Glue(d));
            d.Bird(shelf[shelf.size() / 2]);
        }
    }
    HangMushroom(d, AnySide(d) * 4.5f);
    return Settle(d);
}

/// Pennants on a line that sags, slopes or rises, each with a clip of its own.
Sketch GluedPennants(const Brief& brief) {
    enum { SAGGING, RISING, SLOPING };
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), count = 4, kind = d.Pick(SAGGING, SLOPING), deepest = rows - 9;
    const float side = AnySide(d);
    auto line = [&](float u) { // how far the ceiling comes down
        const float x = std::abs(u) / 5, deep = kind == SAGGING  ? 1 - x
                                                : kind == RISING ? x
                                                                 : (u * side + 5) / 10;
        return 2 + std::round(deep * float(deepest));
    };
    HangFromBlocks(d, line);
    std::vector<float> columns;
    for (int i = 0; i < count; ++i) {
        const float u = -4.2f + 8.4f * float(i) / float(count - 1);
        const int top = int(line(u)) + 2, bottom = std::min(rows - 3, top + d.Pick(3, 5));
        const Spots body = d.Block(u - 0.8f, u + 0.8f, top, bottom);
        d.Fill(body, Calm(d, i));
        d.Key(d.Tie(d.Highest(body, u)), Glue(d));
        d.Bird(body[body.size() / 2]);
        columns.push_back(u);
    }
    HangMushroom(d, columns[size_t(d.Pick(0, count - 1))]);
    return Settle(d);
}

Sketch ItsOwnColor(const Brief& brief) {
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {GluedBaskets, GluedShelves, GluedSlab, GluedBeads,
                                                    GluedPennants};
    Sketch sketch = DRAWINGS[LayoutOf(brief, 5)](brief);
    sketch.colors = brief.colors - 1;
    return sketch;
}

} // namespace

Sketch DrawItsOwnColor(const Brief& brief) {
    return ItsOwnColor(brief);
}

} // namespace orbrush::levels
