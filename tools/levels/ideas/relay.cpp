// Thunder along a row lights the bombs that lie in it.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int IN_REACH = 10; // rows below the ceiling: all of them are seen after the first shots

/// A lamp on a cord, with the thunder in its middle: the glass must go first.
Spot HangLamp(Drawing& d, float u, int row) {
    const Spot thunder = Drawing::At(u, row);
    const int deep = d.Pick(2, 3);
    d.Fill(d.Form(d.Choose({Ball, Diamond, Wedge, Box}), Canvas::U(thunder), float(row) + float(deep - 1) / 2,
                  1.1f, float(deep + 1) / 2));
    d.Fill({thunder});
    d.Tie(d.Highest(d.Filled(Near(d, thunder, 1)), Canvas::U(thunder)));
    return thunder;
}

/// Lightning cuts the row, but what hangs below a bomb hangs on nails beside it, too.
Sketch Light(Drawing& d, Spot thunder, const Spots& bombs, bool hasNails = true) {
    for (Spot s : bombs) {
        Charge(d, s, BubbleIds::BOMB);
        for (Spot nail : d.Filled(Near(d, s, 1)))
            if (hasNails && nail.y > s.y)
                d.Key({nail}, BubbleIds::STONE);
        if (hasNails) // by hand it takes long to part a load from its nails
            Mix(d, d.Filled(d.Block(Canvas::U(s) - 1.1f, Canvas::U(s) + 1.1f, s.y + 2, s.y + 2)));
    }
    Charge(d, thunder, BubbleIds::THUNDER);
    return Settle(d, BubbleIds::THUNDER);
}

/// An owl: the bombs are its eyes, in rings of one colour, and an open beak leads to the thunder between
/// them.
Sketch Owl(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = std::max(2, rows - IN_REACH), row = ceiling + d.Pick(3, 4);
    HangCrown(d, ceiling);
    const float half = d.random.Range(3.9f, 4.6f), u = AnyColumn(d, 5 - half), apart = 2;
    const Spots face = d.Form(d.Choose({Ball, Box, Heart, Boat}), u, float(ceiling + 1 + rows - 1) / 2, half,
                              float(rows - ceiling - 2) / 2 + 0.1f);
    d.Fill(face);
    for (float ear : {-half + 1, half - 1})
        d.Fill(d.Block(u + ear - 0.6f, u + ear + 0.6f, ceiling, ceiling + 1));
    Stripe(d, face, d.Color(1), d.Color(2), true);
    const Spot thunder = Drawing::At(u, row);
    const Spots bombs = {Drawing::At(Canvas::U(thunder) - apart, row),
                         Drawing::At(Canvas::U(thunder) + apart, row)};
    for (Spot eye : bombs)
        d.Fill(Near(d, eye, 1), d.Color(0));
    for (Spot s : d.Block(u - 2.5f, u + 2.5f, row + 1, rows - 1)) // wide below, so that shots find the way
        if (std::abs(Canvas::U(s) - Canvas::U(thunder)) < 0.6f + 0.2f * float(s.y - row))
            d.Clear({s});
    d.BirdsIn(d.Filled(d.Block(-5, 5, row + 2, rows - 1)), 4);
    return Light(d, thunder, bombs);
}

/// Towers of different heights with a bomb each in one row, and the lamp between or beside them.
Sketch Towers(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = std::max(2, rows - IN_REACH), row = ceiling + d.Pick(1, 3),
              towers = d.Pick(2, 3);
    HangCrown(d, ceiling);
    const int lampAt = d.Pick(0, towers);
    const float side = AnySide(d), lamp = 2.6f, gap = 0.9f;
    const float width = (10.6f - lamp - gap * float(towers)) / float(towers);
    const Outline form = d.Choose({Box, Wedge, Ball, Boat, Diamond, Heart});
    const int longest = d.Pick(0, towers - 1);
    Spots bombs;
    Spot thunder;
    float from = -5.3f;
    for (int i = 0, tower = 0; i <= towers; ++i) {
        if (i == lampAt) {
            thunder = HangLamp(d, side * (from + lamp / 2), row);
            from += lamp + gap;
            continue;
        }
        const float u = side * (from + width / 2);
        const int bottom = std::max(row + 2, rows - 1 - (tower++ == longest ? 0 : d.Pick(1, 4)));
        const Spots body =
            d.Form(form, u, float(row + bottom) / 2, width / 2, float(bottom - row) / 2 + 0.4f);
        d.Fill(body);
        d.Fill(d.Block(u - 0.6f, u + 0.6f, ceiling, row));
        Stripe(d, body, d.Color(tower), d.Color(tower + 1));
        bombs.push_back(Drawing::At(u, row));
        d.BirdIn(body);
        from += width + gap;
    }
    return Light(d, thunder, bombs);
}

