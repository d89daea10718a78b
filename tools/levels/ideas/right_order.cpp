// Layers that open each other, one colour each.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/hard_layer.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int AIR = -1;
/// The number of the layer to which a place belongs, or AIR.
using Depth = std::function<int(Spot)>;

/// Six-sided rings around a place: the only ones that are whole on this grid, however thin.
Depth RingsAround(const Drawing& d, Spot middle, int thick) {
    return [canvas = d.sketch.canvas, middle, thick](Spot s) { return canvas.Distance(s, middle) / thick; };
}

int Thickness(Drawing& d) {
    return d.Rows() > 11 ? d.Pick(1, 2) : 1;
}

/// Bowls in each other, hanging from the top.
Depth Bowls(Drawing& d) {
    const float u = AnyColumn(d, 1.5f), slim = d.random.Range(0.2f, 0.4f);
    const Depth rings = RingsAround(d, Drawing::At(u, 0), Thickness(d));
    return [=, rows = d.Rows()](Spot s) {
        const float below = float(s.y) - float(rows) * 0.5f;
        return s.y > 1 && std::abs(Canvas::U(s) - u) > 5.2f - std::max(0.0f, below) * slim * 1.6f ? AIR
                                                                                                  : rings(s);
    };
}

/// A rainbow around an upper corner.
Depth Corner(Drawing& d) {
    const float side = AnySide(d);
    const int farthest = d.Rows() - 1;
    const Depth steps = RingsAround(d, Drawing::At(side * 4.5f, 0), 1);
    return [=](Spot s) {
        return steps(s) > farthest || (s.y > farthest * 2 / 3 && Canvas::U(s) * side < -2) ? AIR
                                                                                           : steps(s) / 2;
    };
}

/// A cave: the colour around the hollow opens the one behind it.
Depth Cave(Drawing& d) {
    const int hollow = d.Pick(2, 3);
    const Depth steps = RingsAround(d, Drawing::At(AnyColumn(d, 2), d.Rows() - 1), 1);
    return [=, thick = Thickness(d)](Spot s) {
        return steps(s) < hollow ? AIR : 30 - (steps(s) - hollow) / thick;
    };
}

/// Chevrons along the slanted rows of bubbles, with one tip or two. Some hang as a slim pennant, some lose
/// their tip.
Depth Chevrons(Drawing& d, bool isPair) {
    const float u = isPair ? 2.5f : float(d.Pick(-1, 1)), thick = 2.0f * float(Thickness(d));
    const float half = isPair || d.Chance(0.5f) ? 9.0f : d.random.Range(3.0f, 4.0f);
    const float lowest = float(d.Rows()) + (isPair ? 0.0f : half > 5 ? float(d.Pick(2, 7)) : 3.0f);
    return [=](Spot s) {
        const float aside = std::abs((isPair ? std::abs(Canvas::U(s)) : Canvas::U(s)) - u);
        const float down = float(s.y) + aside * 2;
        return s.y > 1 && (down > lowest || aside > half) ? AIR : int((down + 0.01f) / thick);
    };
}

/// A leaning flag of slanted stripes: the lowest corner comes first.
Depth Flag(Drawing& d) {
    const float side = AnySide(d), half = d.random.Range(3.0f, 3.8f);
    return [=, rows = float(d.Rows())](Spot s) {
        const float x = Canvas::U(s) * side, middle = (float(s.y) / rows - 0.5f) * 3;
        return std::abs(x - middle) < half || s.y < 2 ? int((float(s.y) + (x + 5) * 2 + 0.01f) / 4) : AIR;
    };
}

/// Below this the board is only its bar.
constexpr int BAR = 2;

/// An eye that looks down from the bar: its inner rings are whole, the outer ones hang by themselves.
Depth Eye(Drawing& d) {
    const Spot middle = Drawing::At(AnyColumn(d, 1.5f), d.Pick(3, 4));
    const int farthest = d.Rows() - 1 - middle.y;
    const Depth rings = RingsAround(d, middle, 1);
    return [=](Spot s) {
        const bool isCorner = s.y >= BAR && s.y < middle.y && rings(s) > 4;
        return rings(s) > farthest || isCorner ? AIR : 30 - rings(s);
    };
}

