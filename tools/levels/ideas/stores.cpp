// Detours and short cuts: bubbles that give shots, and others that take them.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int PLUS = BubbleSpecialIds::PLUS_ONE_BUBBLE, MINUS = BubbleSpecialIds::MINUS_ONE_BUBBLE;

/// One colour, so that a single group gives all of it.
void Stock(Drawing& d, const Spots& spots, int color) {
    d.Key(spots, color * 100 + PLUS);
    d.Counter(spots, color);
}

Sketch PantryStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows;
    d.Ceiling(rows / 2, rows);
    int stores = d.Chance(0.4f) ? 2 : 1;
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    for (int i = 0; i < stores; ++i, side = -side) {
        float u = side * d.random.Range(2.4f, 3.8f);
        Spot low = d.Lowest(u);
        int covered = brief.stage >= Stage::TURNED ? 2 : 1;
        Spot middle = Drawing::At(u, std::max(2, low.y - covered - 1));
        Spots store = Near(d, middle, 1);
        if (stores == 2)
            store.resize(4);
        Stock(d, store, d.Color(i + 1));
    }
    Windows(d);
    for (float u : {0.0f, -side * 3, side * 1.5f, -side * 1.5f})
        d.Bird(Drawing::At(u, std::max(1, std::min(d.Lowest(u).y - 2, rows / 2))));
    return d.Finish();
}

/// A body that hangs on one knot. Left and right of it are doors: a thin one that takes shots, and a thick
/// one that gives some.
Sketch ShortCutStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows, ceiling = d.Pick(1, 2), door = rows - d.Pick(2, 4);
    d.Ceiling(ceiling, ceiling + 1);
    float u = AnyColumn(d, 1), half = d.random.Range(1.6f, 2.4f);
    Spots body = d.Form(AnyOf(d.random, Baskets()), u, float(ceiling + 3 + rows) / 2, half,
                        float(rows - ceiling - 3) / 2);
    d.Fill(body);
    Spot knot = d.Highest(body, u);
    Spots rope = d.Tie(knot, d.Color(0));
    d.Key(rope, d.Color(0));
    for (float side : {-1.0f, 1.0f})
        Curtain(d, side, 0.6f, door);
    auto fillDoor = [&](float from, float to, int top, int bottom, int content, int color) {
        Spots cells;
        for (Spot s : d.Block(from, to, top, bottom))
            if (!d.Get(s))
                cells.push_back(s);
        d.Key(cells, color * 100 + content);
        if (content == PLUS)
            d.Counter(cells, color);
    };
    fillDoor(-4.5f, u, door, door, MINUS, d.Color(1));
    fillDoor(u, 4.5f, door - 1, door, PLUS, d.Color(2));
    d.BirdIn(body);
    d.Bird(Drawing::At(u, door));
    d.Bird(Drawing::At(u + 1, door + 1));
    d.Bird(Drawing::At(-3, ceiling));
    return d.Finish();
}

} // namespace

std::vector<Idea> StoreIdeas() {
    return {{"pantry", "a detour that pays", 75, Proof::IGNORED,
             [](const Brief& brief) { return Storeys(brief, 13, PantryStorey); }},
            {"dear short cut", "the short way costs shots, the long one gives some", 1000, Proof::IGNORED,
             [](const Brief& brief) { return Storeys(brief, 13, ShortCutStorey); }}};
}

} // namespace orbrush::levels
