// Ideas about the way of a shot: over the wall, up to the top, step by step.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int IRON = 13;

/// Measures from one wall towards the other: 0 is at the wall of this side.
Spots FromWall(const Drawing& d, float side, float from, float to, int top, int bottom) {
    // The right wall is mirrored by swapping the ends, so the smaller bound still comes first:
    // from 0 to 1 gives -5 to -4 on the left and 4 to 5 on the right.
    return side < 0 ? d.Block(from - 5, to - 5, top, bottom) : d.Block(5 - to, 5 - from, top, bottom);
}

/// A roof that sticks out of a wall; the treasure hangs above it.
Sketch WallRoof(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    // At 5 or more, the treasure's last row, roofRow - 3, doesn't rise above its first one, row 2.
    int rows = d.Rows(), roofRow = std::clamp(rows / 2 + d.Pick(-1, 1), 5, 8);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    float gap = brief.stage == Stage::ALONE ? d.random.Range(4.0f, 5.0f) : d.random.Range(3.0f, 4.0f);
    d.Ceiling(2, 2);
    Spots treasure = FromWall(d, side, 0, 9.5f - gap, 2, roofRow - 3);
    d.Fill(treasure);
    // The strip along the wall joins the ceiling, the roof and what hangs below; the roof itself
    // starts one unit off the wall.
    d.Fill(FromWall(d, side, 0, 1, 2, roofRow));
    float slope = brief.stage >= Stage::TURNED && d.Chance(0.5f) ? 0.35f : 0;
    Spots roof;
    // Takes one row for each distance from the wall. With a slope it rises by 0.35 * 0.8 = 0.28
    // rows per unit, cut to whole rows, so it steps up one row from about 3.6 units on.
    for (Spot s : FromWall(d, side, 1, 10 - gap, roofRow - 2, roofRow))
        if (s.y == roofRow - int(slope * std::abs(Canvas::U(s) - 5 * side) * 0.8f))
            roof.push_back(s);
    d.Key(roof, IRON);
    // What hangs from the roof gets narrower downwards.
    for (int y = roofRow + 1; y < rows; ++y) {
        // Shrinks towards a quarter of the roof's width without reaching it: with 12 rows, roofRow
        // 6 and gap 4 it goes from 5.25 in row 7 to 2.25 in row 11.
        float wide = (10 - gap) * (1 - 0.75f * float(y - roofRow) / float(rows - roofRow));
        d.Fill(FromWall(d, side, 0, wide, y, y));
    }
    d.BirdsIn(treasure.empty() ? FromWall(d, side, 0, 6, 0, 1) : treasure, 4);
    return d.Finish();
}

/// A roof on a pole in the middle: around it on either side.
Sketch Parasol(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), roofRow = std::clamp(rows / 2 + d.Pick(-1, 1), 5, 8);
    float u = d.random.Range(-1.2f, 1.2f),
          half = d.random.Range(2.2f, 2.9f) + (brief.stage >= Stage::TURNED) * 0.5f;
    d.Ceiling(2, 2);
    d.Fill(d.Block(u - half, u + half, 1, roofRow - 5));
    // Spans rows 2 to roofRow - 3, which leaves two rows of air above the roof: rows 2 to 5 for
    // roofRow 8, just row 2 for roofRow 5.
    Spots crown = d.Form(d.Choose({Ball, Diamond, Box}), u, float(roofRow - 1) / 2, half * 0.75f,
                         float(roofRow - 5) / 2 + 0.2f);
    d.Fill(crown);
    d.Key(d.Block(u - half, u + half, roofRow, roofRow), IRON);
    // The roof touches neither wall, and the crown ends above it, so this pole is what ties it to
    // the ceiling.
    d.Key(d.Line(Drawing::At(u, roofRow - 1), Drawing::At(u, 1)));
    Spots below =
        d.Form(d.Choose(Baskets()), u, float(roofRow + rows) / 2, half * 0.9f, float(rows - roofRow) / 2);
    // The form's upper edge reaches the roof's own row, which must stay iron.
    below.erase(std::remove_if(below.begin(), below.end(), [&](Spot s) { return s.y <= roofRow; }),
                below.end());
    d.Fill(below);
    d.BirdsIn(crown, 3);
    return d.Finish();
}

Sketch OverTheRoof(const Brief& brief) {
    // Layout 0 is the parasol; the others share the roof at the wall.
    return LayoutOf(brief, 3) ? WallRoof(brief) : Parasol(brief);
}

