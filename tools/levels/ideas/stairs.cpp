// Stairs that hang from their highest step: the lower ones hide where the upper are tied.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/text_figures.h"

#include <algorithm>
#include <iterator>

namespace orbrush::levels {
namespace {

constexpr int SKY = 2; // rows above the stairs

struct Step {
    float from, to;  // columns, from the wall of this side
    float riser;     // where it hangs from the one above
    int top, bottom; // of its tread
};

Spots Tread(const Drawing& d, float side, const Step& step) {
    return side < 0 ? d.Block(step.from - 5, step.to - 5, step.top, step.bottom)
                    : d.Block(5 - step.to, 5 - step.from, step.top, step.bottom);
}

/// In one colour. On the counter-board a step doesn't fall with the one above it.
void Pave(Drawing& d, const Spots& tread, int n) {
    const float middle = (Canvas::U(tread.front()) + Canvas::U(tread.back())) / 2;
    d.Fill(tread, d.Color(n));
    d.Nail(Drawing::At(middle, tread.front().y));
}

/// The highest first, as the others hang on it. Each has a colour of its own, and so has what holds it.
void Build(Drawing& d, float side, const std::vector<Step>& steps) {
    for (size_t i = 0; i < steps.size(); ++i) {
        const Spots tread = Tread(d, side, steps[i]);
        if (tread.empty())
            continue;
        const float riser = (5 - steps[i].riser) * side;
        Pave(d, tread, int(i));
        if (const Spots tie = d.Rope(tread, riser, riser, d.Color(int(i) + 1)); !tie.empty())
            d.Nail(tie.back());
        d.BirdIn(tread);
    }
}

/// Where the n-th of so many steps begins.
int TopOf(const Drawing& d, int n, int steps) {
    return SKY + (d.Rows() - SKY) * n / steps;
}

/// Down from one wall to the other.
void Flight(Drawing& d) {
    const int steps = std::clamp((d.Rows() - SKY) / 3, 3, 5);
    const float wide = 10.0f / float(steps) + d.random.Range(1.0f, 1.6f);
    std::vector<Step> flight;
    for (int i = 0; i < steps; ++i) {
        const float from = (10 - wide) * float(i) / float(steps - 1);
        flight.push_back(
            {from, from + wide, from + 0.5f, TopOf(d, i, steps) + 1, TopOf(d, i + 1, steps) - 1});
    }
    Build(d, AnySide(d), flight);
}

/// There and back again, like the stairs behind a house.
void FireEscape(Drawing& d) {
    const int steps = std::clamp((d.Rows() - SKY) / 3, 3, 5);
    std::vector<Step> flights;
    for (int i = 0; i < steps; ++i) {
        const float wide = d.random.Range(5.8f, 7.6f), from = i % 2 ? 10 - wide : 0;
        const int bottom = TopOf(d, i + 1, steps) - 1;
        flights.push_back({from, from + wide, i % 2 ? from + 1 : from + wide - 1, bottom - 1, bottom});
    }
    Build(d, AnySide(d), flights);
}

/// From a landing in the middle down to both walls.
void Perron(Drawing& d) {
    const int steps = std::clamp((d.Rows() - SKY) / 3, 3, 4);
    std::vector<Step> flight;
    const float wide = 2.6f;
    for (int i = 0; i < steps; ++i) {
        const float to = i ? 5 - (5 - wide) * float(i) / float(steps - 1) + 0.4f : 6.5f;
        flight.push_back({std::max(to - wide, 0.0f), to, i ? to - 0.5f : 5, TopOf(d, i, steps) + 1,
                          TopOf(d, i + 1, steps) - 1});
    }
    Build(d, -1, flight);
    flight.erase(flight.begin());
    Build(d, 1, flight);
}

/// From both walls down to a stage in the middle, which hangs on both flights.
void Amphitheatre(Drawing& d) {
    const int steps = std::clamp((d.Rows() - SKY) / 3, 3, 4);
    const float wide = 2.6f, last = 2.4f;
    std::vector<Step> flight;
    for (int i = 0; i + 1 < steps; ++i) {
        const float from = last * float(i) / float(steps - 1);
        flight.push_back(
            {from, from + wide, from + 0.5f, TopOf(d, i, steps) + 1, TopOf(d, i + 1, steps) - 1});
    }
    Build(d, 1, flight);
    flight.push_back({last, 10 - last, last + 1, TopOf(d, steps - 1, steps) + 1, d.Rows() - 1});
    Build(d, -1, flight);
    const Spots stage = Tread(d, -1, flight.back());
    if (const Spots tie = d.Rope(stage, 4 - last, 4 - last, d.Color(steps)); !tie.empty())
        d.Nail(tie.back());
}

/// To the left and right of a pole in turn.
void Spiral(Drawing& d) {
    const int steps = std::clamp((d.Rows() - SKY) / 3, 3, 6);
    std::vector<Step> winding;
    for (int i = 0; i < steps; ++i) {
        const float wide = d.random.Range(3.2f, 4.6f), from = i % 2 ? 5.6f - wide : 4.4f;
        const int bottom = TopOf(d, i + 1, steps) - 1;
        winding.push_back({from, from + wide, 5, bottom - 1, bottom});
    }
    Build(d, AnySide(d), winding);
}

/// Of stone, each step broader than the one above it; a short neck holds them all.
void Pyramid(Drawing& d) {
    const int steps = std::clamp((d.Rows() - SKY - 2) / 2, 3, 7), top = SKY + 2;
    const bool isWhole = d.Chance(0.5f);
    const float side = AnySide(d), narrow = 2, broad = isWhole ? 10 : 8;
    for (int i = 0; i < steps; ++i) {
        const float wide = narrow + (broad - narrow) * float(i) / float(steps - 1);
        const float from = isWhole ? 5 - wide / 2 : 0;
        const int first = top + (d.Rows() - top) * i / steps, last = top + (d.Rows() - top) * (i + 1) / steps;
        const Spots tread = Tread(d, side, {from, from + wide, 0, first, last - 1});
        Pave(d, tread, i);
        if (i == 0) {
            const float neck = (5 - from - wide / 2) * side;
            const Spots tie = d.Block(neck - 0.6f, neck + 0.6f, SKY, top - 1);
            d.Key(tie, d.Color(1));
            for (Spot s : tie)
                d.Nail(s);
        }
        d.BirdIn(tread);
    }
}

/// Whole areas of one colour that touch.
std::vector<Spots> AreasOf(const Drawing& d, const Spots& cells) {
    std::vector<Spots> areas;
    Spots done;
    for (Spot first : cells) {
        if (std::ranges::find(done, first) != done.end())
            continue;
        Spots area{first};
        for (size_t i = 0; i < area.size(); ++i)
            for (Spot n : d.sketch.canvas.Around(area[i]))
                if (d.Get(n) == d.Get(first) && std::ranges::find(area, n) == area.end())
                    area.push_back(n);
        done.insert(done.end(), area.begin(), area.end());
        areas.push_back(area);
    }
    return areas;
}

/// On the counter-board each colour of the figure holds by itself.
Sketch DrawnStairs(const Brief& brief, const TextFigure& figure) {
    Drawing d(brief, HungFigure::RowsFor(figure, brief));
    HungFigure stairs(d, figure);
    stairs.Paint();
    for (const Spots& area : AreasOf(d, stairs.Of("123456b")))
        d.Nail(d.Highest(area, 0));
    HangCrown(d, stairs.Top());
    return d.Finish();
}

Sketch StairsStorey(const Brief& brief) {
    constexpr void (*STAIRS[])(Drawing&) = {Flight, Pyramid, FireEscape, Perron, Amphitheatre, Spiral};
    constexpr int LAYOUTS = int(std::size(STAIRS));
    static const std::vector<TextFigure> figures = ReadFigures("stairs.txt");
    if (const auto figure = FigureAfter(LAYOUTS, figures, brief))
        return DrawnStairs(brief, *figure);
    Drawing d(brief, std::max(brief.rows, 11));
    d.Ceiling(SKY, SKY, 1);
    STAIRS[LayoutOf(brief, LAYOUTS + int(figures.size()))](d);
    return d.Finish();
}

} // namespace

Sketch DrawStairs(const Brief& brief) {
    return Storeys(brief, 18, StairsStorey);
}

} // namespace orbrush::levels
