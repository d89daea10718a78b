// Detours and short cuts: bubbles that give shots, and others that take them.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int PLUS = BubbleSpecialIds::PLUS_ONE_BUBBLE, MINUS = BubbleSpecialIds::MINUS_ONE_BUBBLE;

/// One colour, so that a single group gives all of it.
void Stock(Drawing& d, const Spots& spots, int color) {
    d.Key(spots, color * 100 + PLUS);
    d.Counter(spots, color);
}

/// A full board with a store in its flesh, away from the birds.
Sketch PantryStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows;
    Mass(d, rows * 2 / 3, rows);
    bool hasTwo = d.Chance(0.5f);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    for (float at : hasTwo ? std::vector<float>{side, -side} : std::vector<float>{side}) {
        float u = at * d.random.Range(2.2f, 4.2f);
        int cover = brief.stage >= Stage::TURNED ? d.Pick(1, 2) : 1;
        Spot middle = Drawing::At(u, std::max(rows / 2, d.Lowest(u).y - cover));
        Spots store = d.Filled(Near(d, middle, 1));
        store.resize(std::min(store.size(), size_t(hasTwo ? 4 : d.Pick(5, 6))));
        Stock(d, store, d.Color(at > 0 ? 1 : 2));
    }
    Windows(d);
    for (float u : {-side * 3.5f, -side * 0.5f, side * 3.0f, -side * 2.0f, side * 1.5f})
        d.Bird(Drawing::At(u, d.Pick(std::max(1, rows - 11), rows / 2 - 2)));
    return Settle(d);
}

/// A body that hangs on one knot. Left and right of it are doors: a thin one that takes shots, and a thick
/// one that gives some.
Sketch DoorsStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d), door = rows - d.Pick(2, 5);
    float u = AnyColumn(d, 1), half = d.random.Range(1.8f, 2.6f);
    float top = float(ceiling + d.Pick(2, 3)), bottom = float(rows - 1);
    Spots body = d.Form(AnyOf(d.random, Baskets()), u, (top + bottom) / 2, half, (bottom - top) / 2);
    d.Fill(body);
    d.Key(d.Tie(d.Highest(body, u)), d.Color(0));
    for (float side : {-1.0f, 1.0f})
        Curtain(d, side, d.random.Range(0.5f, 1.5f), door);
    auto fillDoor = [&](float from, float to, int first, int content, int color) {
        Spots cells;
        for (Spot s : d.Block(from, to, first, door))
            if (!d.Get(s))
                cells.push_back(s);
        if (content == PLUS)
            Stock(d, cells, color);
        else
            d.Key(cells, color * 100 + content);
    };
    fillDoor(-4.5f, u, door, MINUS, d.Color(1));
    fillDoor(u, 4.5f, door - d.Pick(0, 1), PLUS, d.Color(2));
    d.BirdIn(body);
    for (float at : {-3.0f, 3.0f, -1.0f, 1.5f})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d);
}

/// A belt that takes shots lies right below the birds, a store at the side.
Sketch BeltStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows();
    Mass(d, rows - d.Pick(2, 4), rows);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, u = -side * d.random.Range(0.5f, 2.5f);
    int row = d.Pick(rows - 7, rows - 5);
    float width = d.random.Range(1.5f, 2.5f);
    Spots belt = d.Filled(d.Block(u - width, u + width, row, row + d.Pick(0, 1)));
    d.Key(belt, d.Color(0) * 100 + MINUS);
    float away = side * d.random.Range(2.8f, 4.2f);
    Spots store =
        d.Filled(Near(d, Drawing::At(away, std::max(rows / 2, d.Lowest(away).y - d.Pick(1, 2))), 1));
    store.resize(std::min(store.size(), size_t(d.Pick(5, 7))));
    Stock(d, store, d.Color(1));
    Windows(d);
    for (float at : {u, u + 1.5f, away, u - 1.5f})
        d.Bird(Drawing::At(at, row - d.Pick(2, 3)));
    return Settle(d);
}

Sketch ShortCutStorey(const Brief& brief) {
    return brief.random.Unit() < 0.4f ? DoorsStorey(brief) : BeltStorey(brief);
}

} // namespace

Sketch DrawPantry(const Brief& brief) {
    return OneOrTwo(brief, PantryStorey);
}

Sketch DrawShortCut(const Brief& brief) {
    return OneOrTwo(brief, ShortCutStorey);
}

} // namespace orbrush::levels
