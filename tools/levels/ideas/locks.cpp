// Ideas about what keeps birds in: curtains of blanks, chains, and locks that change their colour.

#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int HIGHEST = 14, IRON = 13, CHAIN = 25, CHANGING = 30;

void HideBirds(Drawing& d, const Spots& body, int count) {
    for (int i = 0; i < count; ++i)
        d.BirdIn(body);
}

/// Blanks on a hook before the birds: they can't be matched, but they can be dropped.
Sketch Curtain(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    int rows = d.Rows(), curtains = brief.finale || d.Chance(0.35f) ? 2 : 1;
    int treasure = std::clamp(rows / 3, 2, 4);
    d.Ceiling(2, treasure);
    HideBirds(d, d.Filled(d.Block(-5, 5, 1, treasure)), 3);
    int top = treasure + 2, bottom = rows - 2;
    for (int curtain = 0; curtain < curtains; ++curtain) {
        float half = curtains == 2 ? 2.0f : d.random.Range(2.6f, 4.0f);
        float u = curtains == 2 ? (curtain ? 2.9f : -2.9f) : d.random.Range(half - 4.9f, 4.9f - half);
        Spots cloth = d.Form(AnyOf(d.random, curtains == 2 ? Baskets() : WideForms()), u,
                             float(top + bottom) / 2, half, float(bottom - top + 1) / 2);
        d.Key(cloth, IRON);
        d.Counter(cloth, ANY_COLOR);
        float hook = brief.stage == Stage::ALONE ? u : u + d.random.Range(-0.8f, 0.8f) * half;
        d.Rope(cloth, hook, hook, d.Color(curtain));
        Spots fringe;
        for (Spot s : d.Hull(cloth))
            if (s.y >= bottom - 1 && !d.Get(s))
                fringe.push_back(s);
        d.Fill(fringe);
        HideBirds(d, fringe, 1);
    }
    return d.Finish();
}

/// Chains all around a bird, but for the open side.
void BuildCage(Drawing& d, Spot bird, int color, int openCells) {
    Spots bars = d.Hull({bird});
    size_t first = size_t(d.Pick(0, int(bars.size()) - 1));
    std::rotate(bars.begin(), bars.begin() + long(first), bars.end());
    std::stable_sort(bars.begin(), bars.end(), [](Spot a, Spot b) { return a.y > b.y; });
    d.Key({bird}, d.Color(color + 1));
    for (size_t i = 0; i < bars.size(); ++i) {
        // The open side lies above or beside, where it isn't reached at once.
        bool isOpen = int(bars.size() - i) <= openCells;
        d.Key({bars[i]}, isOpen ? ANY_COLOR : d.Color(color) * 100 + CHAIN);
        if (!isOpen)
            d.Counter({bars[i]}, d.Color(color));
    }
    d.Bird(bird);
}

Sketch Cage(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 7));
    int rows = d.Rows(), cages = std::min(2 + (rows > 9) + brief.finale, 4), kind = d.Pick(0, 2);
    float phase = d.random.Range(0.0f, 6.0f);
    d.sketch.canvas.ForEach([&](Spot s) {
        float u = Canvas::U(s);
        float edge = kind == 0   ? 1.3f * (1 + std::sin(u * 1.3f + phase))
                     : kind == 1 ? 3.0f * std::abs(std::sin(u * 0.45f + phase))
                                 : std::abs(u) * 0.5f;
        if (float(s.y) < float(rows) - edge)
            d.Fill({s});
    });
    float turn = d.random.Range(0.0f, 1.0f);
    for (int cage = 0; cage < cages; ++cage) {
        float u = -5 + 10 * (float(cage) + 0.5f) / float(cages);
        Spot low = d.Lowest(u);
        int y = std::max(1, low.y - 2 - ((cage + int(turn * 2)) % 2) * std::clamp(rows - 8, 0, 2));
        int open = brief.stage == Stage::ALONE ? 2 : brief.stage == Stage::TURNED ? 1 : 0;
        BuildCage(d, Drawing::At(std::clamp(u, -3.6f, 3.6f), y), cage, open);
    }
    return d.Finish();
}

/// Baskets on locks that change their colour with every turn.
Sketch RightMoment(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 8));
    int rows = d.Rows(), baskets = brief.finale ? 3 : d.Pick(1, 2) + (brief.stage >= Stage::KEY);
    d.Ceiling(1, std::clamp(rows - 7, 1, 3));
    float pitch = 10.0f / float(baskets);
    for (int basket = 0; basket < baskets; ++basket) {
        int rope = d.Pick(2, 3), top = std::clamp(rows - 7, 1, 3) + rope,
            bottom = rows - 1 - d.Pick(0, baskets > 1 ? 2 : 0);
        float half = std::min(pitch / 2 - 0.5f, d.random.Range(1.5f, 3.8f));
        float u = -5 + pitch * (float(basket) + 0.5f) + d.random.Range(-0.4f, 0.4f);
        if (baskets == 1)
            u = d.random.Range(half - 4.5f, 4.5f - half);
        Spots body = d.Form(AnyOf(d.random, half > 2.5f ? WideForms() : Baskets()), u,
                            float(top + bottom) / 2, half, float(bottom - top + 1) / 2);
        if (body.empty())
            continue;
        d.Fill(body);
        Spots lock = d.Rope(body, u, u, AnyColorWith(CHANGING));
        d.Counter(lock, IRON);
        if (brief.stage >= Stage::TURNED && lock.size() > 1) // a fixed colour beside it
            d.Key({{lock[lock.size() / 2].x + 1, lock[lock.size() / 2].y}}, d.Color(basket));
        HideBirds(d, body, baskets == 1 ? 4 : 2);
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
