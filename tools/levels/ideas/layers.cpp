// Ideas about what comes first: layers that open each other, and a colour that can be used up.

#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int HIGHEST = 14;

/// Layers around a heart, or stripes, or steps: each colour covers the next.
Sketch RightOrder(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = d.Rows(), kind = d.Pick(0, 4);
    float u = d.random.Range(-3.0f, 3.0f), v = float(rows) * d.random.Range(-0.1f, 0.45f);
    float thick = brief.stage == Stage::ALONE ? 1.7f : d.random.Range(1.4f, 2.1f);
    float slope = d.random.Range(0.4f, 1.0f) * (d.Chance(0.5f) ? 1.0f : -1.0f);
    auto depth = [&](Spot s) {
        float x = Canvas::U(s) - u, y = float(s.y) - v;
        switch (kind) {
        case 0:
            return std::hypot(x, y * 0.9f); // rings
        case 1:
            return std::abs(x) + std::abs(y) * 0.9f; // diamonds
        case 2:
            return y + Canvas::U(s) * slope + 10; // slopes
        case 3:
            return y - std::abs(x) * std::abs(slope) + 10; // chevrons
        default:
            return y + std::floor((Canvas::U(s) + 5) / 3) * 1.6f * slope + 10; // steps
        }
    };
    float edge = d.random.Range(0.0f, 2.5f), lean = d.random.Range(-0.25f, 0.25f);
    float widest = std::max(4.5f, float(rows) - edge);
    d.sketch.canvas.ForEach([&](Spot s) {
        bool isInside = kind < 2 ? depth(s) < widest || s.y < 2
                                 : float(s.y) + std::abs(Canvas::U(s)) * edge * 0.3f + Canvas::U(s) * lean <
                                       float(rows) - 0.4f;
        if (isInside)
            d.Key({s}, d.Color(int(depth(s) / thick)));
    });
    // The hearts of the layers, from the innermost out.
    for (int ring = 0; ring < 6; ++ring) {
        Spots layer;
        d.sketch.canvas.ForEach([&](Spot s) {
            if (d.Get(s) && int(depth(s) / thick) == ring + (kind >= 2 ? int((10 - v) / thick) + 1 : 0))
                layer.push_back(s);
        });
        if (!layer.empty())
            d.Bird(layer[size_t(d.Pick(0, int(layer.size()) - 1))]);
    }
    return d.Finish();
}

/// A cake upside down: each tier covers the one above it. Later the tiers are laid in bricks.
Sketch WaitWithIt(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    int rows = d.Rows(), kind = d.Pick(0, 4), shift = d.Pick(0, 5), tier = 0;
    int bricks = brief.level <= 10 ? 1 : d.Pick(2, 3);
    float u = d.random.Range(-1.2f, 1.2f), slant = d.random.Range(-0.8f, 0.8f);
    for (int top = 0; top < rows; ++tier) {
        int high = rows - top < 4 ? rows - top : 2;
        float deep = float(top) / float(rows);
        float half = kind == 0   ? 5.5f - deep * 3.2f                // a cake
                     : kind == 1 ? (tier % 2 ? 3.4f : 5.2f)          // a pagoda
                     : kind == 2 ? 2.6f + std::abs(0.45f - deep) * 5 // a goblet
                     : kind == 3 ? 5.5f - deep * deep * 3.5f         // a bowl
                                 : 4.0f;                             // a leaning tower
        float middle = tier == 0 ? 0 : kind == 4 ? slant * (deep * 4 - 1) : u * deep;
        if (tier == 0)
            half = 5.5f;
        Spots layer = d.Block(middle - half, middle + half, top, top + high - 1);
        int pieces = half > 3 ? bricks : std::min(bricks, 2);
        for (Spot s : layer) {
            float along =
                (Canvas::U(s) - middle + half) / (2 * half) * float(pieces) + (tier % 2 ? 0.5f : 0.0f);
            d.Key({s}, d.Color(tier + shift + (pieces > 1 ? int(along) * 2 : 0)));
        }
        d.Bird(layer[layer.size() / 2 + size_t(d.Pick(-2, 2))]);
        if (half > 4)
            d.Bird(layer[size_t(d.Pick(1, 3))]);
        top += high;
    }
    std::reverse(d.sketch.birds.begin(), d.sketch.birds.end());
    return d.Finish();
}

/// A heap of a colour that stands nowhere else.
Sketch LastOfItsColor(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = d.Rows();
    int rare = brief.palette[size_t(std::min(brief.colors, 5))];
    float phase = d.random.Range(0.0f, 6.0f), wave = d.random.Range(0.8f, 1.6f);
    d.sketch.canvas.ForEach([&](Spot s) {
        if (float(s.y) < float(rows) - 1.6f * (1 + std::sin(Canvas::U(s) * wave + phase)))
            d.Fill({s});
    });
    int heaps = brief.stage >= Stage::TURNED ? 2 : 1;
    Spots all;
    for (int heap = 0; heap < heaps; ++heap) {
        float u = heaps == 1 ? d.random.Range(-3.5f, 3.5f)
                  : heap     ? d.random.Range(1.5f, 4.0f)
                             : d.random.Range(-4.0f, -1.5f);
        Spot low = d.Lowest(u);
        Spots cells = d.Filled(d.Form(Ball, Canvas::U(low), float(low.y) - 1, 2.1f, 2.1f));
        d.Key(cells, rare);
        all.insert(all.end(), cells.begin(), cells.end());
    }
    // On the counter-board its bubbles lie all over the place.
    Spots others;
    d.sketch.canvas.ForEach([&](Spot s) {
        if (d.Get(s) == ANY_COLOR && s.y > rows - 7)
            others.push_back(s);
    });
    d.Counter(all, ANY_COLOR);
    for (size_t i = 0; i < all.size() && !others.empty(); ++i) {
        size_t at = size_t(d.Pick(0, int(others.size()) - 1));
        d.Counter({others[at]}, rare);
        others.erase(others.begin() + long(at));
    }
    for (int bird = 0; bird < 5; ++bird)
        d.BirdsIn(d.Block(-5 + float(bird) * 2, -3 + float(bird) * 2, d.Pick(1, rows / 2), rows / 2 + 1), 1);
    return d.Finish();
}

} // namespace

Sketch DrawRightOrder(const Brief& brief) {
    return Storeys(brief, HIGHEST, RightOrder);
}
Sketch DrawWaitWithIt(const Brief& brief) {
    return Storeys(brief, HIGHEST, WaitWithIt);
}
Sketch DrawLastOfItsColor(const Brief& brief) {
    return Storeys(brief, HIGHEST, LastOfItsColor);
}

} // namespace orbrush::levels
