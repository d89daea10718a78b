/*
 * Keeps a board as cell ids, keys, birds and counter entries while an idea draws on it. Places are
 * worked out first as lists of spots, and strokes then write to them. Ceiling overwrites what it
 * covers, so it belongs first, then bodies, then the ropes that look for filled cells. Finish
 * repairs the board and moves the sketch out, so nothing may be drawn after it. Storeys has the
 * parts of a high board drawn one by one, and Stack copies them into a single drawing, which is
 * finished once more.
 */
#include "tools/levels/ideas/draw.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

bool Contains(const Spots& spots, Spot s) {
    return std::find(spots.begin(), spots.end(), s) != spots.end();
}

} // namespace

Outline AnyOf(Random& random, const std::vector<Outline>& outlines) {
    return outlines[size_t(random.Range(0, int(outlines.size())))];
}

// Brief and random are held by reference, so the brief must outlive the drawing. Every draw
// advances the same random sequence: adding or moving one changes all that follow.
Drawing::Drawing(const Brief& brief, int rows) : brief(brief), random(brief.random) {
    sketch.canvas = Canvas(std::max(rows, 4));
}

int Drawing::Color(int n) const {
    int colors = std::min(brief.colors, int(brief.palette.size()));
    // The double remainder brings negative numbers into range: with 5 colours, -1 becomes 4 and 7
    // becomes 2.
    return brief.palette[size_t((n % colors + colors) % colors)];
}

Outline Drawing::Choose(const std::vector<Outline>& outlines) const {
    constexpr int FEW = 3;
    // Level 7 starts at 7 / 3 * 3 = 6 and takes form 6, 7 or 8, wrapping round at the end of the
    // list.
    int first = brief.level / 3 * FEW;
    return outlines[size_t(first + random.Range(0, FEW)) % outlines.size()];
}

Spots Drawing::Form(Outline outline, float u, float y, float halfWidth, float halfHeight) const {
    Spots spots;
    sketch.canvas.ForEach([&](Spot s) {
        float dx = (Canvas::U(s) - u) / halfWidth, dy = (float(s.y) - y) / halfHeight;
        // The small excess keeps cells on the very edge despite rounding.
        if (std::abs(dx) <= 1.001f && std::abs(dy) <= 1.001f && outline(dx, dy))
            spots.push_back(s);
    });
    // At least one cell is always returned, which Highest and Rope rely on.
    if (spots.empty()) // too small for a cell's middle
        spots.push_back(At(u, std::clamp(int(std::lround(y)), 0, Rows() - 1)));
    return spots;
}

// All four edges are included; a left edge beyond the right one gives no cells.
Spots Drawing::Block(float left, float right, int top, int bottom) const {
    Spots spots;
    sketch.canvas.ForEach([&](Spot s) {
        float u = Canvas::U(s);
        if (u >= left - 0.01f && u <= right + 0.01f && s.y >= top && s.y <= bottom)
            spots.push_back(s);
    });
    return spots;
}

Spots Drawing::Line(Spot from, Spot to) const {
    Spots line{from};
    auto gap = [&](Spot s) { return std::abs(Canvas::U(to) - Canvas::U(s)); };
    for (Spot at = from; !(at == to) && line.size() < 60; line.push_back(at)) {
        int rows = std::abs(to.y - at.y);
        float aside = Canvas::U(to) > Canvas::U(at) ? 0.5f : -0.5f;
        // A step to the next row moves half a cell aside, so the rows left cover only rows / 2.
        // Whatever is beyond that is walked sideways first: from u = 0 in row 1 to u = 4 in row 5,
        // the line goes to 1 and 2, then down through 2.5, 3 and 3.5 to 4.
        if (rows == 0 || gap(at) > float(rows) / 2 + 0.6f) {
            at.x += aside > 0 ? 1 : -1;
            continue;
        }
        // The swing goes towards the middle, away from the walls, and the next step leads back.
        if (gap(at) < 0.1f) // straight lines zigzag
            aside = Canvas::U(at) > 0 ? -0.5f : 0.5f;
        int y = at.y + (to.y > at.y ? 1 : -1);
        at = At(Canvas::U(at) + aside, y);
    }
    return line;
}

Spots Drawing::Hull(const Spots& spots) const {
    Spots hull;
    for (Spot s : spots)
        for (Spot n : sketch.canvas.Around(s))
            if (!Contains(spots, n) && !Contains(hull, n))
                hull.push_back(n);
    return hull;
}

Spots Drawing::Filled(const Spots& spots) const {
    Spots filled;
    for (Spot s : spots)
        if (Get(s))
            filled.push_back(s);
    return filled;
}

Spot Drawing::Lowest(float u) const {
    for (int y = Rows() - 1; y > 0; --y)
        if (Spot s = At(u, y); Get(s))
            return s;
    // Row 0 is the answer when nothing lower is filled, even if its own cell is empty.
    return At(u, 0);
}

