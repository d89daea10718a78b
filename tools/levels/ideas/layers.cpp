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
    explicit HardLayer(Drawing& d) : content(d.brief.level > 240 && d.brief.level / 3 % 2 ? 4 : 25) {
        if (d.brief.stage >= Stage::OBSTRUCTED)
            hard = d.Pick(1, 3);
    }
    int Paint(int layer, int color) const { return layer == hard ? color * 100 + content : color; }

private:
    int content, hard = -1;
};

/// How deep a place lies in a drawing of layers: 0 is the innermost. Below 0 is air.
using Depth = std::function<int(Spot)>;

/// A form in a form in a form.
Depth Nested(Drawing& d) {
    Outline outline = d.Choose({Heart, Ball, Wedge, Diamond, Cloud, Boat});
    float u = d.random.Range(-1.2f, 1.2f), v = float(d.Rows() - 1) * d.random.Range(0.25f, 0.36f);
    float thick = d.random.Range(1.5f, 1.9f);
    float farthest = float(d.Rows()) - v - 0.4f;
    return [=](Spot s) {
        int layer = 0;
        for (float size = 1.3f; layer < 9; size += thick, ++layer)
            if (float x = (Canvas::U(s) - u) / size, y = (float(s.y) - v) / size;
                std::abs(x) <= 1 && std::abs(y) <= 1 && outline(x, y))
                break;
        return float(layer) * thick + 1.3f <= farthest || s.y < 2 ? layer : -1;
    };
}

/// Arcs: around a place at the top they hang like garlands, around one at the bottom they are a rainbow.
Depth Arcs(Drawing& d) {
    bool isRainbow = d.Chance(0.5f);
    float u = d.random.Range(-2.0f, 2.0f),
          v = isRainbow ? float(d.Rows()) + 0.5f : d.random.Range(-2.0f, 0.5f);
    float thick = d.random.Range(1.5f, 2.1f), widest = float(d.Rows()) - 0.6f - v;
    return [=](Spot s) {
        float far = std::hypot(Canvas::U(s) - u, (float(s.y) - v) * 0.95f);
        if (isRainbow)
            return far < 2.6f ? -1 : int((far - 2.6f) / thick);
        return far > widest && s.y > 1 ? -1 : int(far / thick);
    };
}

/// Chevrons, slopes and steps, with a lower edge that follows them.
Depth Stripes(Drawing& d) {
    int kind = d.Pick(0, 2);
    float slope = d.random.Range(0.4f, 0.9f) * (d.Chance(0.5f) ? 1.0f : -1.0f),
          thick = d.random.Range(1.6f, 2.3f);
    float u = d.random.Range(-1.5f, 1.5f), lowest = float(d.Rows()) - 0.5f;
    return [=](Spot s) {
        float x = Canvas::U(s) - u;
        float rise = kind == 0   ? std::abs(x) * std::abs(slope)
                     : kind == 1 ? (5 + x * (slope < 0 ? -1.0f : 1.0f)) * std::abs(slope) * 0.7f
                                 : std::floor(std::abs(x + 6) / 2.8f) * 1.3f;
        float down = float(s.y) + rise;
        return down > lowest + 1 && s.y > 2 ? -1 : int(down / thick);
    };
}

/// Each colour covers the next.
Sketch RightOrder(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    int kind = LayoutOf(brief, 8), shift = d.Pick(0, 5);
    Depth depth = kind == 7 ? Stripes(d) : kind % 2 ? Arcs(d) : Nested(d);
    // The halves differ, else a single shot would take a layer all around.
    float turn = d.random.Range(-0.7f, 0.7f), middle = float(d.Rows()) * 0.35f;
    auto isOtherHalf = [&](Spot s) {
        return brief.level > 10 && Canvas::U(s) + (float(s.y) - middle) * turn > 0;
    };
    HardLayer hard(d);
    std::vector<Spots> layers(30);
    d.sketch.canvas.ForEach([&](Spot s) {
        if (int layer = depth(s); layer >= 0) {
            d.Key({s}, hard.Paint(layer, d.Color(layer + shift + (isOtherHalf(s) ? 2 : 0))));
            layers[size_t(std::min(layer, 29))].push_back(s);
        }
    });
    for (const Spots& layer : layers) // the innermost bird comes last
        if (!layer.empty())
            d.Bird(layer[size_t(d.Pick(0, int(layer.size()) - 1))]);
    return d.Finish();
}

/// A cake upside down: each tier covers the one above it. Later the tiers are laid in bricks.
Sketch WaitWithIt(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    int rows = d.Rows(), kind = LayoutOf(brief, 5), shift = d.Pick(0, 5), tier = 0;
    HardLayer hard(d);
    int bricks = brief.level <= 10 ? 1 : d.Pick(2, 3);
    float u = d.random.Range(-1.2f, 1.2f), slant = d.random.Range(-0.8f, 0.8f),
          slim = d.random.Range(0.7f, 1.0f);
    for (int top = 0; top < rows; ++tier) {
        int high = rows - top < 4 ? rows - top : 2;
        float deep = float(top) / float(rows);
        float half = kind == 0   ? 5.5f - deep * 3.2f                // a cake
                     : kind == 1 ? (tier % 2 ? 3.4f : 5.2f)          // a pagoda
                     : kind == 2 ? 2.6f + std::abs(0.45f - deep) * 5 // a goblet
                     : kind == 3 ? 5.5f - deep * deep * 3.5f         // a bowl
                                 : 4.0f;                             // a leaning tower
        float middle = tier == 0 ? 0 : kind == 4 ? slant * (deep * 4 - 1) : u * deep;
        half = tier == 0 ? 5.5f : half * slim;
        Spots layer = d.Block(middle - half, middle + half, top, top + high - 1);
        int pieces = half > 3 ? bricks : std::min(bricks, 2);
        for (Spot s : layer) {
            float along =
                (Canvas::U(s) - middle + half) / (2 * half) * float(pieces) + (tier % 2 ? 0.5f : 0.0f);
            d.Key({s}, hard.Paint(tier, d.Color(tier + shift + (pieces > 1 ? int(along) * 2 : 0))));
        }
        d.Bird(layer[layer.size() / 2 + size_t(d.Pick(-2, 2))]);
        if (half > 4)
            d.Bird(layer[size_t(d.Pick(1, 3))]);
        top += high;
    }
    std::reverse(d.sketch.birds.begin(), d.sketch.birds.end());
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

Sketch DrawRightOrder(const Brief& brief) {
    return OneOrTwo(brief, RightOrder);
}
Sketch DrawWaitWithIt(const Brief& brief) {
    return OneOrTwo(brief, WaitWithIt);
}
Sketch DrawLastOfItsColor(const Brief& brief) {
    return OneOrTwo(brief, LastOfItsColor);
}

} // namespace orbrush::levels
