// Frost: every hole thaws the next layer.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int FROST = BubbleSpecialIds::FROSTY_BUBBLE;

// Turns only cells of ANY_COLOR to ice. Whatever already has a colour stays warm and empty cells
// stay empty, so layouts colour their warm parts first and freeze the whole shape afterwards.
void Freeze(Drawing& d, const Spots& spots) {
    for (Spot s : spots)
        if (d.Get(s) == ANY_COLOR)
            d.Fill({s}, AnyColorWith(FROST));
}

/// Where the digging begins: a spot of one colour that isn't frozen.
void Warm(Drawing& d, Spot middle, int steps, int color) {
    d.Key(d.Filled(Near(d, middle, steps)), d.Color(color));
}

/// A frozen kernel in a warm rind, or a warm one in a frozen rind.
Spots Kernel(Drawing& d, bool isWarm) {
    int rows = d.Rows();
    // The rind is as thick as the difference between the two forms: with half at 4.2, a warm
    // kernel is 1.9 wide to each side, a frozen one 2.8.
    float middle = float(rows) / 2 + 0.5f, high = middle - 1, half = d.random.Range(4.2f, 5.2f),
          thick = isWarm ? 2.3f : 1.4f;
    Outline form = d.Choose({Ball, Heart, Diamond, Boat, Wedge, Box});
    d.Ceiling(2, 2, 0);
    Spots fruit = d.Form(form, 0, middle, half, high),
          kernel = d.Form(form, 0, middle - 0.3f, half - thick, high - thick);
    d.Fill(fruit);
    if (isWarm) {
        // Here the ice comes first, and the kernel is then painted over it.
        Freeze(d, fruit);
        d.Fill(kernel, d.Color(0));
    } else {
        for (Spot s : fruit) // a colour for each side
            d.Fill({s}, d.Color(Canvas::U(s) < -1 ? 0 : Canvas::U(s) > 1 ? 1 : 2));
        d.Fill(kernel, AnyColorWith(FROST));
        d.Fill(d.Block(-1.6f, 1.6f, 2, int(middle)), AnyColorWith(FROST)); // it hangs on ice
    }
    // The lowest cell of a column near the middle and its neighbours get the fourth colour, so
    // that even a frozen rind has a place to begin.
    Warm(d, d.Lowest(AnyColumn(d, 2)), 1, 3);
    return {Drawing::At(-1, int(middle) - 1), Drawing::At(1.5f, int(middle)),
            Drawing::At(-3, int(middle) - 2), Drawing::At(3, int(middle) - 2),
            Drawing::At(0, int(middle) - 3)};
}
// These two only fix the flag, so that both kinds fit the table of layouts, whose functions take
// nothing but the drawing.
Spots FrozenKernel(Drawing& d) {
    return Kernel(d, false);
}
Spots WarmKernel(Drawing& d) {
    return Kernel(d, true);
}

/// Icicles of many lengths, with warm tips. They hang on warm necks, too: who gets between them drops them.
Spots Icicles(Drawing& d) {
    const int rows = d.Rows(), roof = std::max(2, rows - 11), kind = d.brief.level / 18 % 3;
    // Each set of widths adds up to 11, which fills the board from -5.5 to 5.5.
    const std::vector<float> widths = kind == 0   ? std::vector<float>{6.5f, 4.5f}
                                      : kind == 1 ? std::vector<float>{2.8f, 5.4f, 2.8f}
                                                  : std::vector<float>{3, 3, 5};
    const int icicles = int(widths.size()), longest = d.Pick(0, icicles - 1);
    d.Ceiling(roof, roof, 0);
    Spots birds;
    float left = -5.5f;
    for (int i = 0; i < icicles; ++i) {
        const float pitch = widths[size_t(i)], u = left + pitch / 2;
        left += pitch;
        // An icicle loses two or three rows for each place between it and the longest, but its tip
        // never rises above roof + 5. With 12 rows the roof is 2, so a loss of 6 is cut to 4 and
        // the tip is in row 7. This also keeps the division below away from zero.
        const int bottom = rows - 1 - std::min(std::abs(i - longest) * d.Pick(2, 3), rows - roof - 6);
        for (int y = roof; y <= bottom; ++y) {
            // The width shrinks evenly to half at the tip. The roof row is narrower again, as a
            // neck: 0.8 to each side for a pitch of 2.8, and at most 1.1.
            float half = (pitch / 2 - 0.5f) * (1 - 0.5f * float(y - roof) / float(bottom - roof));
            if (y == roof)
                half = std::min(pitch / 2 - 0.6f, 1.1f);
            d.Fill(d.Block(u - half, u + half, y, y));
        }
        // The neck has the colour of the next icicle's tip, so one colour serves in two places.
        d.Key(d.Filled(d.Block(u - pitch / 2, u + pitch / 2, roof, roof)), d.Color(i + 1));
        Freeze(d, d.Block(u - pitch / 2, u + pitch / 2, roof + 1, bottom - 2));
        d.Key(d.Filled(d.Block(u - pitch / 2, u + pitch / 2, bottom - 1, bottom)), d.Color(i));
        birds.push_back(Drawing::At(u, roof + 2));
        birds.push_back(Drawing::At(u + 1, roof));
    }
    return birds;
}