// The list must not be empty, as the result is read without a check.
Spot Drawing::Highest(const Spots& spots, float u) const {
    return *std::min_element(spots.begin(), spots.end(), [u](Spot a, Spot b) {
        return a.y != b.y ? a.y < b.y : std::abs(Canvas::U(a) - u) < std::abs(Canvas::U(b) - u);
    });
}

void Drawing::Fill(const Spots& spots, int id) {
    for (Spot s : spots)
        sketch.canvas.Set(s, id);
}

void Drawing::Key(const Spots& spots, int id) {
    Fill(spots, id);
    // Keying a cell again changes its id but doesn't list it twice.
    for (Spot s : spots)
        if (!Contains(sketch.keys, s))
            sketch.keys.push_back(s);
}

void Drawing::Clear(const Spots& spots) {
    Fill(spots, 0);
}

void Drawing::BirdsIn(const Spots& body, int count) {
    for (int bird = 0; bird < count; ++bird) {
        float best = 0;
        Spot place;
        for (Spot s : body) {
            // Depth is the number of filled neighbours plus up to 1.5 of chance, so a cell with 5
            // can beat one with 6.
            float depth = random.Range(0.0f, 1.5f);
            for (Spot n : sketch.canvas.Around(s))
                depth += Get(n) != 0;
            for (Spot other : sketch.birds)
                if (sketch.canvas.Distance(s, other) < 2)
                    depth = 0;
            // Keys, empty cells and cells beside another bird never qualify. If no cell does, best
            // stays 0 and no bird is added.
            if (depth > best && Get(s) && !Contains(sketch.keys, s)) {
                best = depth;
                place = s;
            }
        }
        if (best > 0)
            Bird(place);
    }
}

void Drawing::Counter(const Spots& spots, int id) {
    for (Spot s : spots)
        sketch.counter.push_back({s, id});
}

void Drawing::Ceiling(int thinnest, int thickest, int birds) {
    int kind = Pick(0, 7);
    float side = Chance(0.5f) ? 1.0f : -1.0f, shift = random.Range(-1.5f, 1.5f);
    auto depth = [&](float u) {
        float x = std::abs(u) / 5, leaning = (u * side + 5) / 10;
        switch (kind) {
        case 0:
            return 0.0f; // flat
        case 1:
            return x * x; // a vault
        case 2:
            return 1 - std::abs(u - shift * 2) / 4; // a keystone
        case 3:
            return leaning; // a slope
        case 4:
            return leaning > 0.5f ? 1.0f : 0.0f; // a step
        case 5:
            return std::cos((u + shift) * 2.1f); // teeth
        case 6:
            return std::abs(std::abs(u) - 3) < 1.1f ? 1.0f : 0.0f; // two bulges
        default:
            return std::sin((u + shift) * 0.9f); // waves
        }
    };
    sketch.canvas.ForEach([&](Spot s) {
        // Depth is a share of the difference between thinnest and thickest; the clamp cuts off the
        // negative halves of the waves. From 2 to 4 rows, a depth of 0.5 gives 3.
        float deep = std::clamp(depth(Canvas::U(s)), 0.0f, 1.0f);
        if (float(s.y) < float(thinnest) + std::round(deep * float(thickest - thinnest)))
            sketch.canvas.Set(s, ANY_COLOR);
    });
    float apart = random.Range(1.8f, 4.0f);
    // Row thinnest - 1 is filled at every column. The places are only remembered here; Finish uses
    // them if they are still ANY_COLOR.
    lastBirds = {At(shift - apart, thinnest - 1), At(shift + apart, thinnest - 1)};
    lastBirds.resize(size_t(birds));
}

// The body must be filled already, else its foot would count as empty and become part of the rope.
Spots Drawing::Rope(const Spots& body, float bodyU, float topU, int id) {
    Spot foot = Highest(body, bodyU);
    // The lowest row of the ceiling at the column where the rope is tied.
    int top = foot.y - 1;
    // With nothing above, the search ends in row 0 and the rope reaches the top of the board.
    while (top > 0 && !Get(At(topU, top)))
        --top;
    Spots rope;
    for (Spot s : Line(At(topU, top), foot))
        if (!Get(s))
            rope.push_back(s);
    Key(rope, id);
    return rope;
}

void Drawing::Echo(const Spots& body, int color) {
    Spots low = body;
    float u = random.Range(-4.0f, 4.0f);
    // The lowest row comes first, and in it the cells nearest to a random column; two of them are
    // taken.
    std::stable_sort(low.begin(), low.end(), [u](Spot a, Spot b) {
        return a.y != b.y ? a.y > b.y : std::abs(Canvas::U(a) - u) < std::abs(Canvas::U(b) - u);
    });
    low.resize(std::min<size_t>(low.size(), 2));
    Key(low, color);
}

