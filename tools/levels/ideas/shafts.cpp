// Thunders that lie at the end of a way in.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// A thunder at the top of a wide arch. Its row carries both sides.
Sketch Arch(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), roof = std::max(2, rows - d.Pick(7, 8));
    HangCrown(d, roof + 1);
    d.Fill(d.Block(-5, 5, roof + 1, rows - d.Pick(1, 3)));
    float u = AnyColumn(d, 1), half = d.random.Range(2.1f, 2.9f), bottom = float(rows);
    Spots hollow = d.Form(d.Choose({Ball, Box, Heart, Cloud}), u, (float(roof + 1) + bottom) / 2, half,
                          (bottom - float(roof + 1)) / 2);
    for (Spot s : Way(d, Drawing::At(u, roof + 1), Drawing::At(u, rows - 1), half * 1.4f))
        if (s.y > roof && std::ranges::find(hollow, s) == hollow.end())
            hollow.push_back(s);
    d.Clear(hollow);
    Line(d, hollow, d.Color(0), d.Color(1));
    Mix(d, d.Filled(d.Block(-5, 5, roof, roof + 1))); // there is no other quick cut
    Charge(d, Drawing::At(u, roof), BubbleIds::THUNDER);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    for (float at : {side * 4.5f, -side * 4.5f, side * 4})
        d.Bird(Drawing::At(at, roof + d.Pick(1, 4)));
    d.Bird(Drawing::At(-side * 4, roof + 4));
    return Settle(d, BubbleIds::THUNDER);
}

/// A thunder between two towers that hang in its row, and this across the gap between their feet.
Sketch Towers(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), roof = std::max(2, rows - d.Pick(7, 8)), foot = rows - d.Pick(2, 3);
    HangCrown(d, roof + 1);
    float u = AnyColumn(d, 1.5f), gap = d.random.Range(1.0f, 1.6f), half = d.random.Range(1.2f, 1.7f);
    Outline form = d.Choose({Box, Diamond, Wedge, Ball, Boat, Heart});
    for (float side : {-1.0f, 1.0f}) {
        int bottom = foot + d.Pick(0, 1);
        float middle = u + side * (gap + half);
        Spots tower = d.Form(form, middle, float(roof + 1 + bottom) / 2, half, float(bottom - roof - 1) / 2);
        for (Spot s : d.Block(middle - 0.6f, middle + 0.6f, roof + 1, bottom))
            tower.push_back(s);
        d.Fill(tower);
        d.BirdsIn(tower, 2);
    }
    if (const int bars = d.Pick(0, 2)) {
        Spots bar = d.Block(u - gap - half, u + gap + half, foot - bars + 1, foot);
        std::erase_if(bar, [&](Spot s) { return d.Get(s) != 0; });
        d.Key(bar, d.Color(2));
    }
    Mix(d, d.Filled(d.Block(-5, 5, roof, roof))); // there is no other quick cut
    Charge(d, Drawing::At(u, roof), BubbleIds::THUNDER);
    return Settle(d, BubbleIds::THUNDER);
}

/// A free way up along a wall to the thunder in the corner. All the rest hangs in its row like a wing.
Sketch Chimney(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), roof = std::max(2, rows - d.Pick(7, 8));
    HangCrown(d, roof + 1);
    const float side = AnySide(d), edge = d.random.Range(0.9f, 1.5f), tail = d.random.Range(0.3f, 0.9f);
    const Spot thunder = Drawing::At(side * d.random.Range(3.5f, 4.5f), roof);
    const Spot mouth = OnShotTo(d, thunder, rows - 1);
    Spots wing;
    for (Spot s : d.Block(-5, 5, roof + 1, rows - 1)) {
        const float down = float(s.y - roof) / float(rows - 1 - roof), u = Canvas::U(s) * side;
        const float way = std::abs(Canvas::U(thunder)) * (1 - down) + std::abs(Canvas::U(mouth)) * down;
        if (u < way - edge && u > -5.1f + (down - 0.4f) * tail * 6)
            wing.push_back(s);
    }
    d.Fill(wing);
    Mix(d, d.Filled(d.Block(-5, 5, roof, roof)));
    Charge(d, thunder, BubbleIds::THUNDER);
    d.BirdsIn(wing, 4);
    return Settle(d, BubbleIds::THUNDER);
}

/// Two rails with rungs between them; the thunder is a part of the lowest rung.
Sketch Ladder(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), rung = std::max(3, rows - d.Pick(6, 7));
    const int top = std::max(2, rows - 12);
    HangCrown(d, top);
    const float u = AnyColumn(d, 0.5f), gap = d.random.Range(1.5f, 2.0f), width = d.random.Range(1.9f, 2.4f);
    for (int y = rung; y > top; y -= 4)
        d.Fill(d.Block(u - gap, u + gap, y, y));
    const int longer = d.Pick(0, 1);
    for (int i = 0; i < 2; ++i) {
        const float side = i ? 1.0f : -1.0f, from = u + side * gap, to = u + side * (gap + width);
        const Spots rail =
            d.Block(std::min(from, to), std::max(from, to), top, rows - 1 - (i == longer ? 0 : d.Pick(1, 3)));
        d.Fill(rail);
        d.BirdsIn(d.Filled(d.Block(std::min(from, to), std::max(from, to), rung + 2, rows - 1)), 2);
    }
    Mix(d, d.Filled(d.Block(-5, 5, rung - 1, rung)));
    Charge(d, Drawing::At(u, rung), BubbleIds::THUNDER);
    return Settle(d, BubbleIds::THUNDER);
}

/// Many lamps on thin cords, all on one beam, with the thunder between them.
Sketch Chandelier(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), beam = std::max(3, rows - d.Pick(7, 8));
    HangCrown(d, beam);
    d.Clear(d.Block(-5, 5, beam - 1, beam - 1));
    d.Fill(d.Block(-2.6f, 2.6f, beam - 1, beam - 1));
    const Spots row = d.Block(-5, 5, beam, beam);
    d.Fill(row);
    const Outline form = d.Choose(Baskets());
    const int turned = d.Pick(0, 1);
    const float middle = AnyColumn(d, 0.5f);
    int lamp = 0;
    d.Bird(Drawing::At(AnySide(d) * 4, 1)); // the great fall isn't the end
    for (float u : {-4.2f, -1.9f, 1.9f, 4.2f}) {
        const bool isLong = (std::abs(u) > 3) == (turned == 0);
        const int bottom = isLong ? rows - 1 : rows - 4, top = bottom - 2;
        const Spots glass = d.Form(form, u, float(top + bottom) / 2, 1.2f, 1.4f);
        d.Fill(glass, d.Color(lamp++));
        d.Tie(d.Highest(glass, u), d.Color(lamp + 1));
        d.BirdIn(glass);
    }
    Mix(d, row);
    Charge(d, Drawing::At(middle, beam), BubbleIds::THUNDER);
    return Settle(d, BubbleIds::THUNDER);
}

Sketch Open(const Brief& brief) {
    constexpr Sketch (*FORMS[])(const Brief&) = {Arch, Chandelier, Chimney, Ladder, Towers};
    return FORMS[LayoutOf(brief, 5)](brief);
}

} // namespace

Sketch DrawShaft(const Brief& brief) {
    return UnderCrown(brief, Open);
}

} // namespace orbrush::levels
