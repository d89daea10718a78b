// Cages of chains: loosen first, then open.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/one_figure.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int IRON = 13, CHAIN = 25;

void Bar(Drawing& d, Spot s, int color) {
    d.Key({s}, color * 100 + CHAIN);
    d.Counter({s}, color);
}

/// Chains all around some cells, a colour a side; at first one side is open.
void BuildCage(Drawing& d, const Spots& inside, int color) {
    Spots bars = d.Hull(inside);
    std::stable_sort(bars.begin(), bars.end(), [](Spot a, Spot b) { return a.y > b.y; });
    const bool isOpen = d.brief.stage == Stage::ALONE, isTwoColored = !isOpen || d.Chance(0.5f);
    const size_t closed =
        bars.size() - (isOpen ? (bars.size() + 5) / 6 : 0); // open above, where it isn't reached at once
    for (size_t i = 0; i < bars.size(); ++i)
        if (i < closed)
            Bar(d, bars[i], d.Color(color + (isTwoColored && Canvas::U(bars[i]) > Canvas::U(inside[0]))));
        else
            d.Key({bars[i]});
}
void BuildCage(Drawing& d, Spot bird, int color) {
    BuildCage(d, Spots{bird}, color);
    d.Key({bird}, d.Color(color + 2));
    d.Bird(bird);
}

/// One cage for a whole flock.
Sketch Aviary(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows();
    Spot middle = Drawing::At(d.random.Range(-1.8f, 1.8f), rows - 4 - (rows > 10));
    float u = Canvas::U(middle), lean = d.random.Range(0.5f, 1.1f);
    d.sketch.canvas.ForEach([&](Spot s) { // a body with shoulders
        float x = std::abs(Canvas::U(s) - u), y = float(s.y - middle.y);
        if (s.y < 2 || (y < 0 ? x < 3.4f - y * lean : std::hypot(x, y) < 3.5f))
            d.Fill({s});
    });
    Spots inside = d.sketch.canvas.Around(middle);
    inside.insert(inside.begin(), middle);
    BuildCage(d, inside, d.Pick(0, 3));
    for (size_t i : {1, 3, 5}) // as far from each other as they can be
        d.Bird(inside[i]);
    d.BirdsIn(d.Block(-5, 5, 1, 2), 1);
    d.sketch.isLayered = true;
    return d.Finish();
}

/// Cages as one buys them: bars, a roof with a hook, a tray. A pair for two birds each, or one for a flock.
Sketch Birdcages(const Brief& brief, bool isLarge) {
    const int size = isLarge ? 2 : 1, cages = isLarge ? 1 : 2; // cells from the middle
    Drawing d(brief, std::max(brief.rows, 10 + size));
    const int rows = d.Rows(), lower = d.Pick(0, cages - 1), ceiling = std::max(2, rows - 10 - size);
    d.Ceiling(ceiling, ceiling, cages == 1 ? 2 : 1);
    const float aside = AnyColumn(d, 1.5f);
    for (int cage = 0; cage < cages; ++cage) {
        const int row = rows - 3 - size - (cage == lower ? 0 : d.Pick(1, 2));
        const Spot middle = Drawing::At(isLarge ? aside : cage ? 2.8f : -2.8f, row);
        const float u = Canvas::U(middle), wide = float(size) + 1.1f;
        d.Fill(Near(d, middle, size + 1));
        const Spots inside = Near(d, middle, size),
                    roof = d.Block(u - 0.6f, u + 0.6f, row - size - 2, row - size - 2);
        d.Key(d.Block(u - wide, u + wide, row + size + 2, row + size + 2), d.Color(cage));
        d.Key(roof, IRON);
        d.Key(d.Tie(d.Highest(roof, u)), IRON);
        BuildCage(d, inside, cage + 1);
        if (isLarge) // a perch
            for (Spot s : d.Block(u - 1, u + 1, row, row))
                Bar(d, s, d.Color(0));
        Stripe(d, inside, d.Color(cage + 3), d.Color(cage + (isLarge ? 4 : 3)));
        d.BirdsIn(inside, isLarge ? 5 : 2);
    }
    return d.Finish();
}

