// Boards that leave one use for a new piece: whoever shoots at it sees what it does.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int FLAT_BUMPER = 4100;

/// A flat roof in free air with birds above it: the first straight shot comes back, both sides are open.
Sketch DrawBareRoof(const Brief& brief, int width) {
    const int roof = width + 4;
    Drawing d(brief, roof + 1);
    d.Ceiling(2, d.Pick(2, 3));
    float u = AnyColumn(d, 0.5f), half = float(width) / 2;
    Spots body = d.Block(u - half, u + half - 0.1f, roof - width + 1, roof - 1);
    d.Fill(body);
    d.Tie(d.Highest(body, u));
    Obstruct(d, d.Block(u - half, u + half - 0.1f, roof, roof), FLAT_BUMPER, 0);
    d.Bird(Drawing::At(u, roof - 1));
    d.Bird(Drawing::At(u, 1));
    d.Bird(Drawing::At(u - 0.5f, roof - width + 1));
    d.Bird(Drawing::At(u + 2, 1));
    return Settle(d);
}
Sketch DrawFirstRoof(const Brief& brief) {
    return DrawBareRoof(brief, 3);
}
Sketch DrawWiderRoof(const Brief& brief) {
    return DrawBareRoof(brief, 5);
}

/// Heaps of single colours with a bomb at the tip of each.
Sketch DrawTips(const Brief& brief, int heaps) {
    Drawing d(brief, 9);
    d.Ceiling(2, d.Pick(2, 3));
    float first = heaps == 1 ? AnyColumn(d, 1) : -1;
    for (int i = 0; i < heaps; ++i) {
        Spot tip = Drawing::At(first + 2 * float(i), 7 - i % 2);
        Spots heap = Near(d, tip, 2);
        std::erase_if(heap, [tip](Spot s) { return s.y > tip.y; });
        d.Fill(heap);
        Mix(d, heap);
        for (float u : {-1.0f, 1.0f, 0.0f})
            d.Bird(Drawing::At(Canvas::U(tip) + u, tip.y - (u == 0 ? 2 : 1)));
    }
    for (int i = 0; i < heaps; ++i)
        Charge(d, Drawing::At(first + 2 * float(i), 7 - i % 2), BubbleIds::BOMB);
    std::erase_if(d.sketch.birds, [&](Spot s) { return d.Get(s) == BubbleIds::BOMB; });
    for (float u : {-4.0f, 4.0f})
        d.Bird(Drawing::At(u, 1));
    return Settle(d);
}
Sketch DrawFirstBomb(const Brief& brief) {
    return DrawTips(brief, 1);
}
Sketch DrawTwoBombs(const Brief& brief) {
    return DrawTips(brief, 2);
}

/// Bare pillars with what they carry on top. Only the first has the column thunder at its foot.
Sketch DrawPillars(const Brief& brief, int pillars) {
    constexpr int TOP = 2, FOOT = 9;
    Drawing d(brief, FOOT + 1);
    d.Ceiling(TOP, TOP);
    int column = pillars == 1 ? d.Pick(4, 5) : d.Pick(2, 3);
    for (int i = 0; i < pillars; ++i, column += 4) {
        Spots pillar;
        for (int y = TOP; y <= FOOT; ++y)
            pillar.push_back({column, y});
        Spots capital = d.Block(Canvas::U({column, 4}) - 1.1f, Canvas::U({column, 4}) + 1.6f, 3, 4);
        d.Fill(capital);
        d.Fill(pillar);
        Mix(d, pillar);
        if (i == 0)
            Charge(d, {column, FOOT}, BubbleIds::THUNDER_VERTICAL);
        d.Bird({column, 3});
        d.Bird({column, 6});
    }
    if (pillars > 1) // they carry a lintel together
        d.Fill(d.Block(-3.5f, 3.5f, 6, 6));
    for (float u : {-4.0f, 4.0f})
        d.Bird(Drawing::At(u, 1));
    return Settle(d);
}
Sketch DrawFirstPillar(const Brief& brief) {
    return DrawPillars(brief, 1);
}
Sketch DrawTwoPillars(const Brief& brief) {
    return DrawPillars(brief, 2);
}

/// A full board with a big bomb in its middle, so many layers deep.
Sketch DrawDeepBomb(const Brief& brief, int layers) {
    Drawing d(brief, 9);
    d.Ceiling(d.Pick(7, 8), 9);
    Spot bomb = Drawing::At(AnyColumn(d, 0.5f), 5);
    d.Clear(Way(d, {bomb.x, bomb.y + 1 + layers}, Drawing::At(0, 9), 2.5f));
    Charge(d, bomb, BubbleIds::BIGBOMB);
    for (float u : {-2.5f, 2.5f})
        d.Bird(Drawing::At(Canvas::U(bomb) + u, 4));
    for (float u : {-4.5f, 4.5f})
        d.Bird(Drawing::At(u, 1));
    d.Bird(Drawing::At(Canvas::U(bomb), 2));
    return Settle(d);
}
Sketch DrawFirstBigBomb(const Brief& brief) {
    return DrawDeepBomb(brief, 1);
}
Sketch DrawDeeperBigBomb(const Brief& brief) {
    return DrawDeepBomb(brief, 2);
}

} // namespace

const Idea* IntroductionAt(int level) {
    static const std::vector<Idea> ALL = {
        {"first roof", "what is straight ahead comes back", 261, Proof::HARMLESS, DrawFirstRoof},
        {"wider roof", "around it, more to the side", 263, Proof::HARMLESS, DrawWiderRoof},
        {"roof before the rope", "the rope is behind it", 266, Proof::HARMLESS, DrawBumperRoof},
        {"first bomb", "it takes all around it", 321, Proof::IGNORED, DrawFirstBomb},
        {"two bombs", "one lights the other", 323, Proof::IGNORED, DrawTwoBombs},
        {"first fuse", "bombs light bombs", 326, Proof::IGNORED, DrawFuse},
        {"first pillar", "it strikes upwards", 381, Proof::IGNORED, DrawFirstPillar},
        {"first tree", "a trunk takes its branches along", 383, Proof::IGNORED, DrawTree},
        {"two pillars", "one strike, and the other pillar by hand", 386, Proof::IGNORED, DrawTwoPillars},
        {"first big bomb", "it takes half the board", 441, Proof::IGNORED, DrawFirstBigBomb},
        {"first hard nut", "a mixed heap isn't for the hands", 443, Proof::IGNORED, DrawHardNut},
        {"deeper big bomb", "dig, then light", 446, Proof::IGNORED, DrawDeeperBigBomb},
    };
    auto at =
        std::find_if(ALL.begin(), ALL.end(), [level](const Idea& idea) { return idea.firstLevel == level; });
    return at == ALL.end() ? nullptr : &*at;
}

} // namespace orbrush::levels
