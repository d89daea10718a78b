// Ideas about what keeps birds in: curtains of blanks, chains, and locks that change their colour.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int IRON = 13, CHAIN = 25, CHANGING = 30;

/// Blanks around a body with birds.
Sketch Sash(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), curtains = brief.finale || d.Chance(0.3f) ? 2 : 1;
    int ceiling = std::clamp(rows - 8, 2, 4), top = ceiling + d.Pick(1, 2), bottom = rows - 1;
    d.Ceiling(std::max(2, ceiling - 1), ceiling);
    for (int curtain = 0; curtain < curtains; ++curtain) {
        float half = curtains == 2 ? 2.4f : d.random.Range(2.8f, 4.4f);
        float u = curtains == 2 ? (curtain ? 3.0f : -3.0f) : d.random.Range(half - 5, 5 - half);
        Spots body = d.Form(AnyOf(d.random, curtains == 2 ? Baskets() : WideForms()), u,
                            float(top + bottom) / 2, half, float(bottom - top + 1) / 2);
        d.Fill(body);
        // The cloth lies over the body like a sash, or hides its lower edge.
        int kind = d.Pick(0, 2);
        float slope = d.random.Range(0.3f, 0.6f) * (d.Chance(0.5f) ? 1.0f : -1.0f),
              hem = d.random.Range(0.9f, 1.4f);
        Spots cloth;
        for (Spot s : body) {
            float x = Canvas::U(s) - u, y = float(s.y) - float(top + bottom) / 2;
            float from = kind == 0 ? y - x * slope : kind == 1 ? y + 0.12f * x * x - 1 : y - 0.5f;
            if (std::abs(from) < hem)
                cloth.push_back(s);
        }
        d.Key(cloth, IRON);
        d.Counter(cloth, ANY_COLOR);
        float hook = brief.stage == Stage::ALONE ? u : u + d.random.Range(-0.8f, 0.8f) * half;
        d.Rope(body, hook, hook, d.Color(curtain));
        Spots above;
        for (Spot s : body)
            if (d.Get(s) == ANY_COLOR && s.y < (top + bottom) / 2 + 1)
                above.push_back(s);
        d.BirdsIn(above, 3);
    }
    return d.Finish();
}

/// A drape before the ceiling where the birds are: whoever unhooks it has free sight.
Sketch Drape(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), ceiling = std::clamp(rows - 7, 3, 5), top = ceiling + 2;
    d.Ceiling(ceiling - 1, ceiling);
    d.BirdsIn(d.Filled(d.Block(-4, 4, 1, ceiling - 1)), 4);
    float half = d.random.Range(4.0f, 4.6f), side = d.Chance(0.5f) ? 1.0f : -1.0f, u = side * (5 - half);
    Spots cloth = d.Form(d.Choose({Box, Boat, Ball, Wedge}), u, float(top) + 0.5f, half, 1.2f);
    d.Key(cloth, IRON);
    d.Counter(cloth, ANY_COLOR);
    // At first the hook is on the open side, later in the middle of the cloth.
    float hook =
        brief.stage == Stage::ALONE ? u - side * half * 0.8f : u - side * half * d.random.Range(0.0f, 0.8f);
    d.Rope(cloth, hook, hook, d.Color(0));
    float phase = d.random.Range(0.0f, 6.0f), wave = d.random.Range(1.2f, 2.2f); // tassels
    for (Spot s : d.Block(u - half, u + half, top + 2, rows - 1))
        if (!d.Get(s) && float(s.y - top - 2) <
                             float(rows - top - 2) * (0.55f + 0.5f * std::sin(Canvas::U(s) * wave + phase)))
            d.Fill({s});
    for (Spot s : d.sketch.canvas.Loose())
        d.Clear({s});
    return d.Finish();
}

/// What can't be matched can be dropped.
Sketch Curtain(const Brief& brief) {
    return LayoutOf(brief, 2) && !brief.finale ? Drape(brief) : Sash(brief);
}

