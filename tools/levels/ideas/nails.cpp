// What still hangs when it is cut, as it is nailed.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/one_figure.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush::levels {
namespace {

// Each nail of the layouts below is set here, so its kind of bubble is chosen in one place. It
// goes onto a single cell.
void Hammer(Drawing& d, Spot nail) {
    Obstruct(d, {nail}, BubbleIds::STONE);
}

/// The uppermost cell of a body in a column.
Spot Shoulder(const Spots& body, float u) {
    // Up to half a column aside costs nothing; beyond that, a whole column weighs as much as ten
    // rows. For u = 2, a cell at 2.5 in row 7 costs 7 and beats one at 3 in row 6, which costs 11.
    // As this is a cost and not a filter, a column without cells still gives the nearest fit. The
    // body must not be empty, as the result is dereferenced unchecked.
    return *std::ranges::min_element(body, {}, [u](Spot s) {
        return float(s.y) + 10 * std::max(0.0f, std::abs(Canvas::U(s) - u) - 0.5f);
    });
}

Spots Hang(Drawing& d, Outline form, float u, float half, int top, int bottom) {
    const Spots body = d.Form(form, u, float(top + bottom) / 2, half, float(bottom - top) / 2 + 0.1f);
    d.Fill(body);
    return body;
}

/// Nails inside a body: without its strand it hangs in the air.
Sketch Island(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const float half = d.random.Range(3.2f, brief.finale ? 5.0f : 4.4f), u = AnyColumn(d, 5 - half);
    d.Ceiling(2, 3, 1);
    const Spots body = Hang(d, d.Choose(WideForms()), u, half, d.Pick(4, 6), d.Rows() - 1);
    d.Rope(body, u, u + d.random.Range(-2.0f, 2.0f), d.Color(0));
    // One to three nails: the finale and the KEY stage share one extra, so a finale before TURNED
    // has two.
    const int nails = 1 + (brief.stage >= Stage::TURNED) + (brief.finale || brief.stage >= Stage::KEY);
    // Only the first two thirds of the list are used: up to index 20 of 30 cells. The draws are
    // independent, so two nails may meet in one cell.
    for (int i = 0; i < nails; ++i)
        Hammer(d, body[size_t(d.Pick(0, int(body.size()) * 2 / 3))]);
    Stripe(d, body, d.Color(1), d.Color(2));
    d.BirdsIn(body, 5);
    return d.Finish();
}

/// A framed picture on two strings, often a crooked one: the place to cut is below the nail.
Sketch Framed(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    // The cap keeps at least six rows for the frame, however low the draw.
    const int rows = d.Rows(), top = std::min(d.Pick(6, 8), rows - 6);
    const float half = d.random.Range(2.6f, 4.4f), u = AnyColumn(d, 5 - half);
    d.Ceiling(2, 2, 1);
    const Spots frame = Hang(d, d.Choose({Ball, Box, Heart, Diamond, Boat, Cloud}), u, half, top, rows - 1);
    Spots picture;
    // The picture is made of the cells with all six neighbours filled. This must come before the
    // strings, which would count as neighbours and pull cells of the rim into it.
    for (Spot s : frame)
        if (d.Filled(d.sketch.canvas.Around(s)).size() == 6)
            picture.push_back(s);
    // The nail may be off the middle of the frame while the strings end at even distances from it,
    // which makes them unequal.
    const Spot nail = Drawing::At(u + AnyColumn(d, half / 2), 3);
    for (float side : {-1.0f, 1.0f})
        for (Spot s : d.Line(nail, Shoulder(frame, u + side * half * 0.7f)))
            if (!d.Get(s))
                d.Key({s}, d.Color(0));
    Hammer(d, nail);
    // The second nail sits where one of the strings ends, at 0.7 of the half width.
    if (brief.stage >= Stage::TURNED) // without its strings it swings from a corner
        Hammer(d, Shoulder(frame, u + AnySide(d) * half * 0.7f));
    d.Tie(nail, d.Color(2));
    Stripe(d, picture, d.Color(2), d.Color(3), d.Chance(0.5f));
    // Comes after the stripes, so that only cells still without a colour take that of the rim.
    for (Spot s : frame)
        if (d.Get(s) == ANY_COLOR)
            d.Fill({s}, d.Color(1));
    d.BirdsIn(picture, 5);
    return d.Finish();
}

/// A rail with a nail for each thing that hangs from it.
Sketch CoatRack(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), rail = d.Pick(3, 4), things = brief.finale || d.Chance(0.5f) ? 3 : 2;
    const int longest = d.Pick(0, things - 1);
    d.Ceiling(2, 2, 1);
    // Keeps neighbours apart: three things stand at -3.5, 0 and 3.5 and are 3.2 wide, two stand at
    // -2.5 and 2.5 and are 4.6 wide.
    const float apart = things == 3 ? 3.5f : 5.0f, wide = things == 3 ? 1.6f : 2.3f;
    d.Key(d.Block(-4.5f, 4.5f, rail, rail), d.Color(0));
    for (float u : {-3.0f, 3.0f})
        d.Key(d.Tie(Drawing::At(u, rail)), d.Color(1));
    for (int thing = 0; thing < things; ++thing) {
        const float u = (float(thing) - float(things - 1) / 2) * apart;
        // One thing always reaches the last row; the others end one to three rows higher.
        const int bottom = rows - 1 - (thing == longest ? 0 : d.Pick(1, 3)), top = rail + d.Pick(2, 3);
        const Spots body = Hang(d, d.Choose(Baskets()), u, wide, top, bottom);
        d.Rope(body, u, u, d.Color(thing + 2));
        Hammer(d, Drawing::At(u, rail));
        Stripe(d, body, d.Color(thing + 3), d.Color(thing + 4));
        d.BirdsIn(body, things == 3 ? 2 : 3);
    }
    return d.Finish();
}