Spots Drawing::Tie(Spot from, int id) {
    Spots line;
    float u = Canvas::U(from);
    for (int y = from.y - 1; y >= 0; --y) {
        // Steps alternate by half a cell, the first one towards the middle, so the strand stays in
        // its column and within the walls.
        u += u > 0 ? (y % 2 == from.y % 2 ? 0.5f : -0.5f) : (y % 2 == from.y % 2 ? -0.5f : 0.5f);
        Spot s = At(u, y);
        if (Get(s))
            break;
        line.push_back(s);
    }
    Fill(line, id);
    return line;
}

Sketch Drawing::Finish() {
    // Tying adds bubbles, so it comes before the edges are measured. Names of empty cells are
    // dropped last, when no more cells change.
    TieLoose();
    Straighten();
    auto isEmpty = [this](Spot s) { return Get(s) == 0; };
    for (Spot s : lastBirds)
        if (Get(s) == ANY_COLOR)
            Fill({s}, AnyColorWith(1));
    std::erase_if(sketch.keys, isEmpty);
    std::erase_if(sketch.birds, isEmpty);
    return std::move(sketch);
}

void Drawing::TieLoose() {
    // What lies above the highest loose cell is held already, so each tie secures at least one
    // group and the loop ends.
    for (Spots loose = sketch.canvas.Loose(); !loose.empty(); loose = sketch.canvas.Loose())
        Tie(Highest(loose, 0));
}

/// The outermost bubbles must stand equally far from the middle, else the game shifts the board.
void Drawing::Straighten() {
    float left = 0, right = 0;
    sketch.canvas.ForEach([&](Spot s) {
        if (Get(s)) {
            left = std::max(left, -Canvas::U(s));
            right = std::max(right, Canvas::U(s));
        }
    });
    if (std::abs(left - right) < 0.1f)
        return;
    // Along the top row to the side that is short of bubbles.
    float reach = std::max(left, right), side = left < right ? -1.0f : 1.0f;
    // If the left reaches 3 and the right 5, the top row is filled from -0.5 to -4.5. It has no
    // cell at 5, so the corner comes from row 1.
    for (float u = 0.5f; u <= std::min(reach, 4.5f); ++u)
        if (Spot s = At(u * side, 0); !Get(s))
            Fill({s});
    if (reach > 4.9f)
        if (Spot corner = At(5 * side, 1); !Get(corner))
            Fill({corner});
}

Sketch Storeys(const Brief& brief, int highest, Sketch (*draw)(const Brief& brief)) {
    if (brief.rows <= highest)
        return draw(brief);
    // Rounded up: 29 rows with at most 14 make 3 storeys, of 9, 10 and 10 rows.
    int storeys = (brief.rows + highest - 1) / highest;
    std::vector<Sketch> parts;
    for (int left = storeys, still = brief.rows; left > 0; --left) {
        Brief part = brief;
        part.rows = std::max(still / left, 7);
        still -= part.rows;
        // LayoutOf and Choose divide the level by 3, so 3 less is one layout back.
        part.level -= 3 * int(parts.size()); // another layout
        parts.push_back(draw(part));
    }
    return Stack(brief, std::move(parts));
}

Sketch Stack(const Brief& brief, std::vector<Sketch> parts) {
    int rows = 0;
    for (Sketch& part : parts) {
        part.canvas.Trim();
        // An odd height is rounded up, 7 to 8, since rows alternate between short and full and a
        // shift by an odd number would swap them.
        rows += (part.canvas.Rows() + 1) / 2 * 2; // rows stay short or full
    }
    Drawing whole(brief, rows);
    int top = 0;
    for (const Sketch& part : parts) {
        auto moved = [top](Spot s) { return Spot{s.x, s.y + top}; };
        part.canvas.ForEach([&](Spot s) { whole.sketch.canvas.Set(moved(s), part.canvas.Get(s)); });
        for (Spot s : part.keys)
            whole.sketch.keys.push_back(moved(s));
        whole.sketch.colors = std::min(whole.sketch.colors, part.colors);
        whole.sketch.isLayered |= part.isLayered;
        for (auto [s, id] : part.counter)
            whole.sketch.counter.push_back({moved(s), id});
        top += (part.canvas.Rows() + 1) / 2 * 2;
    }
    // From each storey in turn, so that no storey is without birds.
    for (size_t bird = 0, more = 1; more; ++bird) {
        more = 0;
        int offset = 0;
        for (const Sketch& part : parts) {
            if (bird < part.birds.size()) {
                whole.Bird({part.birds[bird].x, part.birds[bird].y + offset});
                more = 1;
            }
            offset += (part.canvas.Rows() + 1) / 2 * 2;
        }
    }
    // Finishing again ties each lower storey to the one above, as its first row no longer hangs
    // from the top.
    return whole.Finish();
}

} // namespace orbrush::levels
