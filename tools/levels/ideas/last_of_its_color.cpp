// A colour that can be used up.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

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
        rareColor.resize(rare.size(), d.Get(things[i][0]));
    }
    // On the counter-board its bubbles lie all over the place.
    d.sketch.canvas.ForEach([&](Spot s) {
        if (d.Get(s) == ANY_COLOR && s.y > rows - IN_VIEW)
            others.push_back(s);
    });
    for (size_t i = 0; i < rare.size() && !others.empty(); ++i) {
        d.Counter({rare[i]}, brief.palette[size_t(d.Pick(0, colors - 1))]); // as mixed as the others
        size_t at = size_t(d.Pick(0, int(others.size()) - 1));
        d.Counter({others[at]}, rareColor[i]);
        others.erase(others.begin() + long(at));
    }
    for (int bird = 0; bird < 5; ++bird)
        d.BirdsIn(d.Block(-5 + float(bird) * 2, -3 + float(bird) * 2, 1, std::max(2, rows - 6)), 1);
    return d.Finish();
}

} // namespace

Sketch DrawLastOfItsColor(const Brief& brief) {
    return OneOrTwo(brief, LastOfItsColor);
}

} // namespace orbrush::levels
