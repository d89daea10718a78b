// The first cages: one a bird, then one for many, each in a body that is dug away.

#include "tools/levels/ideas/cages.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {

/// A gate with two cages in each of its posts.
Sketch DrawGate(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows();
    const float apart = d.random.Range(3.0f, 3.8f);
    d.sketch.canvas.ForEach([&](Spot s) {
        const float x = std::abs(Canvas::U(s)), up = float(rows - 1 - s.y);
        if (s.y < 2 || x > apart - 1.9f || up > 7 - x * 0.5f)
            d.Fill({s});
    });
    int cage = 0;
    for (float u : {-apart, apart})
        for (int up : {2, 5})
            BuildCage(d, Drawing::At(u, rows - 1 - up), cage++);
    d.sketch.isLayered = true;
    return d.Finish();
}

/// One cage for a whole flock.
Sketch DrawAviary(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows();
    Spot middle = Drawing::At(d.random.Range(-1.8f, 1.8f), rows - 4 - (rows > 10));
    float u = Canvas::U(middle), lean = d.random.Range(0.5f, 1.1f);
    d.sketch.canvas.ForEach([&](Spot s) { // a body with shoulders
        float x = std::abs(Canvas::U(s) - u), y = float(s.y - middle.y);
        if (s.y < 2 || (y < 0 ? x < 3.4f - y * lean : std::hypot(x, y) < 3.5f))
            d.Fill({s});
    });
    Spots inside = d.sketch.canvas.Around(middle);
    inside.insert(inside.begin(), middle);
    BuildCage(d, inside, d.Pick(0, 3));
    for (size_t i : {1, 3, 5}) // as far from each other as they can be
        d.Bird(inside[i]);
    d.BirdsIn(d.Block(-5, 5, 1, 2), 1);
    d.sketch.isLayered = true;
    return d.Finish();
}

} // namespace orbrush::levels
