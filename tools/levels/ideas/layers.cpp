// Ideas about what comes first: layers that open each other, and a colour that can be used up.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace orbrush::levels {
namespace {

/// In later levels one layer is chained or frozen.
class HardLayer {
public:
    // The content changes every three levels above 240: level 243 gives 243 / 3 = 81, which is
    // odd, so 4; level 246 gives 82, so 25. The hard layer is one of 1 to 3, so layer 0 stays
    // plain.
    explicit HardLayer(Drawing& d) : content(d.brief.level > 240 && d.brief.level / 3 % 2 ? 4 : 25) {
        if (d.brief.stage >= Stage::OBSTRUCTED)
            hard = d.Pick(1, 3);
    }
    // Packs colour and content into one number: colour 3 with content 25 becomes 325. Without a
    // hard layer, hard is -1, the same as Layers::AIR, so cells of air must be sorted out before
    // this is called.
    int Paint(int layer, int color) const { return layer == hard ? color * 100 + content : color; }

private:
    int content, hard = -1;
};

/// Layers that cover each other: 0 is the innermost. Their halves differ, else a single shot would take a
/// layer all around.
struct Layers {
    static constexpr int AIR = -1;
    // Both functions outlive the call that makes them, so the lambdas behind them have to capture
    // by value.
    std::function<int(Spot)> depth;
    std::function<bool(Spot)> isOtherHalf;
};

/// A form in a form in a form.
Layers Nested(Drawing& d, float u, float widest) {
    const Outline outline = d.Choose({Heart, Ball, Wedge, Diamond, Boat, Box});
    // The centre v sits in the upper part of the board, where rings have room to grow downwards. A
    // slim below 1 makes the rings narrower than they are high.
    const float v = float(d.Rows() - 1) * d.random.Range(0.25f, 0.42f), thick = d.random.Range(1.5f, 1.9f),
                slim = d.random.Range(0.8f, 1.15f), turn = d.random.Range(-0.7f, 0.7f);
    // The outermost size is limited by the rows left below the centre and by the width asked for,
    // whichever is less.
    const float farthest = std::min(float(d.Rows()) - v - 0.4f, widest / slim + 0.4f);
    return {[=](Spot s) {
                // Tries ever larger copies of the outline and stops at the first that holds the
                // spot. With thick 1.5 the sizes are 1.3, 2.8, 4.3 and 5.8, so a spot that only
                // the third one holds is in layer 2. The outline is asked only about points
                // between -1 and 1.
                int layer = 0;
                for (float size = 1.3f; layer < 9; size += thick, ++layer)
                    if (float x = (Canvas::U(s) - u) / size / slim, y = (float(s.y) - v) / size;
                        std::abs(x) <= 1 && std::abs(y) <= 1 && outline(x, y))
                        break;
                // Whole rings are dropped, never cut: if farthest is 6, layer 3 with its size of
                // 5.8 stays and layer 4 with 7.3 is air. A spot that no copy holds has layer 9 and
                // ends up as air in the same way.
                return float(layer) * thick + 1.3f <= farthest ? layer : Layers::AIR;
            },
            [=](Spot s) { return Canvas::U(s) - u + (float(s.y) - v) * turn > 0; }};
}

/// A pair of them side by side.
Layers Twins(Drawing& d) {
    // Each side draws its own outline and sizes, so the two needn't look alike. Column 0 parts
    // them, and a spot asks only the form on its own side.
    const Layers left = Nested(d, -2.9f, 2.5f), right = Nested(d, 2.9f, 2.5f);
    return {[=](Spot s) { return Canvas::U(s) < 0 ? left.depth(s) : right.depth(s); },
            [=](Spot s) { return Canvas::U(s) < 0 ? left.isOtherHalf(s) : right.isOtherHalf(s); }};
}

/// Chevrons, with a lower edge that follows them.
Layers Chevrons(Drawing& d) {
    const float slope = d.random.Range(0.5f, 1.3f), thick = d.random.Range(1.6f, 2.3f);
    const float u = d.random.Range(-1.5f, 1.5f), lowest = float(d.Rows()) - 0.5f;
    return {[=](Spot s) {
                // The distance from the tip counts as extra depth, so layers rise towards both
                // sides. With slope 1 and thick 2, a spot in row 4, three columns from u, has 7 /
                // 2 = 3 as its layer. Rows 0 and 1 are never air, so the drawing has something to
                // hang from.
                const float down = float(s.y) + std::abs(Canvas::U(s) - u) * slope;
                return down > lowest + 1 && s.y > 1 ? Layers::AIR : int(down / thick);
            },
            [=](Spot s) { return Canvas::U(s) > u; }};
}

/// Each colour covers the next.
Sketch RightOrder(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    const int kind = LayoutOf(brief, 4), shift = d.Pick(0, 5);
    // Layouts 0 and 2 both lead to the nested form.
    const Layers drawing = kind == 1   ? Chevrons(d)
                           : kind == 3 ? Twins(d)
                                       : Nested(d, d.random.Range(-1.2f, 1.2f), d.random.Range(3.8f, 6.5f));
    const HardLayer hard(d);
    std::vector<Spots> layers(30);
    d.sketch.canvas.ForEach([&](Spot s) {
        if (const int layer = drawing.depth(s); layer != Layers::AIR) {
            // Two steps on, the other half's layer n has the colour of layer n + 2 here, not that
            // of the adjoining n + 1.
            const bool isOther = brief.level > 10 && brief.colors > 3 && drawing.isOtherHalf(s);
            d.Key({s}, hard.Paint(layer, d.Color(layer + shift + (isOther ? 2 : 0))));
            layers[size_t(std::min(layer, 29))].push_back(s);
        } else if (s.y < 2) {
            // Air in the top two rows is filled, to give the form a ceiling.
            d.Fill({s});
        }
    });
    for (const Spots& layer : layers) // the innermost bird comes last
        if (!layer.empty())
            d.Bird(layer[size_t(d.Pick(0, int(layer.size()) - 1))]);
    return d.Finish();
}

/// Bodies made of tiers, each of which covers the one above it. Their tips differ in colour, so that there is
/// a place for the waiting bubble, too.
std::vector<Spots> TieredBodies(Drawing& d) {
    // LayoutOf chooses by position, so a changed order gives other bodies to the same levels.
    // KINDS must stay last, as it is the count.
    enum { CAKE, TOWERS, GOBLET, TERRACES, LAMPS, PAGODA, ARCH, LEANING, KINDS };
    const int rows = d.Rows(), kind = d.brief.level <= 10 ? CAKE : LayoutOf(d.brief, KINDS);
    const float side = d.Chance(0.5f) ? 1.0f : -1.0f, shift = d.random.Range(-1.2f, 1.2f),
                slim = d.random.Range(0.75f, 1.0f);
    // Builds a body row by row from the top, given its half width and its middle for each row.
    // Rows 0 and 1 are left to the ceiling in WaitWithIt.
    auto stack = [&](auto half, auto middle) {
        Spots body;
        for (int y = 2; y < rows; ++y) {
            const float deep = float(y) / float(rows);
            const Spots row = d.Block(middle(deep) - half(y, deep), middle(deep) + half(y, deep), y, y);
            body.insert(body.end(), row.begin(), row.end());
        }
        return body;
    };
    const auto straight = [&](float deep) { return shift * deep; };
    switch (kind) {
    case TOWERS: {
        std::vector<Spots> towers;
        const int count = d.Pick(2, 3), longest = d.Pick(0, count - 1);
        const float pitch = 11.0f / float(count);
        for (int i = 0; i < count; ++i) {
            // Two towers have a pitch of 5.5 and stand at -2.75 and 2.75. At least 0.6 is taken
            // off each half, which keeps a gap between neighbours.
            const float u = -5.5f + pitch * (float(i) + 0.5f), half = pitch / 2 - d.random.Range(0.6f, 1.1f);
            towers.push_back(d.Block(u - half, u + half, 2, rows - 1 - (i == longest ? 0 : d.Pick(2, 5))));
        }
        return towers;
    }
    case LAMPS: {
        std::vector<Spots> lamps;
        const Outline form = d.Choose({Ball, Diamond, Heart, Wedge, Boat});
        for (float u : {-2.9f, 2.9f}) {
            // Only the lamp on the chosen side reaches the last row, so the tips end at different
            // heights.
            const int bottom = rows - 1 - (u * side > 0 ? 0 : d.Pick(2, 3)), top = d.Pick(3, 4);
            lamps.push_back(d.Form(form, u, float(top + bottom) / 2, d.random.Range(2.0f, 2.6f),
                                   float(bottom - top) / 2));
        }
        return lamps;
    }
    case ARCH: {
        const float inner = d.random.Range(1.6f, 2.4f);
        const int top = 4, shorter = d.Pick(1, 4);
        // The lintel starts 0.1 beside each leg, so that no cell belongs to two bodies.
        return {d.Block(-5, shift - inner, 2, rows - 1 - (side > 0 ? shorter : 0)),
                d.Block(shift + inner, 5, 2, rows - 1 - (side < 0 ? shorter : 0)),
                d.Block(shift - inner + 0.1f, shift + inner - 0.1f, 2, top)};
    }
    case TERRACES:
        // The width shrinks every two rows while one edge stays at column 5 on the chosen side.
        // With 10 rows, row 5 counts as 4: the half width is (10 - 3.4) / 2 = 3.3 and the middle
        // 1.7. Both lambdas hold the same formula and must change together.
        return {stack([&](int y, float) { return (10 - float(y / 2 * 2) / float(rows) * 8.5f) / 2; },
                      [&](float deep) {
                          return side *
                                 (5 - (10 - std::floor(deep * float(rows) / 2) * 2 / float(rows) * 8.5f) / 2);
                      })};
    case PAGODA:
        // Rows 2 and 3 are narrow, 4 and 5 wide, and so on in turn.
        return {stack([&](int y, float) { return y / 2 % 2 ? 2.2f * slim : 4.6f * slim; }, straight)};
    case GOBLET:
        // Narrowest, at 1.4, a little below the middle of the board, and wider towards the top and
        // the foot.
        return {stack([&](int, float deep) { return 1.4f + std::abs(0.55f - deep) * 7 * slim; }, straight)};
    case LEANING:
        return {stack([&](int, float) { return 2.6f * slim; },
                      [&](float deep) { return side * (deep * 4.4f - 2.2f); })};
    default:
        return {stack([&](int, float deep) { return (5.5f - deep * 3.6f) * slim; }, straight)};
    }
}

Sketch WaitWithIt(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    const int shift = d.Pick(0, 5);
    HardLayer hard(d);
    // The ceiling takes colours shift and shift + 1; the first body starts with shift + 2 and so
    // stands out from both halves.
    for (int x = 0; x < 2; ++x)
        d.Key(d.Block(x ? 0.1f : -5.5f, x ? 5.5f : 0.0f, 0, 1), d.Color(shift + x));
    int body = 0;
    for (const Spots& cells : TieredBodies(d)) {
        if (cells.empty())
            continue;
        // A tier is two rows high, hence y / 2. Adding body moves each further body on by one
        // colour, which sets the tips apart even at equal height.
        for (Spot s : cells)
            d.Key({s}, hard.Paint(s.y / 2, d.Color(s.y / 2 + shift + 1 + body)));
        const Spots tie = d.Tie(d.Highest(cells, Canvas::U(cells[cells.size() / 2])));
        // This is the colour that the body has in rows 2 and 3.
        d.Key(tie, d.Color(shift + 2 + body));
        // Birds sit about a sixth, a half and five sixths of the way through the cells. Of 12
        // cells the last pick starts at 10 and may reach 12, so it is held at 11.
        for (size_t part : {1, 3, 5})
            d.Bird(cells[std::min(cells.size() - 1, cells.size() * part / 6 + size_t(d.Pick(0, 2)))]);
        ++body;
    }
    std::ranges::reverse(d.sketch.birds);
    return d.Finish();
}

/// Things that hang out of a full board, each of a colour that stands nowhere else: once gone, it never
/// comes again.
Sketch LastOfItsColor(const Brief& brief) {
    enum { LAMP, TRAY, NICHE, PAIR };
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), kind = LayoutOf(brief, 4), colors = std::min(brief.colors, 5);
    d.sketch.colors = colors;
    if (kind == PAIR && colors == 5) // there is no colour for the second
        kind = LAMP;
    d.Ceiling(rows - 6, rows - 4, 0);
    std::vector<Spots> things;
    auto hang = [&](float u, float half, float high) {
        Outline form =
            kind == TRAY ? d.Choose({Boat, Box, Wedge}) : d.Choose({Ball, Heart, Diamond, Boat, Wedge, Box});
        Spots thing = d.Form(form, u, float(rows - 1) - high, half, high);
        // Clearing comes before filling, or it would take the figure away again. The stem comes
        // last and bridges the cleared gap.
        d.Clear(d.Hull(thing)); // air all around
        d.Fill(thing);
        Spots stem = d.Tie(d.Highest(thing, u));
        thing.insert(thing.end(), stem.begin(), stem.end());
        things.push_back(thing);
    };
    switch (kind) {
    case NICHE:
        for (float side : {-1.0f, 1.0f})
            Curtain(d, side, d.random.Range(0.5f, 1.5f), rows - d.Pick(1, 4));
        hang(AnyColumn(d, 0.5f), d.random.Range(2.0f, 2.4f), 2);
        break;
    case LAMP:
        hang(AnyColumn(d, 2.5f), d.random.Range(2.0f, 2.9f), 2);
        break;
    case PAIR:
        // Centres lie between 2.5 and 3.5 from the middle, so with a half of 1.5 the two never
        // meet.
        hang(-3.5f + d.random.Unit(), 1.5f, d.random.Range(1.5f, 2.0f));
        hang(3.5f - d.random.Unit(), 1.5f, d.random.Range(1.5f, 2.0f));
        break;
    case TRAY:
        hang(0, d.random.Range(4.0f, 5.1f), 1);
    }
    Spots others, rare;
    std::vector<int> rareColor;
    for (size_t i = 0; i < things.size(); ++i) {
        d.Key(things[i], brief.palette[size_t(colors) + i]);
        rare.insert(rare.end(), things[i].begin(), things[i].end());
        // resize gives the colour only to the new entries. After things of 8 and 10 cells, the
        // first 8 entries still hold the first colour.
        rareColor.resize(rare.size(), d.Get(things[i][0]));
    }
    // On the counter-board its bubbles lie all over the place.
    d.sketch.canvas.ForEach([&](Spot s) {
        // Only fillers in the lowest rows, within IN_VIEW, can receive a rare colour.
        if (d.Get(s) == ANY_COLOR && s.y > rows - IN_VIEW)
            others.push_back(s);
    });
    for (size_t i = 0; i < rare.size() && !others.empty(); ++i) {
        d.Counter({rare[i]}, brief.palette[size_t(d.Pick(0, colors - 1))]); // as mixed as the others
        size_t at = size_t(d.Pick(0, int(others.size()) - 1));
        d.Counter({others[at]}, rareColor[i]);
        // Each filler is used once, and the loop ends early when none is left.
        others.erase(others.begin() + long(at));
    }
    for (int bird = 0; bird < 5; ++bird)
        d.BirdsIn(d.Block(-5 + float(bird) * 2, -3 + float(bird) * 2, 1, std::max(2, rows - 6)), 1);
    return d.Finish();
}

} // namespace

Sketch DrawRightOrder(const Brief& brief) {
    constexpr int HIGHEST = 17; // one drawing is seen better than two
    // The brief is const, so the lower row count goes into a copy.
    Brief single = brief;
    single.rows = std::min(brief.rows, HIGHEST);
    return RightOrder(single);
}
Sketch DrawWaitWithIt(const Brief& brief) {
    return OneOrTwo(brief, WaitWithIt);
}
Sketch DrawLastOfItsColor(const Brief& brief) {
    return OneOrTwo(brief, LastOfItsColor);
}

} // namespace orbrush::levels