/// Two shelves: lightning runs along the lower one to a bomb, which lights the thunder of the upper one.
Sketch Shelves(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), ceiling = std::max(2, rows - IN_REACH), upper = ceiling + 2, lower = upper + 3;
    HangCrown(d, ceiling);
    const float side = AnySide(d), wall = side * 4.5f;
    for (float post : {-4.4f, 4.4f})
        d.Fill(d.Block(post - 0.7f, post + 0.7f, ceiling, upper - 1));
    d.Fill(d.Block(wall - 0.7f, wall + 0.7f, upper + 1, lower));
    for (int shelf : {upper, lower})
        Mix(d, d.Block(-5, 5, shelf, shelf)); // by hand it takes long
    const Outline form = d.Choose({Box, Ball, Boat, Wedge, Heart});
    for (int i = 0; i < 3; ++i) {
        const float u = float(i - 1) * 3.5f;
        const int bottom = rows - 1 - (i == brief.level % 3 ? 0 : d.Pick(1, 2));
        const Spots jar =
            d.Form(form, u, float(lower + 1 + bottom) / 2, 1.4f, float(bottom - lower - 1) / 2 + 0.2f);
        d.Fill(jar);
        Stripe(d, jar, d.Color(i + 2), d.Color(i));
        d.BirdIn(jar);
    }
    const Spot relay = Drawing::At(wall, lower - 1), second = Drawing::At(wall - side, upper);
    Charge(d, second, BubbleIds::THUNDER);
    d.Bird(Drawing::At(-side * 4, upper - 1));
    return Light(d, Drawing::At(-side * 3, lower), {relay, Drawing::At(side * 3.5f, lower)}, false);
}

/// A ship with a bomb in each porthole, and the thunder for a lantern at its stern.
Sketch Ship(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = std::max(2, rows - IN_REACH), deck = ceiling + 2, row = deck + 2;
    HangCrown(d, ceiling);
    const float side = AnySide(d), half = d.random.Range(3.3f, 3.7f), u = -side * (5 - half);
    const Spots hull = d.Form(d.Choose({Boat, Ball, Box}), u, float(deck + rows - 1) / 2, half,
                              float(rows - 1 - deck) / 2 + 0.1f);
    d.Fill(hull);
    const Spots waterline = d.Filled(d.Block(-5, 5, row, row));
    for (float mast : {-2.0f, 1.5f})
        d.Fill(d.Block(u + mast - 0.6f, u + mast + 0.6f, ceiling, deck));
    Stripe(d, hull, d.Color(1), d.Color(2), true);
    Spots bombs;
    for (float port : {-2.0f, 1.0f}) {
        const Spot bomb = Drawing::At(u + port, row);
        for (Spot s : Near(d, bomb, 1))
            if (s.y >= row)
                d.Clear({s});
        bombs.push_back(bomb);
    }
    d.Key({waterline.front(), waterline.back()}, BubbleIds::STONE); // only lightning cuts the ship in two
    const Spot thunder = HangLamp(d, side * 4, row);
    d.BirdsIn(d.Filled(d.Block(-5, 5, row + 2, rows - 1)), 3);
    return Light(d, thunder, bombs, false);
}

Sketch Relay(const Brief& brief) {
    constexpr Sketch (*FORMS[])(const Brief&) = {Owl, Towers, Shelves, Ship};
    return FORMS[LayoutOf(brief, 4)](brief);
}

} // namespace

Sketch DrawRelay(const Brief& brief) {
    return UnderCrown(brief, Relay);
}

} // namespace orbrush::levels
