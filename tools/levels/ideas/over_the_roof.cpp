// Roofs that cover a treasure: the way leads over the wall.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Measures from one wall towards the other: 0 is at the wall of this side.
Spots FromWall(const Drawing& d, float side, float from, float to, int top, int bottom) {
    return side < 0 ? d.Block(from - 5, to - 5, top, bottom) : d.Block(5 - to, 5 - from, top, bottom);
}

/// A roof that sticks out of a wall; the treasure hangs above it.
Sketch WallRoof(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), roofRow = std::clamp(rows / 2 + d.Pick(-1, 1), 5, 8);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    float gap = brief.stage == Stage::ALONE ? d.random.Range(4.0f, 5.0f) : d.random.Range(3.0f, 4.0f);
    d.Ceiling(2, 2);
    Spots treasure = FromWall(d, side, 0, 9.5f - gap, 2, roofRow - 3);
    d.Fill(treasure);
    d.Fill(FromWall(d, side, 0, 1, 2, roofRow));
    float slope = brief.stage >= Stage::TURNED && d.Chance(0.5f) ? 0.35f : 0;
    Spots roof;
    for (Spot s : FromWall(d, side, 1, 10 - gap, roofRow - 2, roofRow))
        if (s.y == roofRow - int(slope * std::abs(Canvas::U(s) - 5 * side) * 0.8f))
            roof.push_back(s);
    d.Key(roof, BubbleIds::IRON);
    // What hangs from the roof gets narrower downwards.
    for (int y = roofRow + 1; y < rows; ++y) {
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
    Spots crown = d.Form(d.Choose({Ball, Diamond, Box}), u, float(roofRow - 1) / 2, half * 0.75f,
                         float(roofRow - 5) / 2 + 0.2f);
    d.Fill(crown);
    d.Key(d.Block(u - half, u + half, roofRow, roofRow), BubbleIds::IRON);
    d.Key(d.Line(Drawing::At(u, roofRow - 1), Drawing::At(u, 1)));
    Spots below =
        d.Form(d.Choose(Baskets()), u, float(roofRow + rows) / 2, half * 0.9f, float(rows - roofRow) / 2);
    below.erase(std::remove_if(below.begin(), below.end(), [&](Spot s) { return s.y <= roofRow; }),
                below.end());
    d.Fill(below);
    d.BirdsIn(crown, 3);
    return d.Finish();
}

Sketch OverTheRoof(const Brief& brief) {
    return LayoutOf(brief, 3) ? WallRoof(brief) : Parasol(brief);
}

} // namespace

Sketch DrawOverTheRoof(const Brief& brief) {
    return OneOrTwo(brief, OverTheRoof);
}

} // namespace orbrush::levels
