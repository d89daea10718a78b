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

/// A ship on its mast. The bomb leans on the mast, above the deck.
Sketch Ship(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), top = std::max(2, rows - 10), deck = rows - d.Pick(3, 4);
    HangCrown(d, top);
    const float side = AnySide(d), u = -side * d.random.Range(0.0f, 1.0f), half = d.random.Range(3.4f, 4.0f);
    const Spots mast = d.Line(Drawing::At(u, top), Drawing::At(u, deck));
    const float slope = d.random.Range(0.5f, 0.75f);
    for (int y = top + 1; y < deck - 1; ++y) { // the sail is on the side away from the bomb
        const float end = u - side * (float(y - top) * slope + 0.6f);
        d.Key(d.Block(std::min(u, end), std::max(u, end), y, y), d.Color(2));
    }
    d.Key(mast, d.Color(0));
    const Spots hull = d.Form(d.Choose({Boat, Wedge}), u, float(deck + rows - 1) / 2, half,
                              float(rows - 1 - deck) / 2 + 0.1f);
    d.Fill(hull);
    d.BirdsIn(hull, 4);
    const Spot bomb = Drawing::At(u + side * 1.2f, deck - 1);
    Forge(d, mast, bomb);
    Forge(d, d.Block(u - 0.6f, u + 0.6f, deck - 2, deck), bomb);
    Charge(d, bomb, BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

/// A flower whose petals hold on to a ring of iron. The bomb is its heart, open from below.
Sketch Flower(const Brief& brief) {
    constexpr float TURN = 1.0472f; // a sixth of a circle
    Drawing d(brief, std::max(brief.rows, 13));
    const int rows = d.Rows(), top = std::max(2, rows - 10);
    HangCrown(d, top);
    const float u = AnyColumn(d, 0.5f), petal = d.random.Range(1.2f, 1.6f);
    const Spot bomb = Drawing::At(u, rows - 5);
    const float middle = Canvas::U(bomb);
    int color = d.Pick(0, 2);
    for (int i = 0; i < 5; ++i) { // the sixth would hang below
        const float angle = TURN * float(i) - TURN / 2, far = 3.2f;
        const Spots leaf = d.Form(Ball, middle + std::cos(angle) * far,
                                  float(bomb.y) - std::sin(angle) * far * 1.1f, petal, petal * 1.1f);
        d.Fill(leaf, d.Color(color++));
        d.BirdIn(leaf);
    }
    for (Spot s : Near(d, bomb, 2))
        if (d.sketch.canvas.Distance(s, bomb) == 2 && s.y <= bomb.y + 1)
            d.Key({s}, BubbleIds::STONE);
    Charge(d, bomb, BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

/// A seesaw with a weight below each end; the bomb sits under its middle.
Sketch Seesaw(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    const int rows = d.Rows(), top = std::max(2, rows - 10), pivot = rows - 6;
    HangCrown(d, top);
    const float u = AnyColumn(d, 0.5f), side = AnySide(d), lean = d.random.Range(0.35f, 0.55f);
    d.Fill(d.Line(Drawing::At(u, top), Drawing::At(u, pivot)));
    Spots plank;
    for (Spot s : d.Block(u - 4.5f, u + 4.5f, top + 2, rows - 1))
        if (std::abs(float(s.y - pivot) - (Canvas::U(s) - u) * side * lean) < 0.9f)
            plank.push_back(s);
    d.Fill(plank);
    const Outline form = d.Choose({Ball, Box, Wedge, Heart, Diamond});
    for (float end : {-1.0f, 1.0f}) {
        const float half = end == side ? 1.5f : d.random.Range(1.6f, 2.1f);
        const float y = float(pivot) + end * side * lean * 3.3f + half + 0.4f;
        const Spots weight = d.Form(form, u + end * 3.3f, y, half, half);
        d.Fill(weight);
        d.BirdsIn(weight, 2);
    }
    const Spot bomb = Drawing::At(u, pivot + 2);
    Forge(d, plank, bomb);
    d.Fill(d.Line(Drawing::At(u, pivot), bomb));
    Charge(d, bomb, BubbleIds::BOMB);
    return Settle(d, BubbleIds::BOMB);
}

Sketch KeepStorey(const Brief& brief) {
    constexpr Sketch (*FORMS[])(const Brief&) = {Bell, Ship, Cherries, Flower, Anchor, Seesaw};
    return FORMS[LayoutOf(brief, int(std::size(FORMS)))](brief);
}

} // namespace

Sketch DrawKeepTheBomb(const Brief& brief) {
    return UnderCrown(brief, KeepStorey);
}

} // namespace orbrush::levels
