// Thunder along a row lights the bombs that lie in it.

#include "tools/levels/ideas/carve.h"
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

/// Lightning cuts the row, but what hangs below a bomb hangs on a nail beside it, too.
Sketch Light(Drawing& d, Spot thunder, const Spots& bombs, bool hasNails = true) {
    for (Spot s : bombs) {
        Charge(d, s, BubbleIds::BOMB);
        if (const Spot nail = Drawing::At(Canvas::U(s), s.y + 1); hasNails && d.Get(nail))
            d.Key({nail}, BubbleIds::STONE);
    }
    Charge(d, thunder, BubbleIds::THUNDER);
    return Settle(d, BubbleIds::THUNDER);
}

/// A big face with bombs for eyes, and an earring that strikes.
Sketch Mask(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFrom(d, IN_REACH), row = ceiling + d.Pick(2, 3);
    const float side = AnySide(d), half = d.random.Range(2.9f, 3.5f), u = -side * (5 - half);
    const Spots face = d.Form(d.Choose({Ball, Box, Heart, Wedge, Boat}), u, float(ceiling + rows) / 2, half,
                              float(rows - ceiling - 1) / 2 + 0.1f);
    d.Fill(face);
    const float ears = half - d.random.Range(0.6f, 1.4f);
    for (float ear : {-ears, ears})
        d.Fill(d.Block(u + ear - 0.6f, u + ear + 0.6f, ceiling, ceiling + 2));
    const float smile = d.random.Range(0.8f, 1.4f);
    d.Clear(d.Block(u - smile, u + smile, rows - 3, rows - 3));
    const Spot thunder = HangLamp(d, side * d.random.Range(3.5f, 4.0f), row);
    const float apart = d.random.Range(1.2f, 1.7f);
    d.BirdsIn(face, 3);
    d.Bird(Drawing::At(side * 3, ceiling - 1));
    return Light(d, thunder, {Drawing::At(u - apart, row), Drawing::At(u + apart, row)});
}

/// Towers of different heights with a bomb each in one row, and the lamp between or beside them.
Sketch Towers(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = HangFrom(d, IN_REACH), row = ceiling + d.Pick(1, 3),
              towers = d.Pick(2, 3);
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
        bombs.push_back(Drawing::At(u, row));
        d.BirdIn(body);
        d.Bird(Drawing::At(u, ceiling - 1));
        from += width + gap;
    }
    return Light(d, thunder, bombs);
}

/// A merry-go-round: a wide roof on one pole, the lamp in the middle, and gondolas left and right.
Sketch Carousel(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), ceiling = HangFrom(d, IN_REACH), roof = ceiling + 1, row = roof + d.Pick(2, 3);
    const float u = d.random.Range(-0.6f, 0.6f), reach = d.random.Range(3.2f, 3.8f);
    d.Fill(d.Block(u - 1, u + 1, ceiling, ceiling));
    d.Fill(d.Block(u - reach - 0.6f, u + reach + 0.6f, roof, roof + 1));
    const Outline form = d.Choose(Baskets());
    Spots bombs;
    for (float side : {-1.0f, 1.0f}) {
        const float at = u + side * reach;
        const int bottom = rows - 1 - d.Pick(0, 2);
        const Spots gondola =
            d.Form(form, at, float(row + 1 + bottom) / 2, 1.6f, float(bottom - row) / 2 + 0.4f);
        d.Fill(gondola);
        d.Fill(d.Block(at - 0.4f, at + 0.4f, roof, row + 1));
        bombs.push_back(Drawing::At(at, row));
        d.BirdIn(gondola);
    }
    const Spot thunder = HangLamp(d, u, row);
    d.Bird(Drawing::At(u, roof));
    return Light(d, thunder, bombs);
}

/// Two decks: the lower row ends at a bomb, which lights the thunder of the upper one.
Sketch Decks(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), ceiling = HangFrom(d, IN_REACH), upper = ceiling + 1, lower = upper + 2;
    const float side = AnySide(d), end = d.random.Range(3.4f, 4.2f);
    const Spot thunder = HangLamp(d, side * 3.9f, lower);
    const Spot relay = Drawing::At(-side * end, lower), second = Drawing::At(-side * end, upper);
    d.Fill(d.Block(std::min(Canvas::U(second), side * 1.5f), std::max(Canvas::U(second), side * 1.5f), upper,
                   upper));
    d.Fill(d.Block(Canvas::U(relay) - 0.6f, Canvas::U(relay) + 0.6f, ceiling, lower));
    const float width = d.random.Range(2.4f, 3.1f), u = -side * (5 - width);
    const Spots hull = d.Form(d.Choose({Boat, Ball, Box, Wedge, Heart}), u, float(lower + rows) / 2, width,
                              float(rows - lower - 1) / 2 + 0.1f);
    d.Fill(hull);
    d.BirdsIn(hull, 3);
    const Spot last = Drawing::At(side * d.random.Range(0.5f, 1.5f), upper);
    d.Bird(Drawing::At(Canvas::U(last), ceiling - 1));
    Charge(d, second, BubbleIds::THUNDER);
    return Light(d, thunder, {relay, last});
}

/// A mine: bombs in the rock, each in a hollow of its own, and a shaft with a lid to the thunder.
Sketch Mine(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), row = std::max(2, rows - IN_REACH) + d.Pick(1, 2);
    const float side = AnySide(d), mouth = side * d.random.Range(0.0f, 3.2f),
                slope = d.random.Range(0.2f, 0.7f);
    for (Spot s : d.Block(-5, 5, 0, rows - 1))
        if (float(rows - 1 - s.y) >= std::abs(Canvas::U(s) - mouth) * slope - 1)
            d.Fill({s});
    const Spot thunder = Drawing::At(mouth, row);
    const int lid = d.Pick(1, 2);
    const Spots shaft = d.Block(mouth - 1.2f, mouth + 1.2f, row + 1 + lid, rows - 1);
    d.Clear(shaft);
    Spots bombs;
    const float step = d.random.Range(2.8f, 3.4f);
    for (float u : {mouth - step, mouth + step, mouth - 2 * step, mouth + 2 * step})
        if (std::abs(u) < 4.3f) {
            bombs.push_back(Drawing::At(u, row));
            d.Clear(d.Block(u - 0.6f, u + 0.6f, row + 1, row + 1));
            d.Bird(Drawing::At(u, row - 3));
        }
    d.Bird(Drawing::At(mouth, row - 4));
    Line(d, shaft, d.Color(0), d.Color(1));
    return Light(d, thunder, bombs);
}

Sketch Relay(const Brief& brief) {
    switch (LayoutOf(brief, 5)) {
    case 0:
        return Mask(brief);
    case 1:
        return Towers(brief);
    case 2:
        return Carousel(brief);
    case 3:
        return brief.stage == Stage::ALONE ? Towers(brief) : Decks(brief);
    default:
        return Mine(brief);
    }
}

} // namespace

Sketch DrawRelay(const Brief& brief) {
    return OnceBelow(brief, brief.random.Range(13, 17), Relay);
}

} // namespace orbrush::levels
