// Two ways to what holds everything: one is short, the other long.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/hang_figure.h"
#include "tools/levels/ideas/one_figure.h"

#include "game/board/bubble.h"

#include <algorithm>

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

/// What all this is for, on a rope in the colour that is kept for it.
void Treasure(Drawing& d, float u, int top, int bottom, float half) {
    const Spots treasure =
        d.Form(d.Choose(Baskets()), u, float(top + bottom) / 2, half, float(bottom - top) / 2 + 0.1f);
    d.Fill(treasure);
    Stripe(d, treasure, d.Color(0), d.Color(1));
    d.Rope(treasure, u, u, Knot(d));
    d.BirdsIn(treasure, 4);
}

/// What holds a chest must be in view: else it stays when it is empty, and keeps the rest out of sight.
int HangChest(Drawing& d) {
    constexpr int HIGHEST = 8, LEAST_CROWN = 5;
    const int above = std::max(d.Rows() - HIGHEST, 2);
    if (above < LEAST_CROWN)
        d.Ceiling(above, above, 1);
    else
        HangCrown(d, above);
    return above;
}

/// A chest of blanks with two doors in its floor. Behind one of them it is crammed full.
Sketch Chest(const Brief& brief) {
    constexpr float DOOR = 1.1f; // half its width
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangChest(d), floor = rows - 1;
    const float side = AnySide(d), half = d.random.Range(4.5f, 4.9f), lean = d.random.Range(0.0f, 0.15f);
    const float thin = side * d.random.Range(1.7f, half - 2.2f),
                thick = -side * d.random.Range(1.7f, half - 2.2f);
    for (int y = ceiling; y < floor; ++y)
        for (float wall : {-1.0f, 1.0f})
            d.Key({Drawing::At(wall * (half - lean * float(y - ceiling)), y)},
                  y == ceiling ? Knot(d) : BubbleIds::IRON);
    const TwoGates gates(d);
    for (int layer = 0; layer < gates.slow.layers; ++layer)
        gates.slow.Shut(d, d.Block(thick - DOOR, thick + DOOR, floor - layer, floor - layer), layer);
    gates.quick.Shut(d, d.Block(thin - DOOR, thin + DOOR, floor, floor), 1);
    const float bottom = half - lean * float(floor - ceiling);
    for (Spot s : d.Block(-bottom, bottom, floor, floor))
        if (!d.Get(s))
            d.Key({s}, BubbleIds::IRON);
    Treasure(d, d.random.Range(0.0f, 1.0f) * thin, ceiling + d.Pick(1, 2), floor - 3,
             d.random.Range(1.6f, 2.1f));
    return d.Finish();
}

/// A tray in the middle, and a chimney on each side of it: one has a lid, the other is crammed.
Sketch Chimneys(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 12), 1), floor = rows - 1;
    const float side = AnySide(d), u = side * d.random.Range(0.0f, 0.8f), half = d.random.Range(1.8f, 2.4f);
    d.Key(d.Block(u - half, u + half, floor, floor), BubbleIds::IRON);
    for (float edge : {u - half, u + half})
        d.Key({Drawing::At(edge, floor - 1), Drawing::At(edge, floor - 2)}, BubbleIds::IRON);
    const TwoGates gates(d);
    const auto chimney = [&](float wall, int y) {
        const float edge = u + wall * (half + 0.1f);
        return d.Block(std::min(edge, wall * 5), std::max(edge, wall * 5), y, y);
    };
    for (int layer = 0; layer < gates.slow.layers; ++layer)
        gates.slow.Shut(d, chimney(side, floor - layer), layer);
    for (int layer = 0; layer < gates.quick.layers; ++layer)
        gates.quick.Shut(d, chimney(-side, floor - layer), layer + 1);
    Treasure(d, u, ceiling + d.Pick(1, 2), floor - 1, half - 0.6f);
    return d.Finish();
}

