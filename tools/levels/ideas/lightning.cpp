// Thunder along a row, and up a column.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// Trunks that carry all branches, with the column thunder at the foot.
Sketch TreeStorey(const Brief& brief) {
    constexpr int REACH = 8;
    Drawing d(brief, brief.rows);
    int rows = brief.rows, ceiling = std::max(2, rows - REACH - 1);
    d.Ceiling(ceiling, ceiling);
    int column = d.Pick(3, 6), foot = rows - d.Pick(1, 2), kind = d.Pick(0, 2);
    Spots trunk;
    for (int y = ceiling; y < foot; ++y)
        trunk.push_back({column, y});
    for (int y = ceiling + 1 + d.Pick(0, 1), n = 0; y < foot - 1; y += 2, ++n)
        for (int side : {-1, 1}) {
            int most = side < 0 ? column : 9 - column;
            int length = kind == 0   ? std::min(most, 1 + n * 2)
                         : kind == 1 ? std::min(most, 5 - n)
                                     : d.Pick(1, most);
            for (int i = 1; i <= length; ++i)
                d.Fill({{column + side * i, y}});
            d.Bird({column + side * length, y});
            if (d.Chance(0.5f))
                d.Fill({{column + side * length, y + 1}});
        }
    d.Fill(trunk);
    Mix(d, trunk);
    d.Key({}, 0);
    if (brief.stage >= Stage::OBSTRUCTED)
        Mix(d, Near(d, {column, foot}, 1));
    Charge(d, {column, foot}, BubbleIds::THUNDER_VERTICAL);
    return d.Finish();
}

/// A row with a thunder at its open end and bombs further on.
Sketch RelayStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows;
    d.Ceiling(rows - 3, rows);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    int row = std::clamp(rows / 2 + d.Pick(-1, 1), 3, rows - 3);
    Spot thunder = Drawing::At(side * d.random.Range(1.5f, 4.0f), row);
    Spots way = Way(d, {thunder.x, row + 2}, OnShotTo(d, thunder, rows - 1), 2.4f);
    d.Clear(way);
    Charge(d, thunder, BubbleIds::THUNDER);
    for (float u = Canvas::U(thunder) - side * 3; std::abs(u) < 4.6f; u -= side * 3) {
        Spot bomb = Drawing::At(u, row);
        Charge(d, bomb, BubbleIds::BOMB);
        Mix(d, d.Filled(Near(d, Drawing::At(u, row - 2), 1)));
        d.Bird(Drawing::At(u, row - 2));
        if (brief.stage >= Stage::OBSTRUCTED && row > 4)
            Charge(d, Drawing::At(u - side, row - 2), BubbleIds::BOMB);
    }
    d.Bird(Drawing::At(side * 3, row + 1));
    d.Bird(Drawing::At(-side * 3, row + 2));
    return d.Finish();
}

/// A body on nails. They lie in one row, and so does a thunder.
Sketch NailsStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows, ceiling = d.Pick(2, 3), row = std::min(ceiling + d.Pick(2, 3), rows - 4);
    d.Ceiling(ceiling, ceiling + 1);
    int nails = d.Pick(2, 4);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    d.Fill(d.Block(-5, 5, row + 1, row + 1));
    for (Spot s : d.Block(-5, 5, row + 1, rows - 1))
        if (float(s.y) < float(rows) - std::abs(Canvas::U(s)) * d.random.Range(0.0f, 0.4f))
            d.Fill({s});
    for (int i = 0; i < nails; ++i) {
        Spot nail = Drawing::At(-side * (4 - float(i) * 6.5f / float(nails - 1)), row);
        d.Key({nail}, BubbleIds::STONE);
        d.Tie(nail);
    }
    Charge(d, Drawing::At(side * 4.5f, row), BubbleIds::THUNDER);
    for (float u : {-3.0f, 0.0f, 3.0f})
        d.Bird(Drawing::At(u, row + 2));
    return d.Finish();
}

} // namespace

std::vector<Idea> LightningIdeas() {
    return {{"fell the tree", "one strike at the foot takes trunk and branches", 381, Proof::IGNORED,
             [](const Brief& brief) { return Storeys(brief, 11, TreeStorey); }},
            {"relay", "first the row, then the bombs, then the rest", 461, Proof::IGNORED,
             [](const Brief& brief) { return Storeys(brief, 14, RelayStorey); }},
            {"lightning pulls the nail", "the row matters, not the place", 500, Proof::IGNORED,
             [](const Brief& brief) { return Storeys(brief, 13, NailsStorey); }}};
}

} // namespace orbrush::levels
