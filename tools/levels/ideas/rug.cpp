// The rug: no birds, everything has to go, and all of it hangs from few areas at the top.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/text_figures.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush::levels {
namespace {

constexpr int RUG = 2; // rows

/// Few areas from wall to wall.
void LayRug(Drawing& d) {
    const int areas =
        std::min(2 + (d.brief.stage >= Stage::TURNED) + (d.brief.stage >= Stage::KEY), d.brief.colors);
    const float slant = d.random.Range(-0.8f, 0.8f);
    for (Spot s : d.Block(-5, 5, 0, RUG - 1))
        d.Key({s},
              d.Color(std::clamp(int((Canvas::U(s) + 5.2f + slant) / 10.4f * float(areas)), 0, areas - 1)));
}

/// Hangs a body on a neck, two colours a body.
void Hang(Drawing& d, const Spots& body, float u, float neck, int n) {
    d.Fill(body);
    const int top = d.Highest(body, u).y;
    d.Fill(d.Block(u - neck, u + neck, RUG, top));
    Stripe(d, d.Block(u - neck, u + neck, RUG, top), d.Color(n), d.Color(n + 1));
    Stripe(d, body, d.Color(n), d.Color(n + 1));
}

/// Tassels with free sight of the rug between them.
void Fringe(Drawing& d) {
    const int rows = d.Rows(), tassels = d.Pick(3, 4), widest = d.Pick(0, tassels - 1);
    const Outline form = d.Choose({Ball, Diamond, Heart, Wedge, Boat, Box});
    const float gap = d.random.Range(1.1f, 1.5f), room = 11 - gap * float(tassels - 1);
    float from = -5.5f;
    for (int i = 0; i < tassels; ++i) {
        const float width = room / (float(tassels) + 0.6f) * (i == widest ? 1.6f : 1);
        const float u = from + width / 2, bottom = float(rows - 1 - (i == widest ? 0 : d.Pick(0, 4)));
        Hang(d, d.Form(form, u, (3 + bottom) / 2, width / 2, (bottom - 3) / 2 + 0.4f), u, 0.6f, i + 2);
        from += width + gap;
    }
}

/// A stage: curtains gathered at both walls, and nothing between them.
void Theatre(Drawing& d) {
    const int rows = d.Rows(), tied = rows * 3 / 5;
    const float broad = d.random.Range(4.0f, 4.6f);
    for (float side : {-1.0f, 1.0f}) {
        const int bottom = rows - 1 - (side > 0 ? d.Pick(0, 2) : 0);
        for (int y = RUG; y <= bottom; ++y) {
            const float from = float(tied - y) / float(tied - RUG),
                        below = float(y - tied) / float(rows - tied);
            const float wide = y <= tied ? 1.5f + (broad - 1.5f) * from * from : 1.5f + 2 * std::sqrt(below);
            const Spots row = d.Block(side < 0 ? -5 : 5 - wide, side < 0 ? wide - 5 : 5, y, y);
            for (Spot s : row) // folds above and below a ribbon
                d.Fill({s}, d.Color(y == tied || y == tied + 1
                                        ? 1
                                        : 2 + (int((5 - std::abs(Canvas::U(s))) / 1.6f) + (y > tied)) % 2));
        }
    }
}

/// A great lamp on a short neck; past it one sees the rug.
void Lamp(Drawing& d) {
    const float half = d.random.Range(3.2f, 3.8f),
                u = AnySide(d) * (5.2f - half) * d.random.Range(0.3f, 1.0f);
    const Outline form = d.Choose({Ball, Heart, Diamond, Ring, Wedge, Cloud});
    const int top = RUG + 2, bottom = d.Rows() - 1;
    Hang(d, d.Form(form, u, float(top + bottom) / 2, half, float(bottom - top) / 2 + 0.1f), u, 0.6f, 2);
}

/// A dome with long arms.
void Jellyfish(Drawing& d) {
    const int rows = d.Rows(), top = RUG + 1, brim = top + std::max((rows - top) / 3, 2);
    const float u = AnyColumn(d, 1), half = d.random.Range(3.4f, 4.0f);
    const auto dome = [](float x, float y) { return x * x + (y - 1) * (y - 1) / 4 <= 1; };
    Hang(d, d.Form(dome, u, float(top + brim) / 2, half, float(brim - top) / 2 + 0.1f), u, 0.6f, 2);
    constexpr int ARMS = 3;
    for (int i = 0; i < ARMS; ++i) {
        const float at = u + (float(i) - 1) * (half - 0.8f);
        const int end = rows - 1 - (i == 1 ? 0 : d.Pick(0, 3));
        for (int y = brim + 1; y <= end; ++y) // they wave
            d.Fill(
                d.Block(at - 0.6f + std::sin(float(y)) * 0.5f, at + 0.6f + std::sin(float(y)) * 0.5f, y, y),
                d.Color(i + (y - brim - 1) / 3));
    }
}

/// It has slipped: all hangs at one wall and swings to the other.
void Swing(Drawing& d) {
    const float side = AnySide(d), thick = d.random.Range(2.6f, 3.4f);
    const int rows = d.Rows();
    for (int y = RUG; y < rows; ++y) {
        const float deep = float(y - RUG) / float(rows - 1 - RUG);
        const float from = 0.2f + (9.8f - thick) * deep * deep;
        const float left = side < 0 ? from - 5 : 5 - from - thick;
        for (Spot s : d.Block(left, left + thick, y, y))
            d.Fill({s}, d.Color(2 + (y - RUG) / 2));
    }
}

/// A slab with a shaft that leads to the rug.
void Shaft(Drawing& d) {
    const int rows = d.Rows(), kind = d.Pick(0, 2);
    const float mouth = d.random.Range(-1.5f, 1.5f),
                end = std::clamp(mouth + d.random.Range(-2.5f, 2.5f), -2.0f, 2.0f);
    const float width = d.random.Range(1.3f, 1.7f);
    const int left = rows - d.Pick(0, rows / 3), right = rows - (left == rows ? d.Pick(0, rows / 3) : 0);
    d.sketch.canvas.ForEach([&](Spot s) {
        const float deep = float(s.y) / float(rows - 1), u = Canvas::U(s);
        const float middle = end + (mouth - end) * deep;
        const float wide = width + (kind == 1 ? deep * 1.5f : kind == 2 ? std::sin(deep * 6) * 0.6f : 0);
        if (s.y >= RUG && std::abs(u - middle) >= wide && s.y < (u < middle ? left : right))
            d.Fill({s});
    });
}

constexpr void (*BELOW[])(Drawing&) = {Fringe, Theatre, Lamp, Shaft, Swing, Jellyfish};
constexpr int LAYOUTS = int(std::size(BELOW));

const std::vector<TextFigure>& Figures() {
    static const std::vector<TextFigure> figures = ReadFigures("rug.txt");
    return figures;
}

Sketch RugStorey(const Brief& brief) {
    const auto figure = FigureAfter(LAYOUTS, Figures(), brief);
    Drawing d(brief, figure ? RUG + int(figure->rows.size()) : std::max(brief.rows, 9));
    if (figure)
        HungFigure(d, *figure).Paint();
    else
        BELOW[LayoutOf(brief, LAYOUTS + int(Figures().size()))](d);
    LayRug(d);
    const bool isTiedToWalls = d.Get({0, RUG}) && d.Get({9, RUG});
    for (Spot s : d.Block(-5, 5, RUG, RUG)) // the counter-board shuts the ways there
        if (!d.Get(s) || (isTiedToWalls && std::abs(Canvas::U(s)) < 4))
            d.Counter({s}, BubbleIds::IRON);
    return d.Finish();
}

} // namespace

Sketch DrawRug(const Brief& brief) {
    return Storeys(brief, FigureAfter(LAYOUTS, Figures(), brief) ? 14 : 17, RugStorey);
}

} // namespace orbrush::levels
