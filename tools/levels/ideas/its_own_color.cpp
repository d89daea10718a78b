// Glue has a colour that stands nowhere else: the mushroom takes all of it, if it gets that colour.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/text_figures.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush::levels {
namespace {

/// The last colour.
int Glue(const Drawing& d) {
    return d.Color(d.brief.colors - 1);
}
// Wraps over all colours but the last, which is left to Glue. With 4 colours, n = 3 comes back to
// colour 0. There must be at least two colours, or the remainder is taken by zero.
int Calm(const Drawing& d, int n) {
    return d.Color(n % (d.brief.colors - 1));
}

/// Rows from the top down to a line, in blocks, so that no colour there holds everything. That takes three.
void HangFromBlocks(Drawing& d, const std::function<float(float u)>& deep) {
    constexpr int SLAB = 6;
    // The random shift changes which colour the pattern begins with. Blocks are 3 wide and high if
    // there are more than three colours and it is no finale, otherwise 2.
    const int shift = d.Pick(0, 5), colors = std::max(3, d.brief.colors - 1),
              block = d.brief.colors > 3 && !d.brief.finale ? 3 : 2;
    const float left = -d.random.Range(2.0f, 4.5f), right = d.random.Range(2.0f, 4.5f);
    d.sketch.canvas.ForEach([&](Spot s) {
        const float u = Canvas::U(s), rows = deep(u);
        // A deep ceiling is thinned at the sides but keeps its two top rows and its last two
        // whole, so that things can still hang anywhere along the line. At a depth of 6 only rows
        // 2 and 3 are cut.
        const bool isBesideWaist =
            rows >= SLAB && s.y >= 2 && float(s.y) < rows - 2 && (u < left || u > right);
        if (float(s.y) < rows && !isBesideWaist)
            d.Fill({s},
                   d.Color((shift + s.y / block + int(u + 8 + float(s.y / block) * 1.5f) / block) % colors));
    });
    for (int bird = 0; bird < 2; ++bird)
        d.Bird(Drawing::At(-2.5f + 5 * float(bird), 1));
}

void Layer(Drawing& d, const Spots& body, int first) {
    // Bands of three rows. Only spots still without a colour of their own are painted, so the body
    // must be filled before, and whatever was set there already stays.
    for (Spot s : body)
        if (d.Get(s) == ANY_COLOR)
            d.Fill({s}, Calm(d, first + s.y / 3));
}

constexpr int PRACTICED = 40; // from this level on players know mushrooms

/// Once players know mushrooms, a cap must be opened first.
void HangMushroom(Drawing& d, Spot tip, int above) {
    Charge(d, tip, BubbleIds::MUSHROOM);
    if (d.brief.level > PRACTICED)
        for (Spot s : d.sketch.canvas.Around(tip))
            if (!d.Get(s) && s.y > tip.y)
                d.Key({s}, Calm(d, above == Calm(d, 0)));
}

/// Below the tip of a thing.
void HangMushroom(Drawing& d, float u) {
    // The thing must be filled and painted by now, since its lowest bubble is looked up here and
    // its colour decides that of the cap. Of several neighbours below it, the last one found
    // becomes the tip.
    const Spot low = d.Lowest(u);
    Spot tip = low;
    for (Spot s : d.sketch.canvas.Around(low))
        if (s.y > low.y)
            tip = s;
    HangMushroom(d, tip, d.Get(low));
}

/// Baskets on strands of glue, at different heights.
Sketch GluedBaskets(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 14));
    const int baskets = 3, deepest = d.Pick(0, baskets - 1), ceiling = std::max(4, d.Rows() - 10);
    const float pitch = 11.0f / float(baskets);
    const Outline form = d.Choose(Baskets());
    HangFromBlocks(d, [&](float) { return float(ceiling); });
    for (int basket = 0; basket < baskets; ++basket) {
        // The deepest basket ends at the third row from the bottom, which leaves one row for the
        // mushroom and one for its cap. The others end one to three rows higher.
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
    Drawing d(brief, std::max(brief.rows, 16));
    const int strings = 3, chosen = d.Pick(0, 2), high = 5, beads = (d.Rows() - 4) / high;
    const float pitch = 11.0f / float(strings);
    // Rows that don't make a whole bead go to the ceiling. With 16 rows there are two beads a
    // string and 2 rows left: the ceiling is 4 deep, and the beads have their middles in rows 7
    // and 12.
    const int rest = d.Rows() - 4 - beads * high;
    HangFromBlocks(d, [&](float) { return 2 + float(rest); });
    for (int string = 0; string < strings; ++string) {
        const float u = -5.5f + pitch * (float(string) + 0.5f);
        // From the top down, so that the upper bead is already there when the next one is tied.
        for (int i = 0; i < beads; ++i) {
            const Spots body = Near(d, Drawing::At(u, rest + 5 + high * i), 1);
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
    // Nothing of the slab may reach into the two rows below the ceiling: there only the clamps
    // hold it.
    std::erase_if(slab, [upper](Spot s) { return s.y < upper + 2; });
    // The straight strip gives each clamp something to grip, even where the form is narrow at its
    // top. Layer goes by rows, so strip and slab get the same bands where they overlap.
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

/// Long boards glued to a post at one wall; the mushroom hangs below it.
Sketch GluedShelves(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const float side = AnySide(d);
    const int ceiling = std::max(2, d.Rows() - 13), bottom = d.Rows() - 3, shift = d.Pick(0, 3);
    HangFromBlocks(d, [&](float) { return float(ceiling); });
    auto block = [&](float from, float to, int y) { // counted from the far wall
        // For the left wall the sign turns the ends round, hence min and max: 2.4 to 3.3 becomes
        // -3.3 to -2.4.
        return d.Block(std::min(from * side, to * side), std::max(from * side, to * side), y, y + 1);
    };
    // Each step adds three rows of post but only two of shelf. The empty row between shelves keeps
    // them from holding each other, so that each depends on its glue.
    for (int y = ceiling, i = shift; y < bottom; y += 3, ++i) {
        for (Spot s : d.Block(side > 0 ? 3.4f : -5.0f, side > 0 ? 5.0f : -3.4f, y, y + 2))
            d.Fill({s}, Calm(d, i));
        const Spots shelf = block(d.random.Range(-5.0f, -2.5f), 2.3f, y + 1);
        d.Fill(shelf, Calm(d, i + 1));
        d.Key(block(2.4f, 3.3f, y + 1), Glue(d));
        d.Bird(i % 2 ? shelf[shelf.size() / 2] : Drawing::At(side * 4, y + 1));
    }
    HangMushroom(d, side * 4);
    return Settle(d);
}

/// Pennants on a line that sags, slopes or rises, each with a clip of its own.
Sketch GluedPennants(const Brief& brief) {
    enum { SAGGING, RISING, SLOPING };
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), count = 3, kind = d.Pick(SAGGING, SLOPING), deepest = rows - 10;
    const float side = AnySide(d);
    auto line = [&](float u) { // how far the ceiling comes down
        // Runs from 0 to 1: deepest in the middle, at both walls, or at one wall. With 16 rows a
        // sagging line comes down 8 rows in the middle and 2 at five columns from it.
        const float x = std::abs(u) / 5, deep = kind == SAGGING  ? 1 - x
                                                : kind == RISING ? x
                                                                 : (u * side + 5) / 10;
        return 2 + std::round(deep * float(deepest));
    };
    HangFromBlocks(d, line);
    std::vector<float> columns;
    for (int i = 0; i < count; ++i) {
        const float u = -3.8f + 7.6f * float(i) / float(count - 1);
        // Two rows stay free above for the clip and two below for mushroom and cap. Even where the
        // line is deepest, at rows - 8, a pennant still gets four rows.
        const int top = int(line(u)) + 2, bottom = std::min(rows - 3, top + d.Pick(3, 5));
        const Spots body = d.Block(u - 1.1f, u + 1.1f, top, bottom);
        d.Fill(body, Calm(d, i));
        d.Key(d.Tie(d.Highest(body, u)), Glue(d));
        d.Bird(body[body.size() / 2]);
        columns.push_back(u);
    }
    HangMushroom(d, columns[size_t(d.Pick(0, count - 1))]);
    return Settle(d);
}

/// 'g' is glue, 'm' the mushroom.
Sketch DrawnGlue(const Brief& brief, const TextFigure& figure) {
    Drawing d(brief, HungFigure::RowsFor(figure, brief));
    HungFigure glued(d, figure);
    HangFromBlocks(d, [&](float) { return float(glued.Top()); });
    glued.ForEachColored([&](Spot s, int color) { d.Fill({s}, Calm(d, color)); });
    d.Key(glued.Of("g"), Glue(d));
    for (Spot s : glued.Of("b")) // after those of the ceiling, so that the glue isn't all
        d.Bird(s);
    // The figure names the mushroom's own spot, so no tip is searched for.
    for (Spot s : glued.Of("m"))
        HangMushroom(d, s, 0);
    return Settle(d);
}

Sketch ItsOwnColor(const Brief& brief) {
    static const std::vector<TextFigure> figures = ReadFigures("its_own_color.txt", "gm");
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {GluedBaskets, GluedShelves, GluedSlab, GluedBeads,
                                                    GluedPennants};
    constexpr int LAYOUTS = int(std::size(DRAWINGS));
    const auto figure = FigureAfter(LAYOUTS, figures, brief);
    // Drawings and figures share one count of layouts. The table has entries for the first five
    // only, so it may be asked only when there is no figure, and FigureAfter must go by the same
    // count.
    Sketch sketch =
        figure ? DrawnGlue(brief, *figure) : DRAWINGS[LayoutOf(brief, LAYOUTS + int(figures.size()))](brief);
    // One less, as in Calm: the glue's colour isn't counted.
    sketch.colors = brief.colors - 1;
    return sketch;
}

} // namespace

Sketch DrawItsOwnColor(const Brief& brief) {
    return ItsOwnColor(brief);
}

} // namespace orbrush::levels
