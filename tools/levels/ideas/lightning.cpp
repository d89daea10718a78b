// Thunder along a row, and up a column.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/introductions.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// A trunk that alone carries all branches, with the column thunder at its foot.
Sketch TreeStorey(const Brief& brief) {
    constexpr int REACH = 8;
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), foot = rows - d.Pick(2, 3), ceiling = std::max(2, foot - REACH + 1);
    d.Ceiling(ceiling, ceiling);
    int column = d.Pick(3, 6), kind = d.Pick(0, 4);
    float middle = float(column) - 4.75f;
    auto branch = [&](int y, int thick, float left, float right) {
        Spots wood = d.Block(middle - left, middle + right, y, y + thick - 1);
        d.Fill(wood);
        d.Bird(Drawing::At(std::max(middle - left + 0.5f, -4.5f), y + thick - 1));
        d.Bird(Drawing::At(std::min(middle + right - 0.5f, 4.5f), y));
    };
    float longer = d.random.Range(1.2f, 2.2f), slim = d.random.Range(1.0f, 2.0f);
    switch (kind) {
    case 0: // a fir
        for (int y = ceiling + 1, n = 0; y < foot - 1; y += 3, ++n)
            branch(y, 2, slim + longer * float(n), slim + longer * float(n));
        break;
    case 1: // a pagoda
        for (int y = ceiling + 1 + d.Pick(0, 1); y < foot - 1; y += 3)
            branch(y, 2, 9, 9);
        break;
    case 2: // a palm with short leaves below
        branch(ceiling + 1, 2, d.random.Range(3.5f, 9.0f), d.random.Range(3.5f, 9.0f));
        for (int y = ceiling + 4; y < foot - 1; y += 2)
            branch(y, 1, slim, slim);
        break;
    case 3: // branches left and right in turn
        for (int y = ceiling + 1, side = d.Pick(0, 1); y < foot - 1; y += 2, side = !side)
            branch(y, d.Pick(1, 2), side ? 0.5f : d.random.Range(3.0f, 9.0f),
                   side ? d.random.Range(3.0f, 9.0f) : 0.5f);
        break;
    default: // a lamp post
        branch(ceiling + 1, 3, d.random.Range(2.0f, 9.0f), d.random.Range(2.0f, 9.0f));
        branch(foot - 2, 1, 2, 2);
    }
    // What grows around the foot hides it.
    Spots bush =
        d.Form(AnyOf(d.random, WideForms()), middle, float(foot + 1), d.random.Range(1.5f, 3.0f), 1.3f);
    if (brief.stage >= Stage::TURNED || d.Chance(0.5f))
        d.Fill(bush);
    Spots trunk;
    for (int y = ceiling; y < foot; ++y)
        trunk.push_back({column, y});
    d.Fill(trunk);
    Mix(d, trunk);
    Charge(d, {column, foot}, BubbleIds::THUNDER_VERTICAL);
    d.Bird(Drawing::At(middle > 0 ? -4.0f : 4.0f, ceiling - 1));
    std::swap(d.sketch.birds.back(), d.sketch.birds[1]);
    d.sketch.isLayered = true;
    return Settle(d, BubbleIds::THUNDER_VERTICAL);
}

/// A body on nails that lie in one row. A thunder hangs in the same row, on a strand of its own.
Sketch NailsStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d), row = ceiling + d.Pick(2, 3);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    float gap = d.random.Range(2.5f, 3.5f), middle = -side * gap / 2, half = 5 - gap / 2;
    Spots body =
        d.Form(AnyOf(d.random, WideForms()), middle, float(row + rows) / 2, half, float(rows - row - 2) / 2);
    d.Fill(body);
    d.Fill(d.Block(middle - half + 0.5f, middle + half - 0.5f, row + 1, row + 1 + d.Pick(0, 1)));
    int nails = d.Pick(2, brief.stage >= Stage::TURNED ? 4 : 3);
    nails = std::min(nails, int(half)); // two cells apart or more
    for (int i = 0; i < nails; ++i) {
        float u = middle - half + 1 + (2 * half - 2) * float(i) / float(nails - 1);
        Spot nail = Drawing::At(u, row);
        d.Key({nail}, BubbleIds::STONE);
        d.Tie(nail);
    }
    Spot thunder = Drawing::At(side * d.random.Range(3.5f, 4.5f), row);
    // What hangs around the thunder must go first.
    int cover = brief.stage >= Stage::TURNED ? d.Pick(1, 3) : 1;
    for (int i = 0; i <= cover; ++i)
        d.Fill(d.Block(Canvas::U(thunder) - 0.6f, Canvas::U(thunder) + 0.6f, row + i, row + i));
    d.Tie(thunder);
    Charge(d, thunder, BubbleIds::THUNDER);
    d.BirdIn(body);
    d.Bird(Drawing::At(middle, row + 2));
    d.Bird(Drawing::At(side * 2, ceiling - 1));
    d.BirdIn(body);
    d.Bird(Drawing::At(middle + 2, row + 1));
    d.Bird(Drawing::At(middle - 2, ceiling - 1));
    return Settle(d, BubbleIds::THUNDER);
}

} // namespace

Sketch DrawTree(const Brief& brief) {
    if (brief.level == FIRST_COLUMN_THUNDER || brief.level == FIRST_COLUMN_THUNDER + 5)
        return DrawPillars(brief, brief.level == FIRST_COLUMN_THUNDER ? 1 : 2);
    return OneOrTwo(brief, TreeStorey);
}

Sketch DrawLightningNail(const Brief& brief) {
    return OneOrTwo(brief, NailsStorey);
}

} // namespace orbrush::levels
