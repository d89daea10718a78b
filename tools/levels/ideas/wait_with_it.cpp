// Whole layers in one colour each, with narrow places between them: the bubble that waits fits the next one.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/hard_layer.h"
#include "tools/levels/ideas/text_figures.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int TOP = 2; // rows of the ceiling

/// From above to below; each hangs from the one before.
using Layers = std::vector<Spots>;

void Add(Spots& spots, const Spots& more) {
    for (Spot s : more)
        if (std::ranges::find(spots, s) == spots.end())
            spots.push_back(s);
}

/// A strand of one or two rows and the plate that hangs on it.
Spots Plate(const Drawing& d, float neck, float left, float right, int top, int thick) {
    Spots plate = d.Block(neck - 0.6f, neck + 0.6f, top, top);
    Add(plate, d.Block(left, right, top + 1, top + thick));
    return plate;
}

/// Plates on one axis, each as wide as it likes.
std::vector<Layers> Spools(Drawing& d) {
    Layers layers;
    float u = d.random.Range(-1.5f, 1.5f);
    bool isWide = d.Chance(0.5f);
    for (int y = TOP; y + 2 < d.Rows(); y += 3, isWide = !isWide) {
        const float half = isWide ? d.random.Range(3.6f, 5.0f) : d.random.Range(1.6f, 2.6f);
        layers.push_back(Plate(d, u, u - half, u + half, y, 2));
    }
    return {layers};
}

/// A snake: each layer hangs on the other end. It gets wider or narrower on the way down.
std::vector<Layers> Meander(Drawing& d) {
    Layers layers;
    float side = AnySide(d);
    const float above = d.random.Range(2.2f, 4.6f), below = d.random.Range(3.2f, 4.6f),
                lean = d.random.Range(-1.0f, 1.0f) * (5 - std::max(above, below));
    for (int y = TOP; y + 2 < d.Rows(); y += 3, side = -side) {
        const float deep = float(y) / float(d.Rows()), half = above + (below - above) * deep;
        const float inner = std::min(above, half) - 0.5f; // below the layer before, too
        layers.push_back(Plate(d, lean + side * inner, lean - half, lean + half, y, 2));
    }
    return {layers};
}

/// Two strings of big lanterns or three of small ones, of unequal length.
std::vector<Layers> Lanterns(Drawing& d) {
    constexpr int HIGH = 4;
    std::vector<Layers> strings;
    const int count = d.Pick(2, 3), longest = d.Pick(0, count - 1);
    const float pitch = count == 3 ? 4.0f : 5.5f;
    const Outline form = d.Choose({Ball, Diamond, Box, Heart, Wedge, Boat});
    for (int string = 0; string < count; ++string) {
        const float u = pitch * (float(string) - float(count - 1) / 2);
        const int bottom = d.Rows() - (string == longest ? 0 : HIGH * d.Pick(0, 1));
        Layers& layers = strings.emplace_back();
        for (int y = TOP; y + HIGH <= bottom; y += HIGH) {
            Spots lantern = count == 3 ? Near(d, Drawing::At(u, y + 2), 1)
                                       : d.Form(form, u, float(y + 2), pitch / 2 - 0.7f, 1.6f);
            std::erase_if(lantern, [y](Spot s) { return s.y <= y; });
            Add(lantern, {Drawing::At(u, y)});
            layers.push_back(lantern);
        }
    }
    return strings;
}

/// Steps that lean to one wall, with a notch under each.
std::vector<Layers> Terraces(Drawing& d) {
    Layers layers;
    const float side = AnySide(d), shorter = d.random.Range(3.5f, 7.0f) / float(d.Rows());
    for (int y = TOP; y + 2 < d.Rows(); y += 3) {
        const float inner = -5 + float(y) * shorter;
        Spots layer = d.Block(side > 0 ? inner : -5.0f, side > 0 ? 5.0f : -inner, y + 1, y + 2);
        Add(layer, d.Block(side > 0 ? 3.4f : -5.0f, side > 0 ? 5.0f : -3.4f, y, y));
        layers.push_back(layer);
    }
    return {layers};
}

/// An hourglass or a bell; or a cake, for those who learn it.
std::vector<Layers> Goblet(Drawing& d) {
    Layers layers;
    const float shift = d.random.Range(-1.2f, 1.2f), waist = d.random.Range(0.1f, 0.7f),
                slope = 4.4f / std::max(waist, 1 - waist);
    const bool isCake = d.brief.level <= 10;
    for (int y = TOP; y < d.Rows(); y += 2) {
        Spots layer;
        for (int row = y; row < std::min(y + 2, d.Rows()); ++row) {
            const float deep = float(row) / float(d.Rows()),
                        half = isCake ? 5.5f - deep * 3.6f : 0.9f + std::abs(waist - deep) * slope;
            Add(layer, d.Block(shift * deep - half, shift * deep + half, row, row));
        }
        layers.push_back(layer);
    }
    return {layers};
}

std::vector<Layers> ChooseLayers(Drawing& d, int layout) {
    if (d.brief.level <= 10)
        return Goblet(d);
    switch (layout) {
    case 0:
        return Spools(d);
    case 1:
        return Lanterns(d);
    case 2:
        return Goblet(d);
    case 3:
        return Meander(d);
    default:
        return Terraces(d);
    }
}

Sketch DrawnLayers(const Brief& brief, const TextFigure& figure) {
    Drawing d(brief, HungFigure::RowsFor(figure, brief));
    HungFigure layers(d, figure);
    const HardLayer hard(d);
    layers.ForEachColored([&](Spot s, int color) { d.Key({s}, hard.Paint(color, d.Color(color))); });
    layers.PlaceBirds();
    HangCrown(d, layers.Top());
    return d.Finish();
}

} // namespace

Sketch DrawWaitWithIt(const Brief& brief) {
    constexpr int LAYOUTS = 5;
    static const std::vector<TextFigure> figures = ReadFigures("wait_with_it.txt");
    if (const auto figure = FigureAfter(LAYOUTS, figures, brief); figure && brief.level > 10)
        return DrawnLayers(brief, *figure);
    Drawing d(brief, std::max(brief.rows, 8));
    const int shift = d.Pick(0, 5);
    const HardLayer hard(d);
    for (int part = 0; part < 3; ++part) {
        const float left = -5.4f + 3.6f * float(part);
        const Spots ceiling = d.Block(left, left + 3.5f, 0, TOP - 1);
        d.Key(ceiling, d.Color(shift + part % 2));
        if (part != 1)
            d.Bird(ceiling[ceiling.size() / 2]); // the last ones
    }
    int body = 0;
    for (const Layers& layers : ChooseLayers(d, LayoutOf(brief, LAYOUTS + int(figures.size())))) {
        for (size_t i = 0; i < layers.size(); ++i) {
            for (Spot s : layers[i])
                d.Key({s}, hard.Paint(int(i), d.Color(int(i) + shift + 2 + body)));
            if (!layers[i].empty())
                d.Bird(layers[i][layers[i].size() * 2 / 3]);
        }
        ++body;
    }
    return d.Finish();
}

} // namespace orbrush::levels