/// Shelves at both walls in turn, each nailed to its wall and full of things.
Sketch Shelves(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), apart = d.Pick(4, 5);
    float side = AnySide(d);
    d.Ceiling(2, 2, 1);
    // Goes from the lowest shelf upwards and changes the wall each time. With 12 rows and 4 apart,
    // the shelves lie in rows 10 and 6.
    for (int shelf = rows - 2, color = 0; shelf >= 5; shelf -= apart, side = -side, ++color) {
        const float reach = d.random.Range(4.6f, 7.0f), inner = side * (5 - reach), wall = side * 5;
        // Block takes the lower column first, and which end that is depends on the wall.
        const auto part = [&](float from, int top, int bottom) {
            return d.Block(std::min(from, wall), std::max(from, wall), top, bottom);
        };
        // The things fill the rows right above the shelf but start further in than its tip, so the
        // shelf juts out. For a shelf in row 10 and 4 apart they take rows 8 and 9, and the post
        // at the wall ends in row 7, on top of them.
        const Spots things = part(inner + side * d.random.Range(0.5f, 2.0f), shelf - apart + 2, shelf - 1);
        d.Fill(things);
        d.Key(part(inner, shelf, shelf), d.Color(0));
        d.Key(part(wall - side, 2, shelf - apart + 1), d.Color(1));
        Hammer(d, Drawing::At(wall - side * 0.5f, shelf));
        Stripe(d, things, d.Color(color + 2), d.Color(color + 3), true);
        d.BirdsIn(things, 2);
    }
    return d.Finish();
}

/// A shop's sign on an arm at the wall, nailed at both ends of the arm.
Sketch Sign(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    // At least one row stays free between arm and sign for the ties, and the sign is at most seven
    // rows high.
    const int rows = d.Rows(), arm = d.Pick(4, 5), top = std::max(arm + d.Pick(2, 3), rows - 7);
    // The sign's edge towards the wall is always 3.4 from the middle, which leaves room for the
    // post from 4 to 5. A half of 3 gives u = 0.4, and an arm that ends at -2.2, on the other side
    // of the middle.
    const float side = AnySide(d), half = d.random.Range(2.5f, 3.4f), u = side * (3.4f - half);
    const float wall = side * 5, tip = u - side * (half - 0.4f);
    d.Ceiling(2, 2, 1);
    d.Key(d.Block(std::min(wall, wall - side), std::max(wall, wall - side), 2, rows - d.Pick(3, 5)),
          d.Color(1));
    d.Key(d.Block(std::min(wall, tip), std::max(wall, tip), arm, arm), d.Color(0));
    const Spots sign = Hang(d, d.Choose({Heart, Ball, Box, Boat, Cloud, Wedge}), u, half, top, rows - 1);
    for (float end : {-0.7f, 0.7f}) {
        const Spot ring = Shoulder(sign, u + end * half);
        d.Key(d.Tie(ring), d.Color(2));
        // Straight above its ring, whichever cell Shoulder has found, so that nail and tie line
        // up.
        Hammer(d, Drawing::At(Canvas::U(ring), arm));
    }
    Stripe(d, sign, d.Color(3), d.Color(4));
    d.BirdsIn(sign, 5);
    return d.Finish();
}