/// The rug itself: few areas from wall to wall.
void LayRug(Drawing& d) {
    const int areas =
        std::min(2 + (d.brief.stage >= Stage::TURNED) + (d.brief.stage >= Stage::KEY), d.brief.colors);
    const float slant = d.random.Range(-0.8f, 0.8f);
    // Maps the width to an area's number: with 3 areas and no slant, u = -5 gives 0, u = 0 gives 1
    // and u = 5 gives 2. The slant shifts the borders, and the clamp catches what it pushes past
    // the last area.
    for (Spot s : d.Block(-5, 5, 0, 1))
        d.Key({s},
              d.Color(std::clamp(int((Canvas::U(s) + 5.2f + slant) / 10.4f * float(areas)), 0, areas - 1)));
}

/// Tassels hang from the rug, with free sight of it between them.
Sketch FringedRug(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    const int rows = d.Rows(), tassels = d.Pick(3, 4), widest = d.Pick(0, tassels - 1);
    LayRug(d);
    const Outline form = d.Choose({Ball, Diamond, Heart, Wedge, Boat, Box});
    const float gap = d.random.Range(1.1f, 1.5f), room = 11 - gap * float(tassels - 1);
    float from = -5.5f;
    for (int i = 0; i < tassels; ++i) {
        // The widest counts as 1.6 shares and the others as one, hence the 0.6 in the divisor: the
        // widths add up to the room exactly. With 3 tassels and gaps of 1.5 the room is 8, for
        // widths of about 2.2, 2.2 and 3.6.
        const float width = room / (float(tassels) + 0.6f) * (i == widest ? 1.6f : 1);
        const float u = from + width / 2, bottom = float(rows - 1 - (i == widest ? 0 : d.Pick(0, 4)));
        const Spots tassel = d.Form(form, u, (3 + bottom) / 2, width / 2, (bottom - 3) / 2 + 0.4f);
        d.Fill(tassel);
        Stripe(d, tassel, d.Color(i + 2), d.Color(i + 3), width > 3);
        // The form starts around row 3, so this strand has to bridge row 2 to the rug. It goes
        // down to row 4 to meet forms that are narrow at the top.
        d.Fill(d.Block(u - 0.6f, u + 0.6f, 2, 4));
        from += width + gap;
    }
    for (Spot s : d.Block(-5, 5, 2, 2)) // the counter-board shuts the gaps
        if (!d.Get(s))
            d.Counter({s}, IRON);
    return d.Finish();
}

/// Everything hangs from a few areas at the top, and a shaft leads there.
Sketch Rug(const Brief& brief) {
    // The two kinds take turns every three levels: 3 to 5 have the fringe, 6 to 8 the shaft.
    if (brief.level / 3 % 2)
        return FringedRug(brief);
    Drawing d(brief, brief.rows);
    int rows = d.Rows();
    float mouth = d.random.Range(-1.5f, 1.5f),
          end = std::clamp(mouth + d.random.Range(-2.5f, 2.5f), -2.0f, 2.0f);
    float width = d.random.Range(1.3f, 1.7f);
    // At most one side ends early: the right one may be cut only if the left goes down to the last
    // row.
    int bottomLeft = rows - d.Pick(0, rows / 3),
        bottomRight = rows - (bottomLeft == rows ? d.Pick(0, rows / 3) : 0);
    int kind = LayoutOf(brief, 3);
    Spots shaft;
    d.sketch.canvas.ForEach([&](Spot s) {
        float deep = float(s.y) / float(rows - 1), u = Canvas::U(s);
        // The shaft's axis runs straight from the mouth in the last row to its end at the top.
        // Kind 1 widens it downwards, kind 2 makes its width wave.
        float middle = end + (mouth - end) * deep;
        bool isLeft = u < middle;
        float wide = width + (kind == 1 ? deep * 1.5f : kind == 2 ? std::sin(deep * 6) * 0.6f : 0);
        if (s.y >= 2 && std::abs(u - middle) < wide)
            shaft.push_back(s);
        else if (s.y < (isLeft ? bottomLeft : bottomRight))
            d.Fill({s});
    });
    LayRug(d);
    for (Spot s : shaft)
        if (s.y == 3 || s.y == 4)
            d.Counter({s}, IRON);
    return d.Finish();
}

