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
        d.Bird(Drawing::At(u, d.Pick(1, rows / 3)));
    return d.Finish();
}

/// A body that hangs on one knot. Left and right of it are doors: a thin one that takes shots, and a thick one
/// that gives some.
Sketch ShortCutStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows, ceiling = d.Pick(1, 2), door = rows - d.Pick(2, 4);
    d.Ceiling(ceiling, ceiling + 1);
    float u = AnyColumn(d, 1), half = d.random.Range(1.6f, 2.4f);
    Spots body = d.Form(AnyOf(d.random, Baskets()), u, float(ceiling + 3 + rows) / 2, half, float(rows - ceiling - 3) / 2);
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