/// A lamp of level bands, in one of many outlines.
Depth Bands(Drawing& d) {
    const Outline form = d.Choose({Diamond, Ball, Boat, Heart, Wedge, Ball, Box, Cloud});
    const float half = d.random.Range(3.2f, 5.0f), u = AnyColumn(d, 5 - half), stem = 1.1f;
    const float high = float(d.Rows() - 1 - BAR) / 2;
    return [=, thick = Thickness(d)](Spot s) {
        const float x = (Canvas::U(s) - u) / half, y = (float(s.y - BAR) - high) / high;
        const bool isIn = std::abs(x) <= 1 && y >= -1 && form(x, y);
        return isIn || (s.y >= BAR && y < 0 && std::abs(x * half) < stem) ? s.y / thick : AIR;
    };
}

/// Boxes in each other, open at the top.
Depth Boxes(Drawing& d) {
    const float half = d.random.Range(3.6f, 5.1f), u = AnyColumn(d, 5.1f - half);
    const int tallest = d.Rows() - 1;
    return [=, thick = Thickness(d)](Spot s) {
        const int aside = int((half - std::abs(Canvas::U(s) - u) + 0.3f) / 1.0f);
        if (std::abs(Canvas::U(s) - u) > half)
            return AIR;
        return 30 - std::min(aside, (tallest - s.y) / thick);
    };
}

/// Two bowls side by side, one deeper; the outer rings go around both.
Depth TwoBowls(Drawing& d) {
    const float side = AnySide(d), apart = d.random.Range(2.5f, 3.5f);
    const int deep = d.Rows() - 1, flat = deep * 2 / 3;
    const Depth left = RingsAround(d, Drawing::At(-side * apart, 0), 1);
    const Depth right = RingsAround(d, Drawing::At(side * apart, 0), 1);
    return [=](Spot s) {
        const bool isLeft = Canvas::U(s) * side < 0;
        const int ring = isLeft ? left(s) : right(s);
        const float aside = std::abs(std::abs(Canvas::U(s)) - apart);
        return ring > (isLeft ? deep : flat) || (s.y >= BAR && aside > 2.2f) ? AIR : ring / 2;
    };
}

Depth ChooseLayers(Drawing& d) {
    switch (LayoutOf(d.brief, 8)) {
    case 0:
        return Bowls(d);
    case 1:
        return Bands(d);
    case 2:
        return Chevrons(d, d.Chance(0.5f));
    case 3:
        return Boxes(d);
    case 4:
        return Cave(d);
    case 5:
        return Eye(d);
    case 6:
        return d.Chance(0.5f) ? Corner(d) : Flag(d);
    default:
        return TwoBowls(d);
    }
}

} // namespace

Sketch DrawRightOrder(const Brief& brief) {
    constexpr int HIGHEST = 17; // one drawing is seen better than two
    Drawing d(brief, std::clamp(brief.rows, 8, HIGHEST));
    const int shift = d.Pick(0, 5);
    const Depth depth = ChooseLayers(d);
    const HardLayer hard(d);
    std::vector<Spots> layers(31);
    d.sketch.canvas.ForEach([&](Spot s) {
        if (const int layer = depth(s); layer != AIR) {
            d.Key({s}, hard.Paint(layer, d.Color(layer + shift)));
            layers[size_t(std::min(layer, 30))].push_back(s);
        } else if (s.y < 2) {
            d.Fill({s});
        }
    });
    for (const Spots& layer : layers) // the innermost bird comes last
        if (!layer.empty())
            d.Bird(layer[size_t(d.Pick(0, int(layer.size()) - 1))]);
    return d.Finish();
}

} // namespace orbrush::levels