/// Chains all around some cells, in one or two colours; at first one side is open.
void BuildCage(Drawing& d, const Spots& inside, int color) {
    Spots bars = d.Hull(inside);
    std::stable_sort(bars.begin(), bars.end(), [](Spot a, Spot b) { return a.y > b.y; });
    bool isOpen = d.brief.stage == Stage::ALONE, isTwoColored = !isOpen || d.Chance(0.5f);
    size_t closed =
        bars.size() - (isOpen ? (bars.size() + 5) / 6 : 0); // open above, where it isn't reached at once
    for (size_t i = 0; i < bars.size(); ++i) {
        if (i >= closed) {
            d.Key({bars[i]});
            continue;
        }
        int bar = d.Color(color + (isTwoColored && Canvas::U(bars[i]) > Canvas::U(inside[0])));
        d.Key({bars[i]}, bar * 100 + CHAIN);
        d.Counter({bars[i]}, bar);
    }
}
void BuildCage(Drawing& d, Spot bird, int color) {
    BuildCage(d, Spots{bird}, color);
    d.Key({bird}, d.Color(color + 2));
    d.Bird(bird);
}

/// One cage for a whole flock.
Sketch Aviary(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 9));
    int rows = d.Rows();
    Spot middle = Drawing::At(d.random.Range(-1.8f, 1.8f), rows - 4 - (rows > 10));
    float u = Canvas::U(middle), lean = d.random.Range(0.5f, 1.1f);
    d.sketch.canvas.ForEach([&](Spot s) { // a body with shoulders
        float x = std::abs(Canvas::U(s) - u), y = float(s.y - middle.y);
        if (s.y < 2 || (y < 0 ? x < 3.4f - y * lean : std::hypot(x, y) < 3.5f))
            d.Fill({s});
    });
    Spots inside = d.sketch.canvas.Around(middle);
    inside.insert(inside.begin(), middle);
    BuildCage(d, inside, d.Pick(0, 3));
    for (size_t i : {1, 3, 5}) // as far from each other as they can be
        d.Bird(inside[i]);
    d.BirdsIn(d.Block(-5, 5, 1, 2), 1);
    d.sketch.isLayered = true;
    return d.Finish();
}

/// Cages as one buys them: bars, a roof with a hook, a tray. A pair for two birds each, or one for a flock.
Sketch Birdcages(const Brief& brief, bool isLarge) {
    const int size = isLarge ? 2 : 1, cages = isLarge ? 1 : 2; // cells from the middle
    Drawing d(brief, std::max(brief.rows, 10 + size));
    const int rows = d.Rows(), lower = d.Pick(0, cages - 1), ceiling = std::max(2, rows - 10 - size);
    d.Ceiling(ceiling, ceiling, cages == 1 ? 2 : 1);
    const float aside = AnyColumn(d, 1.5f);
    for (int cage = 0; cage < cages; ++cage) {
        const int row = rows - 3 - size - (cage == lower ? 0 : d.Pick(1, 2));
        const Spot middle = Drawing::At(isLarge ? aside : cage ? 2.8f : -2.8f, row);
        const float u = Canvas::U(middle), wide = float(size) + 1.1f;
        d.Fill(Near(d, middle, size + 1));
        const Spots inside = Near(d, middle, size),
                    roof = d.Block(u - 0.6f, u + 0.6f, row - size - 2, row - size - 2);
        d.Key(d.Block(u - wide, u + wide, row + size + 2, row + size + 2), d.Color(cage));
        d.Key(roof, IRON);
        d.Key(d.Tie(d.Highest(roof, u)), IRON);
        BuildCage(d, inside, cage + 1);
        Stripe(d, inside, d.Color(cage + 3), d.Color(cage + (isLarge ? 4 : 3)));
        d.BirdsIn(inside, isLarge ? 5 : 2);
    }
    return d.Finish();
}

