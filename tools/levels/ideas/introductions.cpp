// Boards that leave one use for a new piece: whoever shoots at it sees what it does.

#include "tools/levels/ideas/introductions.h"

#include "tools/levels/ideas/carve.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int FLAT_BUMPER = 4100;

/// Above the lesson lies a quiet ceiling. It takes what the level is higher than the lesson.
int Quiet(const Brief& brief, int lesson) {
    return std::clamp(brief.rows - lesson, 2, 6);
}

/// Two birds in the ceiling, out of the piece's reach.
void AddQuietBirds(Drawing& d) {
    for (float u : {-4.0f, 4.0f})
        d.Bird(Drawing::At(u, 1));
}

} // namespace

Sketch DrawBareRoof(const Brief& brief, int width) {
    int height = std::max(width - 1, 4), lesson = height + 3, ceiling = Quiet(brief, lesson);
    int roof = ceiling + lesson - 1, top = roof - height;
    Drawing d(brief, roof + 1);
    d.Ceiling(ceiling, ceiling + d.Pick(0, 1));
    float u = AnyColumn(d, 0.5f), half = float(width) / 2;
    Spots body = d.Block(u - half, u + half - 0.1f, top, roof - 1);
    Spots strand = d.Block(u - 0.6f, u + 0.6f, ceiling, top - 1);
    d.Fill(body);
    d.Fill(strand);
    Mix(d, body);
    Mix(d, strand);
    // Right above the roof lies what a straight shot would free at once.
    d.Fill(d.Block(u - half + 0.9f, u + half - 1, top + 1, roof - 1), d.Color(0));
    d.Fill(d.Block(u - 0.6f, u + 0.6f, roof - 1, roof - 1), d.Color(0));
    Obstruct(d, d.Block(u - half, u + half - 0.1f, roof, roof), FLAT_BUMPER, 0);
    d.Bird(Drawing::At(u, roof - 1));
    d.Bird(Drawing::At(u, top + 1));
    d.Bird(Drawing::At(u - 1, top));
    AddQuietBirds(d);
    return Settle(d);
}

Sketch DrawTips(const Brief& brief, int heaps) {
    constexpr int LESSON = 3; // the heap touches the ceiling: no strand to cut
    int ceiling = Quiet(brief, LESSON), lowest = ceiling + LESSON - 1 + (heaps > 1);
    Drawing d(brief, lowest + 1);
    d.Ceiling(ceiling, ceiling + d.Pick(0, 1));
    float first = heaps == 1 ? AnyColumn(d, 1) : -1;
    Spots tips;
    for (int i = 0; i < heaps; ++i) {
        Spot tip = Drawing::At(first + 2 * float(i), lowest - i % 2);
        Spots heap = Near(d, tip, 2);
        std::erase_if(heap, [tip](Spot s) { return s.y > tip.y; });
        d.Fill(heap);
        Mix(d, heap);
        tips.push_back(tip);
    }
    for (Spot tip : tips) {
        Charge(d, tip, BubbleIds::BOMB);
        d.Bird(Drawing::At(Canvas::U(tip) - 1, tip.y - 1));
        d.Bird(Drawing::At(Canvas::U(tip) + 1, tip.y - 1));
    }
    AddQuietBirds(d);
    return Settle(d);
}

Sketch DrawPillars(const Brief& brief, int pillars) {
    constexpr int REACH = 8;
    int ceiling = Quiet(brief, REACH), foot = ceiling + REACH - 1;
    Drawing d(brief, foot + 1);
    d.Ceiling(ceiling, ceiling);
    int column = pillars == 1 ? d.Pick(4, 5) : d.Pick(2, 3);
    for (int i = 0; i < pillars; ++i, column += 4) {
        float u = Canvas::U({column, ceiling});
        d.Fill(d.Block(u - 1.6f, u + 1.6f, ceiling + 1, ceiling + 2)); // the capital
        Spots pillar;
        for (int y = ceiling; y <= foot; ++y)
            pillar.push_back({column, y});
        d.Fill(pillar);
        Mix(d, pillar);
        if (i == 0)
            Charge(d, {column, foot}, BubbleIds::THUNDER_VERTICAL);
        d.Bird(Drawing::At(u - 1, ceiling + 1));
        d.Bird(Drawing::At(u + 1, ceiling + 2));
    }
    if (pillars > 1) // they carry a lintel together
        d.Fill(d.Block(-3.5f, 3.5f, ceiling + 4, ceiling + 4));
    AddQuietBirds(d);
    return Settle(d);
}

Sketch DrawDeepBomb(const Brief& brief, int layers) {
    Drawing d(brief, std::clamp(brief.rows, 9, 13));
    int rows = d.Rows();
    d.Ceiling(rows - 2, rows);
    Spot bomb = Drawing::At(AnyColumn(d, 0.5f), rows - 4);
    d.Clear(Way(d, {bomb.x, bomb.y + 1 + layers}, Drawing::At(0, rows), 2.5f));
    Charge(d, bomb, BubbleIds::BIGBOMB);
    for (float u : {-2.5f, 2.5f})
        d.Bird(Drawing::At(Canvas::U(bomb) + u, bomb.y - 1));
    AddQuietBirds(d);
    d.Bird(Drawing::At(Canvas::U(bomb), bomb.y - 3));
    return Settle(d);
}

} // namespace orbrush::levels
