// What the ideas around bumpers share.

#include "tools/levels/ideas/bumpers.h"

#include "tools/levels/ideas/carve.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {

void Bump(Drawing& d, const Spots& spots, int id) {
    Obstruct(d, spots, id, 0);
}

// Each row starts at the column where the one below ended, so they touch: from -5 with a `run` of
// 1.3, the bottom row spans -5 to -3.7, the next -3.7 to -2.4. LeanTo needs this order, as it
// takes `back()` for the upper end.
Spots Slope(const Drawing& d, float u, int bottom, int top, float run) {
    Spots slope;
    for (int y = bottom; y >= top; --y, u += run)
        for (Spot s : d.Block(std::min(u, u + run), std::max(u, u + run), y, y))
            slope.push_back(s);
    return slope;
}

void Layer(Drawing& d, const Spots& spots, float width) {
    for (Spot s : spots)
        d.Fill({s}, d.Color(int((Canvas::U(s) + 5.2f) / width)));
}

Spots Hoard(Drawing& d, const Spots& shelter, int ceiling, float layer) {
    Spots hoard;
    d.sketch.canvas.ForEach([&](Spot s) {
        // Within 0.6, a bumper half a column aside still hides a cell, one a whole column away
        // doesn't.
        const bool isHidden = std::ranges::any_of(shelter, [&](Spot bumper) {
            return bumper.y > s.y && std::abs(Canvas::U(bumper) - Canvas::U(s)) < 0.6f;
        });
        if (isHidden && s.y >= ceiling && !d.Get(s))
            hoard.push_back(s);
    });
    Layer(d, hoard, layer);
    return hoard;
}

// Only the curtains or the tie are drawn here: the caller must key the returned cells. With a
// `gap` of 3, ONE_WALL ends at column 2.
Spots DrawShelf(Drawing& d, Shelf kind, int row, float gap) {
    if (kind == Shelf::FREE) {
        float half = 5 - gap, u = AnyColumn(d, 0.5f);
        Spots shelf = d.Block(u - half, u + half, row, row);
        d.Tie(Drawing::At(u, row));
        return shelf;
    }
    Curtain(d, -1, 1, row);
    if (kind == Shelf::ONE_WALL)
        return d.Block(-3.9f, 5 - gap, row, row);
    Curtain(d, 1, 1, row);
    float middle = AnyColumn(d, 1);
    Spots shelf = d.Block(-3.9f, middle - gap / 2, row, row);
    for (Spot s : d.Block(middle + gap / 2, 3.9f, row, row))
        shelf.push_back(s);
    return shelf;
}

} // namespace orbrush::levels
