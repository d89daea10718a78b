// Curtains of blanks: what can't be matched can be dropped.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/one_figure.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

// Draws iron cloth together with coloured bubbles and birds, in five layouts from which Curtain
// picks by level. The cloth is iron on the board but ANY_COLOR on the counter-board. Layouts start
// with the ceiling, then fill a body and hide cloth in or around it; those with ropes tie them
// only after that, because a rope needs a filled body and takes just the empty cells between.
// Cloth cells are keys, so BirdsIn passes over them and Stripe leaves them as they are.
void Hide(Drawing& d, const Spots& cloth) {
    Obstruct(d, cloth, BubbleIds::IRON); // it stays in view: what it hangs on must be, too
}

/// Blanks around a body with birds.
Sketch Sash(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), curtains = brief.finale || d.Chance(0.3f) ? 2 : 1;
    // The body starts one or two rows below the thickest ceiling, which leaves room for the rope.
    // With 10 rows the ceiling is 2 deep and the body starts in row 3 or 4.
    int ceiling = std::clamp(rows - 8, 2, 4), top = ceiling + d.Pick(1, 2), bottom = rows - 1;
    d.Ceiling(std::max(2, ceiling - 1), ceiling);
    for (int curtain = 0; curtain < curtains; ++curtain) {
        float half = curtains == 2 ? 2.4f : d.random.Range(2.8f, 4.4f);
        // Two bodies of half width 2.4 at -3 and 3 stay 1.2 apart. A single one is placed so that
        // it fits between the walls: half 4 allows -1 to 1.
        float u = curtains == 2 ? (curtain ? 3.0f : -3.0f) : d.random.Range(half - 5, 5 - half);
        Spots body = d.Form(AnyOf(d.random, curtains == 2 ? Baskets() : WideForms()), u,
                            float(top + bottom) / 2, half, float(bottom - top + 1) / 2);
        d.Fill(body);
        // The cloth lies over the body like a sash, or hides its lower edge.
        int kind = d.Pick(0, 2);
        float slope = d.random.Range(0.3f, 0.6f) * (d.Chance(0.5f) ? 1.0f : -1.0f),
              hem = d.random.Range(0.9f, 1.4f);
        Spots cloth;
        for (Spot s : body) {
            float x = Canvas::U(s) - u, y = float(s.y) - float(top + bottom) / 2;
            // The distance in rows from the middle line of the cloth: a slope, a bow that is
            // lowest in its middle, or a level band. With a slope of 0.5, the line is one row
            // lower at x = 2.
            float from = kind == 0 ? y - x * slope : kind == 1 ? y + 0.12f * x * x - 1 : y - 0.5f;
            if (std::abs(from) < hem)
                cloth.push_back(s);
        }
        Hide(d, cloth);
        // Away from the middle, the rope meets the body off its centre; only the first stage keeps
        // it central.
        float hook = brief.stage == Stage::ALONE ? u : u + d.random.Range(-0.8f, 0.8f) * half;
        d.Rope(body, hook, hook, d.Color(curtain));
        Spots above;
        for (Spot s : body)
            if (d.Get(s) == ANY_COLOR && s.y < (top + bottom) / 2 + 1)
                above.push_back(s);
        d.BirdsIn(above, 3);
    }
    return d.Finish();
}

/// Steps from one wall down to the other, with the birds above them. The far hook is behind them.
Sketch Stair(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), top = HangFrom(d, IN_VIEW + 1) + 2, steps = d.Pick(3, 4);
    const float side = AnySide(d), gap = d.random.Range(1.6f, 2.2f);
    Spots body, cloth;
    for (Spot s : d.Block(-5, 5, top, rows - 1)) {
        // Runs from 0 beside the gap to 1 at the far wall.
        const float along = (Canvas::U(s) * side + 5 - gap) / (10 - gap);
        // Multiplying before dividing lets the last step reach the last row. With 13 rows, top 5
        // and 3 steps, the edges are in rows 7, 7 + 5 / 2 = 9 and 7 + 10 / 2 = 12.
        const int edge = top + 2 + int(along * float(steps)) * (rows - top - 3) / (steps - 1);
        if (along >= 0 && s.y <= edge)
            (s.y > edge - 2 ? cloth : body).push_back(s);
    }
    d.Fill(body);
    Hide(d, cloth);
    for (int hook = 0; hook < (brief.stage == Stage::ALONE ? 1 : 2); ++hook) {
        const float u = (gap + d.random.Range(0.5f, 2.5f) + float(hook) * 4 - 5) * side;
        d.Rope(body, u, u, d.Color(hook * 3));
    }
    Stripe(d, body, d.Color(1), d.Color(2));
    d.BirdsIn(body, 5);
    return d.Finish();
}

