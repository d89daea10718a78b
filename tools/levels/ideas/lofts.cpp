/*
 * Fills a board from its top row down with one of six large shapes and puts birds into it.
 * DrawLoft makes the drawing, picks a shape from a table by the layout number of the brief, hands
 * it the drawing and a side, and finishes the sketch once the birds are in. Each shape covers the
 * full width in row 0, so that the rest has something to hang from. Columns run from -5 to 5
 * around the middle.
 */
#include "tools/levels/ideas/lofts.h"

#include "tools/levels/ideas/carve.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// From the whole width to a narrow foot.
void Funnel(Drawing& d, float side) {
    const int last = d.Rows() - 1;
    const float foot = side * d.random.Range(0.0f, 3.0f), width = d.random.Range(0.9f, 1.6f);
    for (int y = 0; y <= last; ++y) {
        // Half the width shrinks evenly as the middle drifts to the foot: with 9 rows and a width
        // of 1.2, row 4 has deep 0.5 and half 3.2.
        const float deep = float(y) / float(last), half = 5.2f + (width - 5.2f) * deep;
        d.Fill(d.Block(foot * deep - half, foot * deep + half, y, y));
    }
}

/// Two posts and what hangs between them.
void Gate(Drawing& d, float side) {
    const int last = d.Rows() - 1;
    d.Fill(d.Block(-5, 5, 0, 1));
    for (float wall : {-side, side})
        Curtain(d, wall, d.random.Range(0.9f, 2.4f), last);
    // Half the lamp's height: it spans 2.5 to last - 0.5, clear of the two full rows, so it needs
    // the tie.
    const float high = float(last - 3) / 2, u = AnyColumn(d, 0.5f);
    const Spots lamp = d.Form(d.Choose({Ball, Diamond, Heart, Wedge, Box}), u, 2.5f + high, 1.6f, high);
    d.Fill(lamp);
    d.Tie(d.Highest(lamp, u));
    d.BirdsIn(lamp, 1);
}

/// From one corner to the other.
void Slope(Drawing& d, float side) {
    const int last = d.Rows() - 1;
    const float half = d.random.Range(1.3f, 2.1f), reach = d.random.Range(2.4f, 3.4f);
    d.Fill(d.Block(-5, 5, 0, 1));
    for (int y = 1; y <= last; ++y) {
        // Runs from one side to the other and crosses the middle at half the height.
        const float u = side * reach * (1 - 2 * float(y) / float(last));
        d.Fill(d.Block(u - half, u + half, y, y));
    }
}

/// Two strands that cross.
void Knot(Drawing& d, float side) {
    const int last = d.Rows() - 1;
    const float reach = d.random.Range(3.0f, 4.2f);
    d.Fill(d.Block(-5, 5, 0, 1));
    for (float from : {-side, side})
        d.Fill(Way(d, Drawing::At(from * reach, 1), Drawing::At(-from * reach, last), 2));
}

/// A wall that gets thinner in steps; all else is air.
void Cliff(Drawing& d, float side) {
    const int last = d.Rows() - 1, step = d.Pick(2, 3);
    float width = d.random.Range(6.5f, 8.0f);
    d.Fill(d.Block(-5, 5, 0, 1));
    // A width of 7 in steps of 3 rows gives 7, 5 and 3, then stays at 2.
    for (int y = 2; y <= last; y += step, width = std::max(2.0f, width - 2))
        d.Fill(side < 0 ? d.Block(-5, width - 5, y, y + step - 1) : d.Block(5 - width, 5, y, y + step - 1));
}

/// A window with something in it.
void Window(Drawing& d, float) {
    const int last = d.Rows() - 1;
    const float half = d.random.Range(3.6f, 5.2f), middle = float(last) / 2 + 0.5f;
    d.Fill(d.Block(-5, 5, 0, 1));
    d.Fill(d.Form(d.Choose({Ball, Box, Diamond}), 0, middle, half, float(last) / 2));
    // Leaves a frame 1.8 thick at the sides and 1.6 above and below.
    const Spots air = d.Form(Ball, 0, middle, half - 1.8f, float(last) / 2 - 1.6f);
    d.Clear(air);
    const Spots inside = d.Form(Ball, 0, middle - 0.5f, 0.8f, 0.8f);
    d.Fill(inside);
    d.Tie(d.Highest(inside, 0));
    d.Bird(inside.front());
}

} // namespace

Sketch DrawLoft(const Brief& brief) {
    constexpr void (*KINDS[])(Drawing&, float) = {Funnel, Gate, Slope, Knot, Cliff, Window};
    constexpr int TO_LOOK_INTO = 8; // rows that a gate or a window needs
    Drawing d(brief, brief.rows);
    const int kind = LayoutOf(brief, std::size(KINDS));
    const bool needsRoom = KINDS[kind] == Gate || KINDS[kind] == Window;
    // Too few rows for a gate or a window: entry 0, the funnel, takes their place.
    KINDS[needsRoom && brief.rows < TO_LOOK_INTO ? 0 : kind](d, AnySide(d));
    d.BirdsIn(d.Block(-5, 5, 1, brief.rows - 2), 2);
    return d.Finish();
}

} // namespace orbrush::levels
