// Two big areas of one colour each, with air between them, and bubbles of both colours as the only bridge.

#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/hard_layer.h"
#include "tools/levels/ideas/text_figures.h"
#include "tools/levels/journey.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int CEILING = 2; // rows
constexpr float WALL = 5.1f;

/// Where the two sides stand. `deep` goes from 0 at the ceiling to 1 at the lower edge, `off` counts the rows
/// from the middle of a pair.
struct Pairs {
    int high = 3; // rows of a pair
    std::function<float(float deep)> middle = [](float) { return 0.0f; };
    std::function<float(float deep, float off)> gap;   // from the middle to the inner edge
    std::function<float(float deep, float off)> reach; // from the middle to the outer edge
};

/// Two balloons beside each other.
Pairs Lungs(Drawing& d) {
    const float slim = d.random.Range(3.9f, WALL), belly = d.random.Range(0.35f, 0.65f);
    return {.gap = [](float, float) { return 0.8f; },
            .reach =
                [=](float deep, float) {
                    const float x = (deep - belly) / (deep > belly ? 1 - belly : belly);
                    return 2.2f + (slim - 2.2f) * std::sqrt(std::max(0.0f, 1 - x * x));
                }};
}

/// A free ladder: two slim posts, and rungs that get longer or shorter on the way down.
Pairs Ladder(Drawing& d) {
    const float above = d.random.Range(0.8f, 2.2f), below = 3.0f - above, slim = d.random.Range(2.2f, 2.8f);
    const auto gap = [=](float deep, float) { return above + (below - above) * deep; };
    return {.gap = gap, .reach = [=](float deep, float off) { return gap(deep, off) + slim; }};
}

/// Wings that meet in a knot, one pair below the other.
Pairs Bows(Drawing& d) {
    const float slope = d.random.Range(1.6f, 2.2f);
    return {.high = d.Rows() > 14 ? 4 : 5,
            .gap = [=](float, float off) { return 0.8f + std::max(0.0f, std::abs(off) - 0.5f) * slope; },
            .reach = [](float, float) { return 9.0f; }};
}

/// The gap runs across the whole board: one side grows where the other ends.
Pairs Slope(Drawing& d) {
    const float lean = d.random.Range(2.4f, 3.2f);
    return {.middle = [=](float deep) { return lean * (deep * 2 - 1); },
            .gap = [](float, float) { return 0.9f; },
            .reach = [](float, float) { return 5.2f; }};
}

void Bridge(Drawing& d, Spot s, int left, int right, bool isNearRight) {
    d.Key({s}, ColoredId(left, DoubleWith(right)));
    d.Counter({s}, isNearRight ? right : left);
}

Sketch DrawPairs(const Brief& brief, const Pairs& pairs) {
    const int count = std::max(2, (brief.rows - CEILING + pairs.high / 2) / pairs.high);
    Drawing d(brief, CEILING + count * pairs.high);
    const int shift = d.Pick(0, 5), apart = brief.colors > 3 ? 2 : 1;
    const HardLayer hard(d);
    auto colorOf = [&](int pair, bool isRight) { return d.Color(pair + shift + (isRight ? apart : 0)); };
    d.Ceiling(CEILING, CEILING, 0);
    std::vector<Spots> areas(size_t(count) * 2);
    d.sketch.canvas.ForEach([&](Spot s) {
        if (s.y < CEILING)
            return;
        const int pair = (s.y - CEILING) / pairs.high, row = (s.y - CEILING) % pairs.high;
        const float deep = float(s.y - CEILING) / float(d.Rows() - 1 - CEILING),
                    off = float(row) - float(pairs.high - 1) / 2, x = Canvas::U(s) - pairs.middle(deep);
        const bool isRight = x > 0;
        if (std::abs(x) > pairs.reach(deep, off))
            return;
        if (std::abs(x) >= pairs.gap(deep, off)) {
            d.Key({s}, isRight ? colorOf(pair, true) : hard.Paint(pair, colorOf(pair, false)));
            areas[size_t(pair * 2 + isRight)].push_back(s);
        } else if (row == pairs.high / 2) {
            Bridge(d, s, colorOf(pair, false), colorOf(pair, true), isRight);
        }
    });
    for (const Spots& area : areas)
        if (!area.empty())
            d.Bird(area[area.size() / 2]);
    return d.Finish();
}