/// A gate with two cages in each of its posts.
Sketch Gate(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows();
    const float apart = d.random.Range(3.0f, 3.8f);
    d.sketch.canvas.ForEach([&](Spot s) {
        const float x = std::abs(Canvas::U(s)), up = float(rows - 1 - s.y);
        if (s.y < 2 || x > apart - 1.9f || up > 7 - x * 0.5f)
            d.Fill({s});
    });
    int cage = 0;
    for (float u : {-apart, apart})
        for (int up : {2, 5})
            BuildCage(d, Drawing::At(u, rows - 1 - up), cage++);
    d.sketch.isLayered = true;
    return d.Finish();
}

/// A crate under an iron lid: a wide one with two rooms, or two narrow ones.
Sketch Crates(const Brief& brief, bool isWide) {
    const int height = isWide ? 3 : 5, crates = isWide ? 1 : 2;
    Drawing d(brief, std::max(brief.rows, height + 6));
    const int rows = d.Rows(), ceiling = std::max(2, rows - height - 6);
    d.Ceiling(ceiling, ceiling, 1);
    const float half = isWide ? d.random.Range(2.5f, 3.5f) : 1.0f, aside = AnyColumn(d, 3.9f - half);
    for (int crate = 0; crate < crates; ++crate) {
        const float u = isWide ? aside : crate ? 2.9f : -2.9f;
        const int bottom = rows - 2 - (crate ? d.Pick(0, 1) : 0), top = bottom - height + 1;
        const Spots inside = d.Block(u - half, u + half, top, bottom);
        d.Fill(inside);
        BuildCage(d, inside, crate);
        if (isWide)
            for (int y = top; y <= bottom; ++y)
                Bar(d, Drawing::At(u, y), d.Color(2));
        const Spots lid = d.Filled(d.Block(u - half - 1, u + half + 1, top - 1, top - 1));
        d.Key(lid, IRON);
        d.Counter(lid, IRON);
        d.Key(d.Tie(d.Highest(lid, u)), IRON);
        Stripe(d, inside, d.Color(crate + 2), d.Color(crate + 3));
        d.BirdsIn(inside, isWide ? 5 : 3);
    }
    return d.Finish();
}

/// Half a cage, the wall is its other side.
Sketch WallCage(const Brief& brief) {
    constexpr int SIZE = 3; // cells from the wall
    Drawing d(brief, std::max(brief.rows, 2 * SIZE + 6));
    const int rows = d.Rows(), ceiling = std::max(2, rows - 2 * SIZE - 5);
    d.Ceiling(ceiling, ceiling, 2);
    const float side = AnySide(d);
    const Spot middle = Drawing::At(side * 4.5f, rows - 2 - SIZE);
    const Spots inside = Near(d, middle, SIZE);
    d.Fill(inside);
    BuildCage(d, inside, 0);
    for (Spot s : inside)
        if (s.y == middle.y)
            Bar(d, s, d.Color(2));
    d.Key(d.Tie(d.Highest(d.Hull(inside), side * 3)), IRON);
    Stripe(d, inside, d.Color(3), d.Color(4));
    d.BirdsIn(inside, 5);
    return d.Finish();
}

Sketch Cage(const Brief& brief) {
    switch (brief.level / 2 % 5) { // it returns after two levels
    case 0:
        return Birdcages(brief, false);
    case 1:
        return Crates(brief, true);
    case 2:
        return Birdcages(brief, true);
    case 3:
        return WallCage(brief);
    default:
        return Crates(brief, false);
    }
}

} // namespace

Sketch DrawCage(const Brief& brief) {
    constexpr int FIRST = 21, LAST_LESSON = 26; // levels
    if (brief.level <= LAST_LESSON)
        return brief.level == FIRST ? Gate(brief) : Aviary(brief);
    return LargeOrTwo(brief, Cage);
}

} // namespace orbrush::levels
