// Islands that float on a shell each. Whoever pops the neck below a shell sinks the island.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int SKY = 2; // rows above all islands

// Land at the bottom, and something that stands on it.
bool Hill(float x, float y) {
    return std::abs(x) < 0.3f + 0.4f * (y + 1);
}
bool Ship(float x, float y) {
    return std::abs(x) < (y > 0.2f ? 1.15f - 0.5f * y : 0.15f + 0.3f * (y + 1));
}
bool Palm(float x, float y) {
    return y < -0.3f ? std::abs(x) < 0.8f : y < 0.4f ? std::abs(x) < 0.25f : true;
}
bool Castle(float x, float y) {
    return y > -0.3f || std::abs(std::abs(x) - 0.7f) < 0.32f || std::abs(x) < 0.2f;
}

struct Place {
    float u, half;
    int top, bottom; // with the shell
};

/// The neck has a colour of its own, and air on both sides.
Spots Island(Drawing& d, const Place& at, Outline form, int n) {
    const int shore = at.top + 2;
    const Spot shell = Drawing::At(at.u, at.top);
    const float u = Canvas::U(shell);
    const Spots land =
        d.Form(form, u, float(shore + at.bottom) / 2, at.half, float(at.bottom - shore) / 2 + 0.1f);
    const Spots neck = d.Block(u - 0.6f, u + 0.6f, at.top + 1, at.top + 1);
    d.Fill(land);
    d.Fill(d.Block(u - 1, u + 1, shore, shore));
    Stripe(d, d.Block(u - at.half, u + at.half, shore, at.bottom), d.Color(n + 1), d.Color(n + 2));
    d.Key(neck, d.Color(n));
    d.Key({shell}, BubbleIds::STONE);
    // On the counter-board it stands on a rock and can't be sunk.
    for (int y = at.top + 1; y <= at.bottom; y += 2)
        d.Counter({Drawing::At(u, y)}, BubbleIds::STONE);
    for (float shoulder : {-0.6f, 0.6f})
        d.Bird(Drawing::At(u + shoulder * at.half, at.bottom - 1));
    return land;
}

/// One behind the other, as broad as the view.
void InTheWay(Drawing& d, int first) {
    constexpr Outline FORMS[] = {Hill, Palm, Castle, Ship, Ball};
    constexpr int PITCH = 6; // rows from one island to the next
    const int rows = d.Rows(), islands = std::max(2, (rows - SKY) / PITCH);
    const float pitch = float(rows - SKY) / float(islands);
    float side = AnySide(d);
    for (int i = 0; i < islands; ++i, side = -side) {
        const int bottom = int(float(rows) - pitch * float(i)) - 1, top = int(float(bottom) - pitch) + 2;
        const float half = d.random.Range(3.4f, 4.6f), u = side * (5.2f - half) * d.random.Range(0.5f, 1.0f);
        Island(d, {u, half, top, bottom}, FORMS[(first + i) % 5], i);
    }
}

/// Small ones to the left and right in turn, like stones in a brook.
void SteppingStones(Drawing& d, int first) {
    constexpr Outline FORMS[] = {Ball, Wedge, Diamond, Boat};
    constexpr int HEIGHT = 5, PITCH = 3;
    const int last = d.Rows() - HEIGHT, islands = std::max(2, (last - SKY - 1) / PITCH + 1);
    float side = AnySide(d);
    for (int i = 0; i < islands; ++i, side = -side) {
        const int top = last - i * (last - SKY - 1) / (islands - 1);
        Island(d, {side * 2.8f, 2.3f, top, top + HEIGHT - 1}, FORMS[first % 4], i);
    }
}

/// Three side by side, each further down than its neighbour.
void Slope(Drawing& d, int first) {
    constexpr Outline FORMS[] = {Diamond, Ball, Hill};
    const int rows = d.Rows(), height = std::max(6, (rows - SKY) * 3 / 5), fall = rows - SKY - 1 - height;
    const float side = AnySide(d);
    for (int i = 0; i < 3; ++i) {
        const int top = SKY + 1 + fall * i / 2;
        Island(d, {side * 3.8f * float(i - 1), 1.3f, top, top + height - 1}, FORMS[first % 3], i);
    }
}

/// A ring of land around a lagoon, with an islet in it.
void Atoll(Drawing& d, int) {
    const int rows = d.Rows(), top = SKY + 1, bottom = rows - 1;
    const float half = 4.8f, middle = float(top + 2 + bottom) / 2, high = float(bottom - top - 2) / 2;
    const Spots ring = Island(d, {0, half, top, bottom}, Ball, 0);
    const Spots lagoon = d.Form(Ball, 0, middle, half - 1.6f, high - 1.6f);
    const float mouth = AnySide(d) * d.random.Range(1.0f, 2.0f);
    d.Clear(lagoon);
    d.Clear(d.Block(mouth - 0.8f, mouth + 0.8f, int(middle), bottom));
    Island(d, {-mouth / 2, 1.5f, int(middle - high) + 3, int(middle + high) - 2}, Ball, 1);
    d.BirdsIn(ring, 2);
}

/// A great one, and two islets behind it.
void Mainland(Drawing& d, int first) {
    constexpr Outline FORMS[] = {Castle, Hill, Ship};
    constexpr int ISLET = 5;
    const int rows = d.Rows();
    for (float side : {-1.0f, 1.0f}) {
        const int top = SKY + 1;
        Island(d, {side * 3.4f, 1.8f, top, top + ISLET - 1 + (side > 0)}, Wedge, side > 0 ? 1 : 2);
    }
    Island(d, {0, 4.6f, SKY + ISLET - 1, rows - 1}, FORMS[first % 3], 0);
}

/// Two high ones with bridges between them: who sinks one hasn't sunk the other.
void Bridges(Drawing& d, int first) {
    constexpr Outline FORMS[] = {Hill, Ball, Castle};
    constexpr int APART = 5; // rows
    const int rows = d.Rows(), fall = d.Pick(0, 2);
    const float side = AnySide(d);
    for (float bank : {-side, side})
        Island(d, {bank * 3.7f, 1.8f, SKY + 1 + (bank == side ? fall : 0), rows - 1}, FORMS[first % 3],
               bank == side ? 1 : 0);
    for (int y = rows - 3; y > SKY + 4 + fall; y -= APART) {
        const Spot middle = Drawing::At(0, y + 1);
        for (float bank : {-2.0f, 2.0f})
            for (Spot s : d.Line(middle, Drawing::At(bank, y)))
                if (!d.Get(s))
                    d.Fill({s}, d.Color(3));
        d.Bird(middle);
    }
}

} // namespace

Sketch DrawIslands(const Brief& brief) {
    constexpr void (*SEAS[])(Drawing&, int) = {InTheWay, SteppingStones, Atoll, Mainland, Slope, Bridges};
    const auto draw = SEAS[LayoutOf(brief, 6)];
    Drawing d(brief, std::max(brief.rows, draw == Atoll ? 15 : 14));
    d.Ceiling(SKY, SKY, 1);
    draw(d, brief.level / 5);
    return Settle(d);
}

} // namespace orbrush::levels
