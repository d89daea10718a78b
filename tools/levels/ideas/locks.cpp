// Locks that change their colour: each turn asks whether this is the right moment.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/one_figure.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush::levels {
namespace {

constexpr int CHANGING = 30;

/// A stem of changing bubbles with leaves of fixed colours: a leaf opens the lock when the stem matches it.
void HangOnLock(Drawing& d, const Spots& body, float u, int color) {
    Spots stem = d.Rope(body, u, u, AnyColorWith(CHANGING));
    d.Counter(stem, BubbleIds::IRON);
    int aside = d.Chance(0.5f) ? 1 : -1;
    for (size_t i = 0; i < stem.size(); ++i, aside = -aside) {
        Spots leaf{{stem[i].x + aside, stem[i].y}, {stem[i].x + 2 * aside, stem[i].y}};
        if (d.Filled(leaf).empty() && d.sketch.canvas.Inside(leaf[1]))
            d.Key(leaf, d.Color(color + int(i)));
    }
}

/// A wide basket on one or two locks that change their colour with every turn.
Sketch Cup(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = std::clamp(rows - 9, 2, 4), top = ceiling + d.Pick(3, 4);
    d.Ceiling(std::max(2, ceiling - 1), ceiling);
    const float half = brief.finale ? 5.2f : d.random.Range(3.2f, 5.2f),
                u = d.random.Range(half - 5.2f, 5.2f - half);
    const Spots body = d.Form(d.Choose({Boat, Ball, Wedge, Heart, Diamond, Box}), u,
                              float(top + rows - 1) / 2, half, float(rows - top) / 2);
    d.Fill(body);
    Stripe(d, body, d.Color(1), d.Color(2), true);
    if (half > 3.8f) {
        const float apart = half * d.random.Range(0.45f, 0.65f);
        HangOnLock(d, body, u - apart, 0);
        HangOnLock(d, body, u + apart, 1);
    } else {
        HangOnLock(d, body, u, 0);
    }
    d.BirdsIn(body, 5);
    d.sketch.isLayered = true;
    return d.Finish();
}

/// Two weights at different heights, each on a lock of its own.
Sketch Weights(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), lower = d.Pick(0, 1), above = std::max(2, rows - 12);
    d.Ceiling(above, above, 1);
    for (int weight = 0; weight < 2; ++weight) {
        const float u = weight ? 2.6f : -2.6f;
        const int top = above + (weight == lower ? 5 : 3), bottom = rows - 1 - (weight == lower ? 0 : 2);
        const Spots body = d.Form(d.Choose({Ball, Box, Diamond, Wedge, Heart}), u, float(top + bottom) / 2,
                                  2.3f, float(bottom - top + 1) / 2);
        d.Fill(body);
        Stripe(d, body, d.Color(weight + 1), d.Color(weight + 2));
        HangOnLock(d, body, u, weight);
        d.BirdsIn(body, 3);
    }
    return d.Finish();
}

/// A flag on a mast along the wall, held by two hinges.
Sketch Flag(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), top = 4;
    const float side = AnySide(d), inner = 0.9f; // three bubbles from the mast
    d.Ceiling(2, 2, 1);
    const auto part = [&](float from, float to, int first, int last) {
        return d.Block(std::min(side * from, side * to), std::max(side * from, side * to), first, last);
    };
    d.Fill(part(5, 4, 2, rows - 2));
    const Spots cloth = part(inner, d.random.Range(-4.5f, -5.0f), top, rows - 1);
    d.Fill(cloth);
    Stripe(d, cloth, d.Color(1), d.Color(2));
    for (int y : {top + 1, rows - 3}) {
        for (Spot s : part(inner, 4, y, y))
            if (!d.Get(s)) {
                d.Key({s}, AnyColorWith(CHANGING));
                d.Counter({s}, BubbleIds::IRON);
            }
        d.Key(part(inner + 0.6f, inner + 2, y + 1, y + 1), d.Color(y)); // what the hinge waits for
    }
    d.BirdsIn(cloth, 5);
    return d.Finish();
}

Sketch RightMoment(const Brief& brief) {
    static constexpr Sketch (*LAYOUTS[])(const Brief&) = {Cup, Weights, Flag};
    return LAYOUTS[LayoutOf(brief, int(std::size(LAYOUTS)))](brief);
}

} // namespace

Sketch DrawRightMoment(const Brief& brief) {
    return LargeOrTwo(brief, RightMoment);
}

} // namespace orbrush::levels