/// A tent with its door open, or cut its pole.
Sketch Tent(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), top = HangFrom(d, IN_VIEW - 1) + 2;
    const float half = d.random.Range(4.0f, 5.0f), u = AnyColumn(d, 5 - half), door = u + AnyColumn(d, 1.5f);
    Spots inside, cloth;
    for (Spot s : d.Block(-5, 5, top, rows - 1)) {
        // Cells in a row are 1 apart, so a half width of 0.6 always catches one for the tip. From
        // there the tent widens evenly to its full half in the last row.
        const float x = std::abs(Canvas::U(s) - u),
                    wide = 0.6f + (half - 0.6f) * float(s.y - top) / float(rows - 1 - top);
        if (x > wide)
            continue;
        const bool isFront = s.y >= rows - 2 && std::abs(Canvas::U(s) - door) > 1.6f;
        (x > wide - 1 || isFront ? cloth : inside).push_back(s);
    }
    d.Fill(inside);
    Hide(d, cloth);
    // The tip is all cloth, so the pole is tied to the cloth and not to what is inside.
    d.Rope(cloth, u, u, d.Color(2));
    Stripe(d, inside, d.Color(0), d.Color(1));
    d.BirdsIn(inside, 5);
    return d.Finish();
}

/// Slats with colours between them, on two cords.
Sketch Blind(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), top = 4;
    // One edge always touches a wall: half 4 puts the middle at 1 or -1.
    const float half = d.random.Range(3.4f, 4.2f), u = AnySide(d) * (5 - half);
    d.Ceiling(2, 2, 1);
    const Spots body = d.Block(u - half, u + half, top, rows - 1);
    Spots slats;
    for (Spot s : body)
        if ((rows - 1 - s.y) % 3 == 1)
            slats.push_back(s);
    d.Fill(body);
    Hide(d, slats);
    for (float side : {-0.8f, 0.8f})
        d.Rope(body, u + side * half, u + side * half, d.Color(0));
    for (Spot s : body)
        if (d.Get(s) == ANY_COLOR)
            d.Fill({s}, d.Color(1 + (rows - 1 - s.y) / 3));
    d.BirdsIn(body, 6);
    return d.Finish();
}

/// Folds that hang upright from a rail in one colour, with something to dig out between them.
Sketch Folds(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), rail = std::max(2, rows - 8);
    const float apart = d.random.Range(3.4f, 4.2f), sag = d.random.Range(-0.7f, 0.7f);
    d.Ceiling(rail, rail, rail > 2 ? 1 : 0);
    d.Key(d.Block(-4.5f, 4.5f, rail, rail), d.Color(0));
    const auto hem = [&](float u) {
        // A negative sag lifts the middle fold, a positive one the outer two. At -0.6 the middle
        // ends 2 rows higher, as 2.4 is cut to 2.
        return rows - 1 - int(std::abs(sag) * (sag < 0 ? 4 - std::abs(u) : std::abs(u)));
    };
    for (float u : {-apart, 0.0f, apart})
        for (int y = rail + 1; y <= hem(u); ++y)
            Hide(d, {Drawing::At(u, y)});
    Spots between;
    // The filling stops a row above the ends of the folds, and the test for empty cells spares the
    // folds themselves.
    for (Spot s : d.Block(-apart, apart, rail + 1, rows - 1))
        if (!d.Get(s) && s.y < hem(Canvas::U(s))) {
            // The right half is one colour ahead of the left, so the two differ in each row.
            d.Fill({s}, d.Color((Canvas::U(s) < 0 ? 1 : 2) + (s.y - rail) / 3));
            between.push_back(s);
        }
    d.BirdsIn(between, 6);
    return d.Finish();
}

Sketch Curtain(const Brief& brief) {
    static constexpr Sketch (*LAYOUTS[])(const Brief&) = {Sash, Stair, Folds, Tent, Blind};
    // Level 7 gives 7 / 3 = 2, which is Folds.
    return LAYOUTS[LayoutOf(brief, int(std::size(LAYOUTS)))](brief);
}

} // namespace

Sketch DrawCurtain(const Brief& brief) {
    return LargeOrTwo(brief, Curtain);
}

} // namespace orbrush::levels
