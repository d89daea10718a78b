// Ideas about what keeps birds in: curtains of blanks, chains, and locks that change their colour.

#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int HIGHEST = 14, IRON = 13, CHAIN = 25, CHANGING = 30;

/// Blanks on a hook before the birds: they can't be matched, but they can be dropped.
Sketch Curtain(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), curtains = brief.finale || d.Chance(0.3f) ? 2 : 1;
    int ceiling = std::clamp(rows - 8, 2, 4), top = ceiling + d.Pick(1, 2), bottom = rows - 1;
    d.Ceiling(2, ceiling);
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

/// Chains all around a bird, in one or two colours; at first one side is open.
void BuildCage(Drawing& d, Spot bird, int color) {
    Spots bars = d.Hull({bird});
    std::stable_sort(bars.begin(), bars.end(), [](Spot a, Spot b) { return a.y > b.y; });
    bool isOpen = d.brief.stage == Stage::ALONE, isTwoColored = !isOpen || d.Chance(0.5f);
    d.Key({bird}, d.Color(color + 2));
    for (size_t i = 0; i < bars.size(); ++i) {
        if (isOpen && i + 1 == bars.size()) { // above, where it isn't reached at once
            d.Key({bars[i]});
            continue;
        }
        int bar = d.Color(color + (isTwoColored && Canvas::U(bars[i]) > Canvas::U(bird)));
        d.Key({bars[i]}, bar * 100 + CHAIN);
        d.Counter({bars[i]}, bar);
    }
    d.Bird(bird);
}

/// A slab with cages in it, or lanterns with one each.
Sketch Cage(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 7));
    int rows = d.Rows(), kind = d.Pick(0, 4);
    int cages = kind == 4 ? d.Pick(2, 3) : std::min(2 + (rows > 9) + brief.finale, 4);
    float phase = d.random.Range(0.0f, 6.0f), pitch = 11.0f / float(cages);
    Spots birds;
    for (int cage = 0; cage < cages; ++cage) {
        float u = -5.5f + pitch * (float(cage) + 0.5f);
        int up = (cage + int(phase)) % 2 * d.Pick(1, 2);
        birds.push_back(Drawing::At(std::clamp(u, -3.9f, 3.9f), std::max(2, rows - 3 - (rows > 8 ? up : 0))));
    }
    d.sketch.canvas.ForEach([&](Spot s) {
        float u = Canvas::U(s), edge = 0;
        if (kind == 0)
            edge = 1.3f * (1 + std::sin(u * 1.3f + phase));
        else if (kind == 1)
            edge = 3 * std::abs(std::sin(u * 0.45f + phase));
        else if (kind == 2)
            edge = std::abs(u) * 0.6f;
        else if (kind == 3)
            edge = (5 - std::abs(u)) * 0.5f;
        else if (s.y > 2) { // lanterns
            bool isInside = false;
            for (Spot bird : birds)
                isInside |= std::hypot(u - Canvas::U(bird), float(s.y - bird.y)) < 2.3f ||
                            (std::abs(u - Canvas::U(bird)) < 1.1f && s.y < bird.y);
            edge = isInside ? 0 : float(rows);
        }
        if (float(s.y) < float(rows) - edge)
            d.Fill({s});
    });
    for (size_t cage = 0; cage < birds.size(); ++cage)
        BuildCage(d, birds[cage], int(cage));
    return d.Finish();
}

/// A strand of changing bubbles, with a fixed pair beside it that one of them may come to match.
void HangOnLock(Drawing& d, const Spots& body, float u, int color) {
    Spots lock = d.Rope(body, u, u, AnyColorWith(CHANGING));
    d.Counter(lock, IRON);
    if (lock.empty())
        return;
    Spot middle = lock[lock.size() / 2];
    int aside = u > 0 ? -1 : 1;
    for (int step : {1, 2})
        if (Spot s{middle.x + aside * step, middle.y}; !d.Get(s))
            d.Key({s}, d.Color(color));
}

/// Baskets on locks that change their colour with every turn.
Sketch RightMoment(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), baskets = brief.finale || d.Chance(0.4f) ? 2 : 1;
    int ceiling = std::clamp(rows - 9, 2, 4), top = ceiling + d.Pick(3, 4);
    d.Ceiling(2, ceiling);
    float pitch = 11.0f / float(baskets);
    for (int basket = 0; basket < baskets; ++basket) {
        int bottom = rows - 1 - d.Pick(0, baskets - 1);
        float half = baskets > 1 ? pitch / 2 - 0.4f : d.random.Range(3.2f, 5.0f);
        float u = baskets > 1 ? -5.5f + pitch * (float(basket) + 0.5f) : d.random.Range(half - 5, 5 - half);
        Spots body = d.Form(AnyOf(d.random, half > 2.8f ? WideForms() : Baskets()), u,
                            float(top + bottom) / 2, half, float(bottom - top + 1) / 2);
        d.Fill(body);
        if (baskets == 1 && half > 3.8f && brief.stage >= Stage::TURNED) {
            HangOnLock(d, body, u - half * 0.6f, 0);
            HangOnLock(d, body, u + half * 0.6f, 1);
        } else {
            HangOnLock(d, body, u, basket);
        }
        d.BirdsIn(body, baskets == 1 ? 5 : 3);
    }
    return d.Finish();
}

} // namespace

Sketch DrawCurtain(const Brief& brief) {
    return Storeys(brief, HIGHEST, Curtain);
}
Sketch DrawCage(const Brief& brief) {
    return Storeys(brief, HIGHEST, Cage);
}
Sketch DrawRightMoment(const Brief& brief) {
    return Storeys(brief, HIGHEST, RightMoment);
}

} // namespace orbrush::levels
