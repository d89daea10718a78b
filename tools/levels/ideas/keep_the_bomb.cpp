// A bomb that takes the more the later it goes off.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

/// A strand of one colour, a shot's work, up to whatever hangs above.
void TieUp(Drawing& d, Spot from, int color) {
    d.Key(d.Tie(from), d.Color(color));
}

/// Only the bomb breaks what holds the load here: iron, as far as the blast reaches.
void Forge(Drawing& d, const Spots& spots, Spot bomb) {
    constexpr int REACH = 2;
    for (Spot s : spots)
        if (d.Get(s) && !(s == bomb) && d.sketch.canvas.Distance(s, bomb) <= REACH)
            d.Key({s}, BubbleIds::STONE);
}

/// A bell with a bomb for its clapper, below the nails that hold both sides.
Sketch Bell(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), ceiling = std::max(2, rows - 10), row = ceiling + d.Pick(0, 1);
    HangCrown(d, ceiling);
    float u = AnyColumn(d, 1), reach = 4 - std::abs(u);
    d.Fill(d.Line(Drawing::At(u, ceiling), Drawing::At(u, row + 1)));
    d.Fill(d.Block(u - reach, u + reach, row + 2, row + 2));
    for (float side : {-1.0f, 1.0f}) // by hand all that hangs here must go
        d.Key({Drawing::At(u + side, row + 2)}, BubbleIds::STONE);
    Spot bomb = Drawing::At(u, row + 3);
    Outline form = d.Choose(Baskets());
    for (float side : {-1.0f, 1.0f}) {
        float at = u + side * std::max(2.6f, reach - 1);
        int bottom = rows - 1 - d.Pick(0, 2);
        Spots bag =
            d.Form(form, at, float(row + 3 + bottom) / 2, 1.6f, std::max(1.0f, float(bottom - row - 3) / 2));
        std::erase_if(bag, [&](Spot s) { return d.Get(s) != 0; });
        d.Fill(bag);
        d.BirdsIn(bag, 2);
    }
    Charge(d, bomb, BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

/// An anchor with the bomb under its foot. Ropes hold the arms, too: cut them first.
Sketch Anchor(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), top = std::max(2, rows - 10), foot = rows - 2;
    HangCrown(d, top);
    const float u = AnyColumn(d, 0.5f), bend = d.random.Range(0.22f, 0.3f);
    d.Fill(d.Block(u - 0.8f, u + 0.8f, top, foot));
    d.Fill(d.Block(u - 2.1f, u + 2.1f, top + 2, top + 2));
    Spots arms;
    for (Spot s : d.Block(-5, 5, top + 3, rows - 1)) {
        const float away = std::abs(Canvas::U(s) - u), low = float(foot) - away * away * bend;
        if (away > 0.8f && away < 4.4f && std::abs(float(s.y) - low) < 1.5f + away * 0.15f)
            arms.push_back(s);
    }
    d.Fill(arms);
    d.BirdsIn(arms, 4);
    for (float side : {-1.0f, 1.0f}) {
        if (side > 0 || brief.stage >= Stage::KEY)
            TieUp(d, d.Highest(d.Filled(arms), u + side * 4), side > 0 ? 0 : 1);
    }
    Forge(d, d.Block(-5, 5, foot, foot), Drawing::At(u, foot));
    Charge(d, Drawing::At(u, foot), BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

/// Two cherries and a leaf; the bomb sits where their stalks part.
Sketch Cherries(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), top = std::max(2, rows - 10), fork = top + 2;
    HangCrown(d, top);
    const float u = AnyColumn(d, 0.5f), side = AnySide(d);
    d.Fill(d.Line(Drawing::At(u, top), Drawing::At(u, fork)));
    d.Fill(d.Block(std::min(u, u + side * 3), std::max(u, u + side * 3), top + 1, top + 1), d.Color(2));
    for (float to : {-1.0f, 1.0f}) {
        const float at = u + to * 2.6f, low = float(rows) - (to == side ? 2.8f : 3.8f);
        const Spots cherry = d.Form(Ball, at, low, 2.2f, 2.3f);
        const Spots stalk = d.Line(Drawing::At(u + to, fork), Drawing::At(at, int(low) - 2));
        d.Fill(stalk);
        d.Fill(cherry);
        d.BirdsIn(cherry, 2);
        Forge(d, stalk, Drawing::At(u, fork + 1));
        if (to != side && brief.stage >= Stage::TURNED)
            TieUp(d, d.Highest(cherry, at + to * 2), 0);
    }
    Charge(d, Drawing::At(u, fork + 1), BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

Sketch KeepStorey(const Brief& brief) {
    constexpr Sketch (*FORMS[])(const Brief&) = {Bell, Anchor, Cherries};
    return FORMS[LayoutOf(brief, 3)](brief);
}

} // namespace

Sketch DrawKeepTheBomb(const Brief& brief) {
    return UnderCrown(brief, KeepStorey);
}

} // namespace orbrush::levels