/// A ramp below a hanging treasure: thin at one end, thick at the other.
Sketch Ramp(const Brief& brief) {
    constexpr int THICK = 5;
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 12), 1), top = rows - THICK;
    const float side = AnySide(d);
    for (float wall : {-1.0f, 1.0f})
        d.Key(d.Block(std::min(wall * 4.4f, wall * 5), std::max(wall * 4.4f, wall * 5), ceiling, top - 1),
              BubbleIds::IRON);
    for (Spot s : d.Block(-5, 5, top, rows - 1)) {
        const float along = (Canvas::U(s) * side + 5) / 10; // from the thin end
        if (float(s.y - top) > along * (THICK - 0.5f))
            continue;
        d.Fill({s}, d.Color(s.y - top));
        if (along < 0.45f)
            d.Counter({s}, BubbleIds::IRON);
    }
    Treasure(d, -side * d.random.Range(0.0f, 2.0f), ceiling + 1, top - 2, d.random.Range(1.6f, 2.2f));
    return d.Finish();
}

/// A wall down from the treasure parts the board: one half has a lid, the other is crammed.
Sketch Fence(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), ceiling = HangFigure(d, d.Pick(10, 12), 1), floor = rows - 1;
    const float side = AnySide(d), u = side * d.random.Range(0.0f, 1.5f);
    const int foot = floor - d.Pick(4, 5);
    for (int y = foot; y <= floor; ++y)
        d.Key({Drawing::At(u, y)}, BubbleIds::IRON);
    const TwoGates gates(d);
    const auto half = [&](float wall, int y) {
        return d.Block(std::min(u, wall * 5), std::max(u, wall * 5), y, y);
    };
    for (int layer = 0; layer < gates.slow.layers; ++layer)
        gates.slow.Shut(d, half(side, floor - layer), layer);
    gates.quick.Shut(d, half(-side, floor - d.Pick(0, 2)), 1);
    Treasure(d, u, ceiling + d.Pick(1, 2), foot - 1, d.random.Range(1.6f, 2.4f));
    return d.Finish();
}

/// A round pot of blanks. One mouth has a lid, from the other a crammed spout comes down.
Sketch Pot(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), ceiling = HangChest(d), floor = rows - 1;
    const float side = AnySide(d), half = d.random.Range(4.3f, 4.8f), spout = side * half * 0.55f;
    const float middle = float(ceiling + floor - 1) / 2, high = float(floor - 1 - ceiling) / 2 + 0.4f;
    const Spots pot = d.Form(Ball, 0, middle, half, high);
    Spots wall;
    for (Spot s : pot)
        if (std::ranges::any_of(d.sketch.canvas.Around(s),
                                [&](Spot n) { return std::ranges::find(pot, n) == pot.end(); }))
            wall.push_back(s);
    const TwoGates gates(d);
    for (Spot s : wall) {
        const float x = Canvas::U(s);
        if (s.y > int(middle) + 1 && std::abs(x + spout) < 1.6f)
            gates.quick.Shut(d, {s}, 1);
        else if (s.y <= int(middle) + 1 || std::abs(x - spout) >= 1.2f)
            d.Key({s}, s.y <= ceiling ? Knot(d) : BubbleIds::IRON);
    }
    for (int layer = 0; layer < gates.slow.layers; ++layer)
        gates.slow.Shut(d, d.Block(spout - 1.1f, spout + 1.1f, floor - layer, floor - layer), layer);
    Treasure(d, -side * d.random.Range(0.0f, 1.0f), ceiling + 2, floor - 4, d.random.Range(1.4f, 1.9f));
    return d.Finish();
}

Sketch TwoWays(const Brief& brief) {
    constexpr Sketch (*DRAWINGS[])(const Brief&) = {Chest, Fence, Ramp, Pot, Chimneys};
    Sketch sketch = DRAWINGS[LayoutOf(brief, int(std::size(DRAWINGS)))](brief);
    if (brief.colors > 3)
        sketch.colors = brief.colors - (brief.colors > 4 ? 2 : 1);
    return sketch;
}

} // namespace

Sketch DrawTwoWays(const Brief& brief) {
    return LargeOrTwo(brief, TwoWays);
}

} // namespace orbrush::levels