/// A gate with a cage or two in each of its posts, or lanterns with one each.
Sketch SmallCages(const Brief& brief, bool isGate) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows();
    const float apart = d.random.Range(3.0f, 3.8f);
    Spots birds;
    for (float u : {-apart, apart})
        if (isGate)
            for (int up : {2, 5})
                birds.push_back(Drawing::At(u, rows - 1 - up));
        else
            birds.push_back(Drawing::At(u, std::max(4, rows - 3 - d.Pick(0, 3))));
    d.sketch.canvas.ForEach([&](Spot s) {
        const float u = Canvas::U(s), x = std::abs(u), up = float(rows - 1 - s.y);
        bool isInside = s.y < 2 || (isGate && (x > apart - 1.9f || up > 7 - x * 0.5f));
        for (Spot bird : birds)
            isInside |= !isGate && (std::hypot(u - Canvas::U(bird), float(s.y - bird.y)) < 2.3f ||
                                    (std::abs(u - Canvas::U(bird)) < 0.8f && s.y < bird.y));
        if (isInside)
            d.Fill({s});
    });
    for (size_t cage = 0; cage < birds.size(); ++cage)
        BuildCage(d, birds[cage], int(cage));
    d.sketch.isLayered = true;
    return d.Finish();
}

Sketch Cage(const Brief& brief) {
    switch (brief.level / 2 % 4) { // it returns after two levels
    case 0:
        return Aviary(brief);
    case 1:
        return SmallCages(brief, false);
    default:
        return Birdcages(brief, brief.level / 2 % 4 == 3);
    }
}

/// A stem of changing bubbles with leaves of fixed colours: a leaf opens the lock when the stem matches it.
void HangOnLock(Drawing& d, const Spots& body, float u, int color) {
    Spots stem = d.Rope(body, u, u, AnyColorWith(CHANGING));
    d.Counter(stem, IRON);
    int aside = d.Chance(0.5f) ? 1 : -1;
    for (size_t i = 0; i < stem.size(); ++i, aside = -aside) {
        Spots leaf{{stem[i].x + aside, stem[i].y}, {stem[i].x + 2 * aside, stem[i].y}};
        if (d.Filled(leaf).empty() && d.sketch.canvas.Inside(leaf[1]))
            d.Key(leaf, d.Color(color + int(i)));
    }
}

/// A wide basket on one or two locks that change their colour with every turn.
Sketch RightMoment(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), ceiling = std::clamp(rows - 9, 2, 4), top = ceiling + d.Pick(3, 4);
    d.Ceiling(std::max(2, ceiling - 1), ceiling);
    const float half = brief.finale ? 5.2f : d.random.Range(3.2f, 5.2f),
                u = d.random.Range(half - 5.2f, 5.2f - half);
    const Spots body = d.Form(d.Choose({Boat, Ball, Wedge, Heart, Diamond, Box}), u,
                              float(top + rows - 1) / 2, half, float(rows - top) / 2);
    d.Fill(body);
    Stripe(d, body, d.Color(1), d.Color(2), true);
    if (half > 3.8f) {
        const float apart = half * d.random.Range(0.45f, 0.65f);
        HangOnLock(d, body, u - apart, 0);
        HangOnLock(d, body, u + apart, 1);
    } else {
        HangOnLock(d, body, u, 0);
    }
    d.BirdsIn(body, 5);
    d.sketch.isLayered = true;
    return d.Finish();
}

} // namespace

Sketch DrawCurtain(const Brief& brief) {
    return OneOrTwo(brief, Curtain);
}
Sketch DrawCage(const Brief& brief) {
    constexpr int FIRST = 21, LAST_LESSON = 26; // levels
    if (brief.level <= LAST_LESSON)
        return brief.level == FIRST ? SmallCages(brief, true) : Aviary(brief);
    return OneOrTwo(brief, Cage);
}
Sketch DrawRightMoment(const Brief& brief) {
    return OnceBelow(brief, brief.random.Range(12, 15), RightMoment);
}

} // namespace orbrush::levels
