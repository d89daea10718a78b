// Bombs in rows that light each other.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/garland.h"
#include "tools/levels/ideas/introductions.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Cells from a start inwards, each near enough to light the next.
Spots FuseLine(Drawing& d, Spot start, int length, int highest) {
    // The line may end up shorter than asked, as it stops where the next cell would be too high or
    // too near a wall. It always holds at least the start.
    constexpr float LINK = 2;
    int kind = LayoutOf(d.brief, 4);
    // Towards the middle of the board, from whichever side the start is on.
    float turn = Canvas::U(start) > 0 ? -1.0f : 1.0f;
    Spots fuse{start};
    while (int(fuse.size()) < length) {
        // Each kind of step spans exactly two cells. The arc rises by 2, then 1, then stays flat;
        // the zigzag rises by 2 and 1 in turn and goes back outwards on each second step.
        int i = int(fuse.size());
        // Rising, flat, an arc, or a zigzag: two rows up and one aside, one up and one and a half aside, or
        // flat.
        int up = kind == 0 ? 2 : kind == 1 ? 1 : kind == 2 ? std::max(0, 3 - i) % 3 : i % 2 + 1;
        float aside = up == 2 ? 1 : up == 1 ? 1.5f : LINK;
        if (kind == 3 && i % 2 == 0)
            aside = -aside;
        Spot next = Drawing::At(Canvas::U(fuse.back()) + turn * aside, fuse.back().y - up);
        if (next.y < highest || next.x < 1 || next.x > 9)
            break;
        fuse.push_back(next);
    }
    return fuse;
}

/// A slanting line with bags on it, beside a heap.
Sketch Garland(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    const int rows = d.Rows(), ceiling = std::max(2, rows - IN_VIEW);
    HangCrown(d, ceiling);
    const float side = AnySide(d);
    Spots fuse;
    // A line of fewer than three is drawn anew, up to 20 times. After that the last one is taken,
    // however short.
    for (int tries = 0; tries < 20 && fuse.size() < 3; ++tries)
        fuse = FuseLine(d, Drawing::At(side * d.random.Range(3.0f, 4.0f), rows - d.Pick(3, 5)), d.Pick(3, 5),
                        ceiling + 1);
    // The cord also fills the cells of the fuse itself. The bombs replace them only at the end,
    // when the heap has been fitted around the cord.
    const Spots cord = HangGarland(d, fuse, ceiling);
    if (std::abs(Canvas::U(fuse.front()) - Canvas::U(fuse.back())) < 5) { // there is room for more
        const float middle = float(ceiling + rows - d.Pick(2, 4)) / 2;
        Spots body = d.Form(d.Choose(Baskets()), -side * 3.2f, middle, 1.8f, middle - float(ceiling) + 0.5f);
        // Cells that touch something are dropped, so that air stays between heap and cord. In the
        // ceiling row they may touch, as the heap hangs there.
        std::erase_if(body, [&](Spot s) { return !d.Filled(Near(d, s, 1)).empty() && s.y > ceiling; });
        d.Fill(body);
        d.BirdIn(body);
    }
    for (Spot s : fuse)
        Charge(d, s, BubbleIds::BOMB);
    d.BirdIn(cord);
    return Settle(d, BubbleIds::BOMB);
}

/// A fishbone: the fuse is its spine, with air between the ribs.
Sketch Fishbone(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), top = std::max(2, rows - d.Pick(9, 10));
    HangCrown(d, top);
    const float u = AnyColumn(d, 1), narrowing = d.random.Range(0.2f, 0.5f);
    float reach = 5.2f;
    Spots bones;
    for (int y = top; y < rows; ++y) {
        const bool isRib = (y - top) % 2 == 1;
        const Spots row = d.Block(isRib ? u - reach : u - 0.8f, isRib ? u + reach : u + 0.8f, y, y);
        d.Fill(row);
        if (!isRib)
            continue;
        bones.insert(bones.end(), row.begin(), row.end());
        // The right half of a rib has the colour of the left half of the next: Color(0) and
        // Color(1), then Color(1) and Color(2).
        for (Spot s : row)
            d.Fill({s}, d.Color((y - top) / 2 + (Canvas::U(s) > u)));
        reach -= narrowing * 2;
    }
    // Bombs sit where ribs cross the spine, two rows apart. The last row gets none.
    for (int y = top + 1; y < rows - 1; y += 2)
        Charge(d, Drawing::At(u, y), BubbleIds::BOMB);
    d.BirdsIn(bones, 3);
    return Settle(d, BubbleIds::BOMB);
}

