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

/// A chest of blanks with two doors in its floor. Behind one of them it is crammed full.
Sketch Chest(const Brief& brief) {
    constexpr float DOOR = 1.1f; // half its width
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFrom(d), floor = rows - 1;
    const float side = AnySide(d), half = d.random.Range(4.5f, 5.1f), lean = d.random.Range(0.0f, 0.15f);
    const float thin = side * d.random.Range(1.7f, half - 2.2f),
                thick = -side * d.random.Range(1.7f, half - 2.2f);
    for (int y = ceiling; y < floor; ++y)
        for (float wall : {-1.0f, 1.0f})
            d.Key({Drawing::At(wall * (half - lean * float(y - ceiling)), y)}, BubbleIds::IRON);
    const TwoGates gates(d);
    for (int layer = 0; layer < gates.slow.layers; ++layer)
        gates.slow.Shut(d, d.Block(thick - DOOR, thick + DOOR, floor - layer, floor - layer), layer);
    gates.quick.Shut(d, d.Block(thin - DOOR, thin + DOOR, floor, floor), 1);
    const float bottom = half - lean * float(floor - ceiling);
    for (Spot s : d.Block(-bottom, bottom, floor, floor))
        if (!d.Get(s))
            d.Key({s}, BubbleIds::IRON);
    const int top = ceiling + d.Pick(1, 2);
    const float u = d.random.Range(0.0f, 1.0f) * thin;
    const Spots treasure =
        d.Form(d.Choose({Ball, Diamond, Heart, Boat, Wedge}), u, float(top + floor - 3) / 2,
               d.random.Range(1.6f, 2.1f), float(floor - 3 - top) / 2 + 0.1f);
    d.Fill(treasure);
    Stripe(d, treasure, d.Color(0), d.Color(1));
    d.Rope(treasure, u, u, Knot(d));
    d.BirdsIn(treasure, 4);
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
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {Room, Chest, Chest};
    Sketch sketch = DRAWINGS[brief.level / 4 % 3](brief);
    if (brief.colors > 3)
        sketch.colors = brief.colors - (brief.colors > 4 ? 2 : 1);
    return sketch;
}

} // namespace

Sketch DrawTwoWays(const Brief& brief) {
    return OneOrTwo(brief, TwoWays);
}

} // namespace orbrush::levels
