// Two ways to what holds everything: one is short, the other long.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// The last colour is kept for what holds everything, and for the gates.
int Knot(const Drawing& d) {
    return d.Color(d.brief.colors - 1);
}

/// The layers that shut a way, a colour each. On the counter-board nobody gets through the short one.
struct Gate {
    int layers;
    bool isShort;

    void Shut(Drawing& d, const Spots& layer, int number) const {
        for (Spot s : layer)
            if (!d.Get(s)) {
                d.Key({s}, number % 2 ? Knot(d) : d.Color(d.brief.colors - 2));
                if (isShort)
                    d.Counter({s}, BubbleIds::IRON);
            }
    }
};

struct TwoGates {
    Gate quick, slow;
    explicit TwoGates(Drawing& d)
        : quick{d.brief.stage == Stage::ALONE ? 1 : d.Pick(1, 2), true}, slow{d.Pick(4, 5), false} {}
};

float AnySide(Drawing& d) {
    return d.Chance(0.5f) ? 1.0f : -1.0f;
}

/// What hangs is open only at its top: the way up leads around it.
void AddHull(Drawing& d, const Spots& body, int from) {
    Spots hull;
    for (Spot s : body)
        if (s.y >= from && d.Filled(d.sketch.canvas.Around(s)).size() < 6)
            hull.push_back(s);
    d.Key(hull, BubbleIds::IRON);
}

/// A ship on one strand, wedged between the walls: gates close the air on its left and on its right.
Sketch Gates(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFrom(d), top = ceiling + 2;
    const float side = AnySide(d),
                half = LayoutOf(brief, 4) ? d.random.Range(2.8f, 3.3f) : d.random.Range(1.9f, 2.6f),
                u = side * d.random.Range(-0.5f, 0.5f);
    const Spots ship = d.Form(d.Choose({Ball, Box, Boat, Diamond, Heart, Wedge}), u,
                              float(top + rows - 1) / 2, half, float(rows - top) / 2);
    d.Fill(ship);
    d.Rope(ship, u, u + d.random.Range(-1.5f, 1.5f), Knot(d));
    const TwoGates gates(d);
    for (float wall : {-side, side}) {
        const Gate& gate = wall == side ? gates.quick : gates.slow;
        const int first = top + (gate.isShort ? d.Pick(1, 3) : d.Pick(0, 1));
        for (int layer = 0; layer < gate.layers; ++layer)
            gate.Shut(d, d.Block(std::min(u, wall * 5), std::max(u, wall * 5), first + layer, first + layer),
                      layer);
    }
    AddHull(d, ship, top + 2);
    d.BirdsIn(ship, 4);
    return d.Finish();
}

bool Cup(float x, float y) {
    return std::abs(x) < 1.02f - 0.4f * y * y;
}

/// A room with a lamp in it. Its wall is thin on one side.
Sketch Room(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFrom(d);
    const float side = AnySide(d), high = float(rows - ceiling), half = d.random.Range(4.8f, 5.4f);
    const Outline outside = d.Choose({Ball, Boat, Box}), inside = d.Choose({Ball, Box, Cup});
    const float thick = d.random.Range(2.8f, 3.8f), thin = d.random.Range(1.0f, 1.6f);
    const float wide = half - (thick + thin) / 2, u = side * (thick - thin) / 2,
                deep = high - d.random.Range(2, 3);
    const auto below = [&](float v) { return float(ceiling) - 0.5f + v; };
    const Spots room = d.Form(inside, u, below(0), wide, deep);
    Spots wall = d.Form(outside, 0, below(0), half, high);
    std::erase_if(wall, [&](Spot s) { return s.y < ceiling || std::ranges::find(room, s) != room.end(); });
    d.Fill(wall);
    for (Spot s : wall)
        if (Canvas::U(s) * side > 0.5f)
            d.Counter({s}, BubbleIds::IRON);
    const int top = ceiling + d.Pick(1, 2);
    const Spots lamp = d.Form(d.Choose({Ball, Box, Diamond, Heart}), u, (float(top) + below(deep - 1)) / 2,
                              std::max(wide - 1.5f, 1.1f), (below(deep - 1) - float(top)) / 2);
    d.Fill(lamp);
    d.Rope(lamp, u, u, Knot(d));
    d.BirdsIn(lamp, 2);
    d.BirdsIn(wall, 3);
    return d.Finish();
}

Sketch TwoWays(const Brief& brief) {
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {Gates, Room, Gates, Room};
    Sketch sketch = DRAWINGS[LayoutOf(brief, 4)](brief);
    if (brief.colors > 3)
        sketch.colors = brief.colors - (brief.colors > 4 ? 2 : 1);
    return sketch;
}

} // namespace

Sketch DrawTwoWays(const Brief& brief) {
    return OneOrTwo(brief, TwoWays);
}

} // namespace orbrush::levels
