// Ideas about the way of a shot: over the wall, through the thinner door, up to the top, step by step.

#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int HIGHEST = 14, IRON = 13;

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
    d.Key(roof, IRON);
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
    d.Fill(d.Block(u - half, u + half, 1, roofRow - 4));
    Spots crown = d.Form(Ball, u, float(roofRow) - 2.5f, half * 0.55f, 2.6f);
    d.Fill(crown);
    d.Key(d.Block(u - half, u + half, roofRow, roofRow), IRON);
    d.Key(d.Line(Drawing::At(u, roofRow - 1), Drawing::At(u, 1)));
    Spots below = d.Form(AnyOf(d.random, Baskets()), u, float(roofRow + rows) / 2, half * 0.9f,
                         float(rows - roofRow) / 2);
    below.erase(std::remove_if(below.begin(), below.end(), [&](Spot s) { return s.y <= roofRow; }),
                below.end());
    d.Fill(below);
    d.BirdsIn(crown, 3);
    return d.Finish();
}

Sketch OverTheRoof(const Brief& brief) {
    return brief.random.Range(0, 3) ? WallRoof(brief) : Parasol(brief);
}

/// A floor shuts the treasure chamber. It has two notches: one leaves fewer layers.
Sketch TwoWays(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), floor = 6 + (rows > 12 && d.Chance(0.5f));
    d.Ceiling(2, 2);
    float half = d.random.Range(2.6f, 4.2f), u = d.random.Range(half - 5, 5 - half);
    Spots treasure = d.Form(AnyOf(d.random, {Ball, Box, Wedge, Boat}), u, 3, half, float(floor - 4));
    d.Fill(treasure);
    d.BirdsIn(treasure, 3);
    // The posts at the walls hold the floor.
    float post = d.random.Range(0.0f, 1.0f);
    d.Fill(d.Block(-5, -5 + post, 2, rows - 1));
    d.Fill(d.Block(5 - post, 5, 2, rows - 1));
    Spots ground = d.Block(-5, 5, floor, rows - 1);
    d.Fill(ground);

    float near = d.Chance(0.5f) ? 1.0f : -1.0f, apart = d.random.Range(1.9f, 2.8f);
    int layers[] = {2, std::min(rows - floor, 4)};
    for (int way = 0; way < 2; ++way) {
        float middle = way ? -near * apart : near * apart, wide = d.random.Range(1.1f, 1.8f);
        for (int y = floor; y < rows; ++y) {
            Spots layer = d.Block(middle - wide, middle + wide, y, y);
            if (y - floor >= layers[way])
                d.Clear(layer);
            else
                d.Key(layer, d.Color(y - floor + way));
            if (way == 0 && y - floor < layers[way])
                d.Counter(layer, IRON);
        }
    }
    return d.Finish();
}

/// Everything hangs from a few areas at the top, and a shaft leads there.
Sketch Rug(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = d.Rows();
    float mouth = d.random.Range(-2.5f, 2.5f),
          end = std::clamp(mouth + d.random.Range(-2.5f, 2.5f), -3.0f, 3.0f);
    float width = d.random.Range(1.3f, 1.7f);
    int bottomLeft = rows - d.Pick(0, rows / 3),
        bottomRight = rows - (bottomLeft == rows ? d.Pick(0, rows / 3) : 0);
    int kind = d.Pick(0, 2);
    Spots shaft;
    d.sketch.canvas.ForEach([&](Spot s) {
        float deep = float(s.y) / float(rows - 1), u = Canvas::U(s);
        float middle = end + (mouth - end) * deep;
        bool isLeft = u < middle;
        float wide = width + (kind == 1 ? deep * 1.5f : kind == 2 ? std::sin(deep * 6) * 0.6f : 0);
        if (s.y >= 2 && std::abs(u - middle) < wide)
            shaft.push_back(s);
        else if (s.y < (isLeft ? bottomLeft : bottomRight))
            d.Fill({s});
    });
    int areas = std::min(2 + (brief.stage >= Stage::TURNED) + (brief.stage >= Stage::KEY), brief.colors);
    float slant = d.random.Range(-0.8f, 0.8f);
    for (Spot s : d.Block(-5, 5, 0, 1))
        d.Key({s},
              d.Color(std::clamp(int((Canvas::U(s) + 5.2f + slant) / 10.4f * float(areas)), 0, areas - 1)));
    for (Spot s : shaft)
        if (s.y == 3 || s.y == 4)
            d.Counter({s}, IRON);
    return d.Finish();
}

/// Blocks that climb to one side, sometimes there and back: the lower ones hide where the upper are tied.
Sketch Staircase(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), steps = d.Pick(3, rows > 11 ? 4 : 3), high = (rows - 3) / steps;
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, width = d.random.Range(2.8f, 4.0f);
    bool returns = brief.stage >= Stage::TURNED && d.Chance(0.5f);
    d.Ceiling(2, 2);
    float stride = (returns ? 1.4f : 1.0f) * (10.0f - width) / float(steps);
    for (int step = steps - 1; step >= 0; --step) { // the highest first
        int bottom = rows - 1 - step * high, top = bottom - high + 2;
        float from = returns ? std::abs(float(step) - 1) * stride : stride * float(step);
        from = std::min(from, 10 - width);
        Spots block = FromWall(d, side, from, from + width, top, bottom);
        d.Fill(block);
        float corner = side * (5 - from - (returns && step < 1 ? 0 : width));
        d.Nail(d.Rope(block, corner, corner, d.Color(step)).back());
        d.BirdsIn(block, 1);
    }
    return d.Finish();
}

/// Pipes of different lengths: the longest stands before the next one's foot.
Sketch OrganPipes(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), pipes = d.Pick(3, 4);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, pitch = 11.0f / float(pipes);
    d.Ceiling(2, 2);
    for (int pipe = 0; pipe < pipes; ++pipe) {
        int bottom = rows - 1 - pipe * std::max(1, (rows - 6) / pipes);
        float from = pitch * float(pipe), to = from + pitch - 1.4f;
        Spots neck = FromWall(d, side, from + 0.4f, from + 1.4f, 2, 3);
        d.Key(neck, d.Color(pipe));
        Spots cells = FromWall(d, side, from, to, 4, bottom);
        d.Fill(cells);
        for (Spot s : neck)
            if (s.y == 3)
                d.Nail(s);
        d.BirdsIn(cells, 1 + (pipe == 0));
    }
    return d.Finish();
}

Sketch Stairs(const Brief& brief) {
    return brief.random.Range(0, 3) ? Staircase(brief) : OrganPipes(brief);
}

} // namespace

Sketch DrawOverTheRoof(const Brief& brief) {
    return Storeys(brief, HIGHEST, OverTheRoof);
}
Sketch DrawTwoWays(const Brief& brief) {
    return Storeys(brief, HIGHEST, TwoWays);
}
Sketch DrawRug(const Brief& brief) {
    return Storeys(brief, HIGHEST, Rug);
}
Sketch DrawStairs(const Brief& brief) {
    return Storeys(brief, HIGHEST, Stairs);
}

} // namespace orbrush::levels