/// Blocks that climb to one side, sometimes there and back: the lower ones hide where the upper are tied.
Sketch Staircase(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    int rows = d.Rows(), steps = rows > 13 ? 4 : 3, bottom = rows - 1;
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    // A value of steps means no turn, as no step's number gets that far.
    int turnsAt =
        brief.stage >= Stage::TURNED && d.Chance(0.6f) ? d.Pick(1, steps - 2) : steps; // and back again
    Outline form = d.Choose({Box, Boat, Ball, Wedge, Box, Cloud});
    d.Ceiling(2, 2);
    struct Step {
        Spots block;
        float corner; // where it is tied
    };
    std::vector<Step> stairs;
    float from = 0, to = 0;
    for (int step = 0; step < steps; ++step) {
        // Each block gets its share of the rows left, less one row of air. With 14 rows and 4
        // steps the heights are 1, 2, 2 and 2, and the last one ends just below the ceiling.
        int left = steps - step, high = std::clamp((bottom - 2) / left, 2, 4) - 1;
        float width = std::min(d.random.Range(2.4f, 4.2f), 10.0f / float(steps) + 1.2f);
        bool returns = step > turnsAt;
        // Neighbours overlap by 0.6, whichever way the stairs go. After a block from 3 to 6, one
        // of width 3 lies at 5.4 to 8.4, or at 0.6 to 3.6 on the way back.
        from = step == 0 ? 0 : returns ? from - width + 0.6f : to - 0.6f;
        from = std::clamp(from, 0.0f, 10 - width);
        to = from + width;
        Spots block = d.Form(form, side * (5 - (from + to) / 2), float(bottom) - float(high - 1) / 2,
                             width / 2 + 0.1f, std::max(0.6f, float(high) / 2));
        // Tied near the end that faces the next higher step. The step at the turn already counts
        // as going back here, unlike in "returns", because the one above it lies on the other
        // side.
        stairs.push_back({block, side * (5 - (step >= turnsAt ? from + 0.4f : to - 0.4f))});
        bottom -= high + 1;
    }
    for (size_t step = stairs.size(); step-- > 0;) { // the highest first, as the others hang on it
        const Step& s = stairs[step];
        if (s.block.empty())
            continue;
        d.Fill(s.block);
        if (Spots tie = d.Rope(s.block, s.corner, s.corner, d.Color(int(step))); !tie.empty())
            d.Nail(tie.back());
        d.BirdsIn(s.block, 1);
    }
    return d.Finish();
}

/// Pipes of different lengths: the longer ones stand before the others' feet.
Sketch OrganPipes(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), pipes = d.Pick(3, 4), kind = d.Pick(0, 2);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, pitch = 11.0f / float(pipes);
    d.Ceiling(2, 2);
    for (int pipe = 0; pipe < pipes; ++pipe) {
        float along = float(pipe) / float(pipes - 1);
        // Kind 0 shortens the pipes from one side to the other, kind 1 the outer ones, kind 2
        // those in the middle.
        float shorter = kind == 0 ? along : kind == 1 ? std::abs(along * 2 - 1) : 1 - std::abs(along * 2 - 1);
        // Even the shortest pipe keeps rows 4 and 5: with 12 rows, the full cut is 11 - 6 = 5.
        int bottom = std::max(5, rows - 1 - int(shorter * float(rows - 6) * d.random.Range(0.6f, 1.0f)));
        float from = pitch * float(pipe), to = from + pitch - d.random.Range(1.2f, 1.6f);
        Spots neck = FromWall(d, side, from + 0.4f, from + 1.4f, 2, 3);
        d.Key(neck, d.Color(pipe));
        Spots cells = FromWall(d, side, from, to, 4, bottom);
        d.Fill(cells);
        // Only the neck's lower row, right above the pipe, is nailed.
        for (Spot s : neck)
            if (s.y == 3)
                d.Nail(s);
        d.BirdsIn(cells, bottom > 7 ? 2 : 1);
    }
    return d.Finish();
}

Sketch Stairs(const Brief& brief) {
    return LayoutOf(brief, 3) ? Staircase(brief) : OrganPipes(brief);
}

} // namespace

Sketch DrawOverTheRoof(const Brief& brief) {
    return OneOrTwo(brief, OverTheRoof);
}
Sketch DrawRug(const Brief& brief) {
    return OneOrTwo(brief, Rug);
}
Sketch DrawStairs(const Brief& brief) {
    return OneOrTwo(brief, Stairs);
}

} // namespace orbrush::levels