/// A line from wall to wall, with the washing on it.
Sketch Clothesline(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), top = std::max(2, rows - d.Pick(8, 9)), line = top + 2;
    HangCrown(d, top);
    for (float post : {-4.5f, 4.5f})
        d.Fill(d.Block(post - 0.6f, post + 0.6f, top, line));
    const Spots cord = d.Block(-5, 5, line, line);
    d.Fill(cord);
    Mix(d, cord);
    // The step is the first place turned round, so the shirts hang evenly about the middle: -3.5,
    // 0 and 3.5, for example.
    const float first = d.random.Range(-3.7f, -3.3f), step = -first;
    const Outline form = d.Choose({Box, Wedge, Heart, Boat, Diamond, Ball});
    for (int i = 0; i < 3; ++i) {
        // One shirt, chosen by the level, reaches the last row. The others end one to three rows
        // higher.
        const int bottom = rows - 1 - (i == brief.level % 3 ? 0 : d.Pick(1, 3));
        const Spots shirt = d.Form(form, first + step * float(i), float(line + 1 + bottom) / 2, 1.6f,
                                   float(bottom - line - 1) / 2 + 0.3f);
        d.Fill(shirt);
        Stripe(d, shirt, d.Color(i), d.Color(i + 1));
        d.BirdIn(shirt);
    }
    // Without the shift there are five bombs, from -4 to 4; with it four, from -3 to 3. They are
    // two columns apart either way.
    const float shift = d.Chance(0.5f) ? 0.0f : 1.0f;
    for (float u = -4 + shift; u < 5; u += 2)
        Charge(d, Drawing::At(u, line), BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

/// A bowl whose rim is the fuse: lit at its lowest point, it burns up both sides and drops what it holds.
Sketch Cone(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), top = std::max(2, rows - 10), tip = rows - 2;
    HangCrown(d, top);
    const float u = AnyColumn(d, 0.5f), slope = d.random.Range(0.5f, 0.6f);
    Spots rim, load;
    for (Spot s : d.Block(-5, 5, top, rows - 1)) {
        // The bowl widens by the slope with each row above the tip. Cells close to that edge are
        // rim, those further in are load. The load begins two rows below the top, so that it rests
        // in the rim and doesn't hang on the ceiling.
        const float inner = float(tip - s.y) * slope, away = std::abs(Canvas::U(s) - u);
        if (away <= inner + 0.7f && away > inner - 0.9f)
            rim.push_back(s);
        else if (away < inner && s.y > top + 1)
            load.push_back(s);
    }
    d.Fill(rim);
    Mix(d, rim);
    d.Fill(load);
    // Two rows up and about one column out is a step of two cells, so each bomb can light the
    // next. At the tip both sides give the same cell.
    for (int y = tip; y > top + 1; y -= 2)
        for (float side : {-1.0f, 1.0f})
            Charge(d, Drawing::At(u + side * float(tip - y) * slope, y), BubbleIds::BOMB);
    d.BirdsIn(load, 3);
    return Settle(d, BubbleIds::BOMB);
}

/// An arch of bombs from foot to foot.
Sketch Rainbow(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), top = std::max(2, rows - 9);
    HangCrown(d, top);
    const float side = AnySide(d), height = float(rows - 1 - top), wide = d.random.Range(3.4f, 3.9f);
    Spots band;
    for (Spot s : d.Block(-5, 5, top, rows - 1)) {
        // Distance in an ellipse around the middle of the last row, where 1 is its outer edge. The
        // band is what lies between 0.6 and 1.05.
        const float far = std::hypot(Canvas::U(s) / (wide + 1.2f), float(rows - 1 - s.y) / (height + 0.5f));
        if (far < 1.05f && far > 0.6f)
            band.push_back(s);
    }
    d.Fill(band);
    Mix(d, d.Filled(d.Block(-5, 5, top, top + 2))); // by hand it takes long
    Spot last = Drawing::At(side * wide, rows - 2);
    Charge(d, last, BubbleIds::BOMB);
    // The angle grows in small steps, so many of them land in the same cell. A bomb is set only in
    // a filled cell exactly two cells from the last bomb, and only then does that mark move on.
    // The height is chosen so that the arch peaks in row top + 1.
    for (float turn = 0; turn < 2.6f; turn += 0.05f) {
        const Spot next = Drawing::At(side * wide * std::cos(turn),
                                      rows - 2 - int(std::lround(std::sin(turn) * (height - 2))));
        if (d.sketch.canvas.Distance(last, next) == 2 && d.Get(next)) {
            Charge(d, next, BubbleIds::BOMB);
            last = next;
        }
    }
    d.BirdsIn(band, 4);
    return Settle(d, BubbleIds::BOMB);
}

Sketch Fuse(const Brief& brief) {
    // The count given to LayoutOf must match this table, or a form is never drawn or the index
    // runs past the end.
    constexpr Sketch (*FORMS[])(const Brief&) = {Garland, Fishbone, Clothesline, Cone, Rainbow};
    return FORMS[LayoutOf(brief, 5)](brief);
}

} // namespace

Sketch DrawFuse(const Brief& brief) {
    // This one level gets its own drawing, without UnderCrown, so it is sorted out first.
    if (brief.level == FIRST_BOMB + 2)
        return DrawTwoTips(brief);
    return UnderCrown(brief, Fuse);
}

} // namespace orbrush::levels
