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

/// A store that hangs by itself, so that nobody overlooks it: bare, or in a jar that is open below.
void HangStore(Drawing& d, float u, int bottom, int color, bool isJar) {
    Spots store;
    if (isJar) {
        Spot middle = Drawing::At(u, bottom - 1);
        store = {middle, {middle.x - 1, middle.y}, {middle.x + 1, middle.y}};
        for (Spot s : d.sketch.canvas.Around(middle))
            if (s.y < middle.y)
                store.push_back(s);
        Spots glass = d.Hull(store);
        std::erase_if(glass, [&](Spot s) { return s.y > middle.y; });
        d.Key(glass, d.Color(color + 1));
        d.Tie(d.Highest(glass, u), d.Color(color + 1));
    } else {
        store = d.Form(d.Choose({Wedge, Diamond, Ball, Boat, Heart}), u, float(bottom) - 1, 1.6f, 1.3f);
        store.resize(std::min(store.size(), size_t(6)));
        d.Key(d.Tie(d.Highest(store, u)), d.Color(color + 1));
    }
    Stock(d, store, d.Color(color));
}

/// A heap of work on one side, a store on the other.
Sketch HeapAndStore(const Brief& brief, bool isJar) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), ceiling = HangFrom(d);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, half = isJar ? 2.6f : 3.0f, u = -side * (5 - half);
    float top = float(ceiling), bottom = float(rows - 1);
    Spots heap = d.Form(d.Choose(WideForms()), u, (top + bottom) / 2, half, (bottom - top) / 2 + 0.5f);
    d.Fill(heap);
    d.Fill(d.Block(u - 1, u + 1, ceiling, ceiling + 1));
    HangStore(d, side * (isJar ? 3.0f : 3.9f), std::max(ceiling + 4, rows - d.Pick(1, 3)), 0, isJar);
    d.BirdsIn(heap, 4);
    for (float at : {u, side * 3})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d);
}

/// A hollow in a full board, with the store under its roof.
Sketch Alcove(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), top = std::max(3, rows - d.Pick(5, 6));
    d.Ceiling(rows - d.Pick(1, 3), rows, 0);
    float u = AnyColumn(d, 1.5f), half = d.random.Range(2.1f, 2.8f);
    Spots hollow = d.Block(u - half, u + half, top, rows - 1);
    d.Clear(hollow);
    Line(d, hollow, d.Color(0), d.Color(1));
    Stock(d, d.Form(d.Choose({Wedge, Box, Ball, Heart}), u, float(top) + 0.5f, 1.6f, 0.6f), d.Color(2));
    for (float at : {-3.5f, 3.5f, 0.0f, -2.0f, 2.0f})
        d.Bird(Drawing::At(at, std::max(1, top - d.Pick(1, 3))));
    return Settle(d);
}

/// A heap between two small stores at the walls.
Sketch HeapBetweenStores(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows(), ceiling = HangFrom(d);
    float top = float(ceiling), bottom = float(rows - 1), u = AnyColumn(d, 0.5f);
    Spots heap = d.Form(d.Choose(Baskets()), u, (top + bottom) / 2, 2.6f, (bottom - top) / 2 + 0.5f);
    d.Fill(heap);
    d.Fill(d.Block(u - 1, u + 1, ceiling, ceiling + 1));
    for (float side : {-1.0f, 1.0f}) {
        int low = std::max(ceiling + 3, rows - d.Pick(1, 4));
        Spots store = d.Block(std::min(side * 4, side * 5), std::max(side * 4, side * 5), low - 2, low);
        d.Key(d.Tie(d.Highest(store, side * 5)), d.Color(2));
        Stock(d, store, d.Color(side > 0));
    }
    d.BirdsIn(heap, 4);
    for (float at : {-2.5f, 2.5f})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d);
}

Sketch PantryStorey(const Brief& brief) {
    switch (LayoutOf(brief, 4)) {
    case 0:
        return HeapAndStore(brief, false);
    case 1:
        return Alcove(brief);
    case 2:
        return HeapAndStore(brief, true);
    default:
        return HeapBetweenStores(brief);
    }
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

/// A body on a neck that takes shots. Beside it hangs a store.
Sketch NeckStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = HangFrom(d), top = ceiling + d.Pick(2, 3);
    bool isJar = d.Chance(0.5f);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, half = isJar ? 2.6f : 3.0f, u = -side * (5 - half);
    float bottom = float(rows - 1);
    Spots body = d.Form(d.Choose({Ball, Boat, Box, Wedge, Diamond, Cloud}), u, (float(top) + bottom) / 2,
                        half, (bottom - float(top)) / 2);
    d.Fill(body);
    Spots neck;
    for (Spot s : d.Block(u - 1.1f, u + 1.1f, ceiling, top))
        if (!d.Get(s))
            neck.push_back(s);
    d.Key(neck, d.Color(2) * 100 + MINUS);
    HangStore(d, side * (isJar ? 3.0f : 3.9f), std::max(ceiling + 4, rows - d.Pick(1, 3)), 0, isJar);
    d.BirdsIn(body, 3);
    for (float at : {u, side * 3})
        d.Bird(Drawing::At(at, ceiling - 1));
    return Settle(d);
}

Sketch ShortCutStorey(const Brief& brief) {
    return LayoutOf(brief, 3) ? NeckStorey(brief) : DoorsStorey(brief);
}

} // namespace

Sketch DrawPantry(const Brief& brief) {
    return OneOrTwo(brief, PantryStorey);
}

Sketch DrawShortCut(const Brief& brief) {
    return OneOrTwo(brief, ShortCutStorey);
}

} // namespace orbrush::levels