/// Scales out of balance: one pan is out of reach as long as the beam holds.
Sketch Scales(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), middle = d.Pick(4, 5), tilt = d.Pick(0, 1);
    const float side = AnySide(d), u = AnyColumn(d, 0.5f);
    d.Ceiling(2, 2, 1);
    const Spot pivot = Drawing::At(u, middle);
    int pan = 0;
    for (float end : {-side, side}) {
        // The row of the beam's end goes down on one side and up on the other; a tilt of 0 leaves
        // it level, and only the pans differ in depth.
        const int low = end == side ? 1 : -1;
        const Spot tip = Drawing::At(end * 3.3f, middle + low * tilt);
        d.Key(d.Line(pivot, tip), d.Color(0));
        const int bottom = end == side ? rows - 1 : rows - 1 - d.Pick(1, 3);
        // The limit of bottom - 3 gives each pan at least four rows, even below a low beam.
        const Spots body =
            Hang(d, d.Choose({Boat, Wedge, Ball, Heart, Box}), end * 2.8f, d.random.Range(1.7f, 2.2f),
                 std::min(tip.y + d.Pick(2, 3), bottom - 3), bottom);
        d.Key(d.Tie(d.Highest(body, end * 3)), d.Color(1));
        Hammer(d, tip);
        Stripe(d, body, d.Color(pan + 2), d.Color(pan + 3));
        d.BirdsIn(body, 3);
        ++pan;
    }
    // Waits for the end of the loop: both halves of the beam start at the pivot, and the second
    // would paint over its nail.
    d.Tie(pivot, d.Color(2));
    Hammer(d, pivot);
    return d.Finish();
}

/// A string from nail to nail, with pennants where it sags.
Sketch Bunting(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    // Fewer pennants mean wider spans and a deeper sag: two or three rows for two pennants, one or
    // two for three.
    const int rows = d.Rows(), high = 3, pennants = d.Pick(2, 3), sag = 4 - pennants + d.Pick(0, 1);
    const float apart = 9.0f / float(pennants);
    const int longest = d.Pick(0, pennants - 1);
    const Outline form = d.Choose({Wedge, Heart, Diamond, Boat});
    d.Ceiling(2, 2, 1);
    for (int i = 0; i < pennants; ++i) {
        const float left = -4.5f + apart * float(i), u = left + apart / 2;
        const Spot lowest = Drawing::At(u, high + sag);
        for (float end : {left, left + apart})
            d.Key(d.Line(Drawing::At(end, high), lowest), d.Color(0));
        // Starts in the row right below the lowest point of the string, so it needs no tie. The
        // 0.4 taken off each side leaves 0.8 between neighbours.
        const Spots body =
            Hang(d, form, u, apart / 2 - 0.4f, lowest.y + 1, rows - 1 - (i == longest ? 0 : d.Pick(1, 3)));
        Stripe(d, body, d.Color(i + 1), d.Color(i + 2));
        d.BirdsIn(body, pennants == 2 ? 3 : 2);
    }
    // One nail more than pennants, as neighbouring spans share one. They come last because each
    // span draws its string up to both ends.
    for (int i = 0; i <= pennants; ++i)
        Hammer(d, Drawing::At(-4.5f + apart * float(i), high));
    return d.Finish();
}

/// A clock with its pendulum: the case is nailed, the pendulum isn't.
Sketch Clock(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 13));
    const int rows = d.Rows(), top = 4, bottom = rows - 6;
    const float half = d.random.Range(2.6f, 3.6f), u = AnyColumn(d, 4.6f - half), swing = AnyColumn(d, 2);
    d.Ceiling(2, 2, 1);
    // At least five rows for the dial: 13 rows give a bottom of 7, which is raised to 8.
    const Spots dial =
        Hang(d, d.Choose({Ball, Diamond, Box, Heart}), u, half, top, std::max(bottom, top + 4));
    d.Rope(dial, u, u, d.Color(0));
    // The clamp keeps the disc, one cell around the weight, within the walls after the swing is
    // added.
    const Spot weight = Drawing::At(std::clamp(u + swing, -3.5f, 3.5f), rows - 2);
    const Spots disc = Near(d, weight, 1);
    d.Fill(disc);
    for (Spot s : d.Line(d.Lowest(u), weight))
        if (!d.Get(s))
            d.Key({s}, d.Color(1));
    // Only the case gets nails; the pendulum depends on its string.
    Hammer(d, Drawing::At(u, (top + bottom) / 2));
    if (brief.stage >= Stage::TURNED)
        Hammer(d, Shoulder(dial, u + AnySide(d) * half * 0.6f));
    Stripe(d, disc, d.Color(2), d.Color(3));
    Stripe(d, dial, d.Color(2), d.Color(3), true);
    d.BirdsIn(dial, 4);
    d.BirdIn(disc);
    return d.Finish();
}

Sketch Nail(const Brief& brief) {
    static constexpr Sketch (*LAYOUTS[])(const Brief&) = {Framed, Shelves, Scales, Island,
                                                          Sign,   Bunting, Clock,  CoatRack};
    // The count comes from the table, so a new layout only has to be added there; another order
    // changes which one a brief gets.
    return LAYOUTS[LayoutOf(brief, int(std::size(LAYOUTS)))](brief);
}

} // namespace

// Nails stay in view when all around them is gone: a second storey would stay out of sight.
Sketch DrawNail(const Brief& brief) {
    return OneFigure(brief, Nail);
}

} // namespace orbrush::levels