/// Three strings of beads; each bead is tied to a neighbour on one side, in turn.
Sketch DrawBeads(const Brief& brief) {
    constexpr int HIGH = 3;
    const int count = std::max(2, (brief.rows - CEILING + 1) / HIGH);
    Drawing d(brief, CEILING + count * HIGH);
    const int shift = d.Pick(0, 5), longest = d.Pick(0, 2), turn = d.Pick(0, 1);
    const HardLayer hard(d);
    d.Ceiling(CEILING, CEILING, 0);
    for (int bead = 0; bead < count; ++bead) {
        const int top = CEILING + bead * HIGH;
        auto colorOf = [&](int string) { return d.Color(bead + string + shift); };
        auto isThere = [&](int string) { return bead + 1 < count || string == longest || longest == 1; };
        for (int string = 0; string < 3; ++string) {
            const float u = float(string - 1) * 4;
            if (!isThere(string))
                continue;
            const Spots body = d.Block(u - 1.1f, u + 1.1f, top, top + HIGH - 1);
            d.Key(body, string == 1 ? hard.Paint(bead, colorOf(1)) : colorOf(string));
            d.Bird(body[body.size() / 2]);
        }
        const int left = (bead + turn) % 2;
        if (isThere(left) && isThere(left + 1))
            for (Spot s : d.Block(float(left - 1) * 4 + 1.1f, float(left) * 4 - 1.1f, top + 1, top + 1))
                if (!d.Get(s))
                    Bridge(d, s, colorOf(left), colorOf(left + 1), false);
    }
    return d.Finish();
}

/// '=' is a bridge between the two colours that are nearest to it.
Sketch DrawnPairs(const Brief& brief, const TextFigure& figure) {
    Drawing d(brief, HungFigure::RowsFor(figure, brief));
    HungFigure pairs(d, figure);
    const HardLayer hard(d);
    Spots sides;
    pairs.ForEachColored([&](Spot s, int color) {
        d.Key({s}, d.Color(color));
        sides.push_back(s);
    });
    for (Spot bridge : pairs.Of("=")) {
        std::ranges::stable_sort(sides, {}, [&](Spot s) { return d.sketch.canvas.Distance(s, bridge); });
        const int near = d.Get(sides.front());
        const auto far = std::ranges::find_if(sides, [&](Spot s) { return d.Get(s) != near; });
        if (far != sides.end())
            Bridge(d, bridge, near, d.Get(*far), false);
    }
    pairs.ForEachColored([&](Spot s, int color) { d.Fill({s}, hard.Paint(color, d.Get(s))); });
    pairs.PlaceBirds();
    HangCrown(d, pairs.Top());
    return d.Finish();
}

constexpr int LAYOUTS = 5; // that aren't in the file

const std::vector<TextFigure>& Figures() {
    static const std::vector<TextFigure> figures = ReadFigures("two_for_one.txt", "=");
    return figures;
}

Sketch TwoForOneStorey(const Brief& brief) {
    Drawing measures(brief, brief.rows);
    if (const auto figure = FigureAfter(LAYOUTS, Figures(), brief))
        return DrawnPairs(brief, *figure);
    switch (LayoutOf(brief, LAYOUTS + int(Figures().size()))) {
    case 0:
        return DrawPairs(brief, Lungs(measures));
    case 1:
        return DrawPairs(brief, Bows(measures));
    case 2:
        return DrawBeads(brief);
    case 3:
        return DrawPairs(brief, Slope(measures));
    default:
        return DrawPairs(brief, Ladder(measures));
    }
}

} // namespace

Sketch DrawTwoForOne(const Brief& brief) {
    constexpr int HIGHEST = 14; // rows of one figure
    Drawing measures(brief, brief.rows);
    if (brief.finale || IsFeast(brief.level)) // whatever lets much fall at once
        return DrawPairs(brief, measures.Chance(0.6f) ? Slope(measures) : Bows(measures));
    return FigureAfter(LAYOUTS, Figures(), brief) ? Storeys(brief, HIGHEST, TwoForOneStorey)
                                                  : TwoForOneStorey(brief);
}

} // namespace orbrush::levels