/// A warm vein winds up through the ice, to chambers with birds.
Spots Vein(Drawing& d) {
    const int rows = d.Rows(), top = 2;
    const float side = AnySide(d), reach = d.random.Range(2.5f, 3.5f);
    d.Ceiling(top, top, 0);
    const Spots ice = d.Form(d.Choose({Box, Ball, Box, Boat, Cloud}), 0, float(top + rows - 1) / 2,
                             d.random.Range(4.8f, 5.3f), float(rows - 1 - top) / 2);
    d.Fill(ice);
    const int legs = rows > 14 ? 4 : 3;
    Spots birds;
    Spot from = Drawing::At(side * d.random.Range(0.0f, 1.5f), rows - 1);
    for (int leg = 0; leg < legs; ++leg) {
        const float way = leg % 2 ? -side : side;
        // The legs climb in equal parts and end in row top + 1. With 12 rows and three legs the
        // bends are in rows 9, 6 and 3.
        const Spot to = Drawing::At(way * reach, rows - 1 - (rows - 2 - top) * (leg + 1) / legs);
        // Only cells without a colour are taken, so where two legs meet, the earlier one keeps its
        // colour. Filled keeps the vein inside the ice.
        for (Spot s : d.Filled(Way(d, from, to, 1.7f)))
            if (d.Get(s) == ANY_COLOR)
                d.Key({s}, d.Color(leg));
        birds.push_back(Drawing::At(way * (reach + 1.5f), to.y));
        from = to;
    }
    Freeze(d, ice);
    return birds;
}

/// A crystal with six warm rays that lead inwards. Birds are frozen in between them.
Spots Crystal(Drawing& d) {
    constexpr int RADIUS = 5;
    // The middle row is always odd. With 13 rows it is 7, and the rays reach from row 2 to row 12;
    // with 12 it would be 5, and they would run up to row 0. That is why FrostStorey asks for 13
    // rows here.
    const int middle = (d.Rows() - 2 - RADIUS) | 1, roof = std::max(middle - RADIUS, 2);
    d.Ceiling(roof, roof, 0);
    const Spot heart = Drawing::At(0, middle);
    const Spots ice = Near(d, heart, RADIUS);
    d.Fill(ice);
    const int warmest = d.Pick(1, 2); // steps from the heart
    const float du[] = {1, 0.5f, -0.5f, -1, -0.5f, 0.5f};
    const int dy[] = {0, 1, 1, 0, -1, -1};
    Spots birds{heart};
    for (int way = 0; way < 6; ++way) {
        // Way modulo 3 gives opposite rays the same colour.
        for (int step = warmest + 1; step <= RADIUS; ++step)
            d.Key({Drawing::At(du[way] * float(step), middle + dy[way] * step)}, d.Color(way % 3));
        const int next = (way + 1) % 6;
        // Two neighbouring directions added up and doubled lead four steps out, between their
        // rays: the first two give 3 columns aside and 2 rows down.
        birds.push_back(Drawing::At((du[way] + du[next]) * 2, middle + (dy[way] + dy[next]) * 2));
    }
    d.Fill(Near(d, heart, warmest), d.Color(3));
    Freeze(d, ice);
    return birds;
}

/// A house of ice, with a warm door. Inside hangs whoever lives there.
Spots Igloo(Drawing& d) {
    const int rows = d.Rows(), roof = std::max(2, rows - 12);
    const float high = float(rows - 1 - roof), half = d.random.Range(4.7f, 5.3f), door = AnyColumn(d, 2);
    d.Ceiling(roof, roof, 0);
    // The centre is in the last row, so the upper half of the ball makes the dome.
    auto dome = [&](float broad, float tall) { return d.Form(Ball, 0, float(rows) - 1, broad, tall); };
    const Spots house = dome(half, high);
    d.Fill(house);
    const Spots room = dome(half - 2, high - 2.2f);
    // The room is emptied before the floor, the family and the door are put in, since they share
    // cells with it.
    d.Clear(room);
    d.Fill(d.Block(-half, half, rows - 2, rows - 1));
    Spots family = d.Form(Ball, 0, float(roof) + 4, 1.6f, 2.1f);
    d.Fill(family, d.Color(1));
    d.Key(d.Filled(d.Block(door - 1.1f, door + 1.1f, rows - 2, rows - 1)), d.Color(0));
    Freeze(d, house);
    return {Drawing::At(0, roof + 4), Drawing::At(-half + 1, rows - 4), Drawing::At(half - 1, rows - 4),
            Drawing::At(0, roof + 2)};
}

Sketch FrostStorey(const Brief& brief) {
    constexpr Spots (*LAYOUTS[])(Drawing&) = {FrozenKernel, Icicles, WarmKernel, Vein, Crystal, Igloo};
    const auto draw = LAYOUTS[LayoutOf(brief, 6)];
    Drawing d(brief, std::max(brief.rows, draw == Crystal ? 13 : 12));
    for (Spot bird : draw(d)) {
        // A bird's own cell must not be ice, so it goes back to ANY_COLOR before the bird is set.
        // The loop over the canvas below comes later and therefore passes these cells by.
        if (d.Get(bird) == AnyColorWith(FROST))
            d.Fill({bird});
        d.Bird(bird);
    }
    for (float u : {-2.0f, 3.0f})
        d.Bird(Drawing::At(u, 1));
    d.sketch.canvas.ForEach([&](Spot s) {
        if (d.Get(s) == AnyColorWith(FROST))
            d.Counter({s}, ANY_COLOR);
    });
    return Settle(d);
}

} // namespace

Sketch DrawFrost(const Brief& brief) {
    return Storeys(brief, 18, FrostStorey);
}

} // namespace orbrush::levels
