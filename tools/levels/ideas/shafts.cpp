// Thunders that lie at the end of a way in.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

/// A thunder at the top of a wide arch. Its row carries both sides.
Sketch Arch(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), roof = std::max(2, rows - d.Pick(7, 8));
    d.Ceiling(rows - 3, rows, 0);
    float u = AnyColumn(d, 1), half = d.random.Range(2.1f, 2.9f), bottom = float(rows);
    Spots hollow = d.Form(d.Choose({Ball, Box, Heart, Cloud}), u, (float(roof + 1) + bottom) / 2, half,
                          (bottom - float(roof + 1)) / 2);
    for (Spot s : Way(d, Drawing::At(u, roof + 1), Drawing::At(u, rows - 1), half * 1.4f))
        if (s.y > roof && std::ranges::find(hollow, s) == hollow.end())
            hollow.push_back(s);
    d.Clear(hollow);
    Line(d, hollow, d.Color(0), d.Color(1));
    Mix(d, d.Filled(d.Block(-5, 5, roof, roof))); // there is no other quick cut
    Charge(d, Drawing::At(u, roof), BubbleIds::THUNDER);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    for (float at : {side * 4.5f, -side * 4.5f, side * 4})
        d.Bird(Drawing::At(at, roof + d.Pick(1, 4)));
    d.Bird(Drawing::At(side * 2, roof - 1));
    d.Bird(Drawing::At(-side * 4, roof + 4));
    return Settle(d, BubbleIds::THUNDER);
}

/// A bottle with a thunder in it and this for a cork. It hangs in the thunder's row, and a bag beside it.
Sketch Bottle(const Brief& brief, int corks, int lock) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), roof = std::max(2, rows - d.Pick(7, 8)), cork = rows - d.Pick(2, 3);
    d.Ceiling(roof + 1, roof + 1, 0);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f, u = side * d.random.Range(1.6f, 2.4f),
          half = d.random.Range(1.1f, 1.7f);
    Spots hollow = d.Form(d.Choose({Ball, Box, Diamond, Heart, Wedge, Cloud}), u, float(roof + 1 + cork) / 2,
                          half, float(cork - roof - 1) / 2);
    for (Spot s : d.Block(u - 0.8f, u + 0.8f, roof + 1, cork))
        if (std::ranges::find(hollow, s) == hollow.end())
            hollow.push_back(s);
    Spots glass = d.Hull(hollow), outside;
    std::erase_if(glass, [&](Spot s) { return s.y <= roof || s.y > cork; });
    d.Fill(glass);
    Spots bottle = hollow;
    bottle.insert(bottle.end(), glass.begin(), glass.end());
    for (Spot s : d.Hull(bottle))
        if (s.y > roof && s.y < cork && !d.Get(s))
            outside.push_back(s);
    d.Fill(outside);
    Line(d, hollow, d.Color(0), d.Color(1));
    Spots corkCells;
    for (Spot s : hollow)
        if (s.y > cork - corks)
            corkCells.push_back(s);
    d.Clear(hollow);
    d.Key(corkCells, lock == BubbleSpecialIds::CHANGING ? AnyColorWith(lock)
                     : lock                             ? d.Color(2) * 100 + lock
                                                        : d.Color(2));
    // All but one hang on the thunder's row: by hand they come last.
    float gap = u - side * (half + 3.2f), low = float(rows - d.Pick(1, 3));
    float bagHalf = std::abs(gap + side * 5) / 2, bagU = (gap - side * 5) / 2;
    Spots bag = d.Form(d.Choose({Boat, Box, Wedge, Ball, Heart}), bagU, (float(roof + 1) + low) / 2, bagHalf,
                       (low - float(roof + 1)) / 2);
    std::erase_if(bag, [&](Spot s) { return d.Get(s) != 0; });
    d.Fill(bag);
    Mix(d, d.Filled(d.Block(-5, 5, roof, roof))); // there is no other quick cut
    Charge(d, Drawing::At(u, roof), BubbleIds::THUNDER);
    d.BirdsIn(bag, 3);
    d.BirdsIn(outside, 2);
    d.Bird(Drawing::At(-side * 2, roof - 1));
    return Settle(d, BubbleIds::THUNDER);
}

Sketch OpenOrPlugged(const Brief& brief) {
    int corks = brief.random.Range(0, brief.stage >= Stage::TURNED ? 3 : 2);
    return LayoutOf(brief, 3) ? Bottle(brief, corks, 0) : Arch(brief);
}

Sketch Locked(const Brief& brief) {
    constexpr int LOCKS[] = {BubbleSpecialIds::ChainBubble, BubbleSpecialIds::FROSTY_BUBBLE,
                             BubbleSpecialIds::ChainBubble, BubbleSpecialIds::CHANGING};
    return Bottle(brief, brief.stage >= Stage::OBSTRUCTED ? 2 : 1, LOCKS[brief.level / 3 % 4]);
}

} // namespace

Sketch DrawShaft(const Brief& brief) {
    return OneOrTwo(brief, OpenOrPlugged);
}

Sketch DrawLockedShaft(const Brief& brief) {
    return OneOrTwo(brief, Locked);
}

} // namespace orbrush::levels
