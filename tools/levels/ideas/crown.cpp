/*
 * Fills the upper rows of a high board with one of fifteen figures, which the level number
 * chooses. A figure is a test for points in a box from -1 to 1, with y downwards. HangCrown has
 * the figure drawn, closes it with a full row and puts a bird just above that row. UnderCrown is
 * separate: it decides whether a board is drawn in one piece or in storeys.
 */
#include "tools/levels/ideas/crown.h"

#include "tools/levels/ideas/carve.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

// They also hold together forms whose parts don't touch, such as the lamp and the sides of Gate.
constexpr int TOP = 2; // full rows

// Half as wide as 0.95 at the top and 0.21 at the bottom, while its middle drifts from 0 to 0.3.
bool Funnel(float x, float y) {
    return std::abs(x - 0.15f * (y + 1)) < 0.95f - 0.37f * (y + 1);
}
bool Gate(float x, float y) { // with a lamp in it
    return std::abs(x) > 0.65f || (std::abs(x) < (y > -0.4f ? 0.32f : 0.12f) && y < 0.4f);
}
bool Slope(float x, float y) {
    return std::abs(x + 0.55f * y) < 0.38f;
}
bool Knot(float x, float y) {
    return std::min(std::abs(x - 0.7f * y), std::abs(x + 0.7f * y)) < 0.2f;
}
// Rounding makes steps: the edge is at 0.2 at the top, -0.2 in the middle and -0.6 at the bottom.
bool Cliff(float x, float y) {
    return x < -0.2f - 0.4f * std::round(y * 1.4f);
}
bool Porthole(float x, float y) { // with something in it
    return std::hypot(x, y) > 0.66f || (std::abs(x) < 0.22f && y < 0.2f);
}
bool Waist(float x, float y) {
    return std::abs(x) < 0.42f + 0.5f * std::abs(y);
}
bool TwoWindows(float x, float y) {
    return std::abs(std::abs(x) - 0.5f) > 0.25f;
}
bool Wave(float x, float y) {
    return std::abs(x - 0.45f * std::cos(2 * y + 2)) < 0.55f;
}
bool Vault(float x, float y) {
    return std::abs(x) > 0.5f - 0.25f * (1 - y);
}
bool Bite(float x, float y) {
    return x < 0.1f + 0.6f * std::abs(y);
}
// The cosine is low around y = -0.5 and 0.5, which gives two broad tiers on a narrow core.
bool Tiers(float x, float y) {
    return std::abs(x) < 0.4f || std::cos(y * 6) < 0.1f;
}

// These three hold everything themselves, without a bar above them.
bool Island(float x, float y) {
    return std::abs(x) < 0.62f - 0.12f * y;
}
bool TwoPillars(float x, float y) {
    return std::abs(std::abs(x) - 0.6f) < 0.22f + 0.12f * std::abs(y);
}
// A ring around the middle of the lower edge, of which only the upper half lies in the box.
bool Arch(float x, float y) {
    const float r = std::hypot(x, (y - 1) / 2);
    return r > 0.6f && r < 1.1f;
}

/// The level decides which, so that neighbours differ.
void DrawForm(Drawing& d, int height) {
    constexpr Outline FORMS[] = {Funnel, Waist, Gate, TwoWindows, Slope, Vault,
                                 Cliff,  Wave,  Knot, Porthole,   Bite,  Tiers};
    constexpr int LEAST = 3; // rows that show a form
    const int open = height - TOP;
    if (open < LEAST) {
        d.Fill(d.Block(-5, 5, 0, height - 1));
        return;
    }
    constexpr Outline OPEN[] = {Island, TwoPillars, Arch};
    // Level 20 gives turn 5, Vault; level 13 gives turn 13, which is TwoPillars, the second of the
    // open ones.
    const size_t turn = size_t(d.brief.level) % (std::size(FORMS) + std::size(OPEN));
    if (turn >= std::size(FORMS)) {
        d.Fill(d.Form(OPEN[turn - std::size(FORMS)], 0, float(height - 1) / 2, 5, float(height - 1) / 2));
        return;
    }
    const Outline form = FORMS[turn];
    const float side = AnySide(d);
    d.Fill(d.Block(-5, 5, 0, TOP - 1));
    // The open rows are stretched over -1 to 1: at a height of 7, rows 2 to 6 become -1, -0.5, 0,
    // 0.5 and 1. LEAST keeps the divisor above zero.
    for (Spot s : d.Block(-5, 5, TOP, height - 1))
        if (form(Canvas::U(s) * side / 5, 2 * float(s.y - TOP) / float(open - 1) - 1))
            d.Fill({s});
}

} // namespace

void HangCrown(Drawing& d, int height) {
    DrawForm(d, height);
    d.Fill(d.Block(-5, 5, height - 1, height - 1));
    // For a height of 1 this is row 0, the last row itself. The pick below needs at least one
    // filled cell here.
    const Spots perches = d.Filled(d.Block(-4, 4, std::max(0, height - 2), std::max(0, height - 2)));
    d.Fill({perches[size_t(d.Pick(0, int(perches.size()) - 1))]},
           AnyColorWith(BubbleSpecialIds::RESCUE_BIRD));
}

Sketch UnderCrown(const Brief& brief, Sketch (*draw)(const Brief& brief)) {
    // Up to 19 rows are always drawn in one piece. Beyond the limit, OneOrTwo draws a lower one of
    // its own, so such a board is always split.
    return brief.rows <= brief.random.Range(19, 24) ? draw(brief) : OneOrTwo(brief, draw);
}

} // namespace orbrush::levels
