// Bodies with minus bubbles around them: what bites is harmless when it falls.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/one_figure.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush::levels {
namespace {

constexpr int MINUS = 3;

/// A large body at the lower edge, on one strand.
Spots HangBody(Drawing& d, int top) {
    const float half = d.random.Range(3.4f, d.brief.finale ? 5.0f : 4.4f), u = AnyColumn(d, 5 - half);
    const Spots body =
        d.Form(d.Choose(WideForms()), u, float(top + d.Rows() - 1) / 2, half, float(d.Rows() - top) / 2);
    d.Fill(body);
    d.Rope(body, u, u + d.random.Range(-1.5f, 1.5f), d.Color(0));
    return body;
}

void Bite(Drawing& d, const Spots& spots) {
    Obstruct(d, spots, AnyColorWith(MINUS));
}

/// Minus bubbles all around the lower edge, and a strand above.
Sketch Belt(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 12));
    d.Ceiling(2, 3, 1);
    const Spots body = HangBody(d, 5);
    Spots belt;
    for (Spot s : body) {
        const Spots around = d.Filled(d.sketch.canvas.Around(s));
        if (std::count_if(around.begin(), around.end(), [s](Spot n) { return n.y > s.y; }) < 2)
            belt.push_back(s);
    }
    Bite(d, belt);
    d.BirdsIn(body, 4);
    return d.Finish();
}

/// A chestnut in half of its shell, with spikes.
Sketch Chestnut(const Brief& brief) {
    constexpr int SIZE = 3; // cells from the middle
    Drawing d(brief, std::max(brief.rows, 13));
    const int rows = d.Rows(), ceiling = std::max(2, rows - 2 * SIZE - 6);
    d.Ceiling(ceiling, ceiling, 1);
    const Spot middle = Drawing::At(AnyColumn(d, 4.5f - float(SIZE)), rows - 2 - SIZE);
    const Spots nut = Near(d, middle, SIZE - 1), all = Near(d, middle, SIZE);
    d.Fill(all);
    Spots shell = d.Hull(nut);
    std::erase_if(shell, [middle](Spot s) { return s.y < middle.y; }); // it is open above
    Bite(d, shell);
    for (int turn = 0; turn < 6; ++turn) { // a spike at each lower corner
        const float angle = float(turn) * 1.0472f, away = float(SIZE) + 1;
        const Spot spike = Drawing::At(Canvas::U(middle) + away * std::cos(angle),
                                       middle.y + int(std::lround(away * std::sin(angle) / 0.87f)));
        if (spike.y >= middle.y)
            Bite(d, {spike});
    }
    d.Rope(all, Canvas::U(middle), Canvas::U(middle) + d.random.Range(-1.0f, 1.0f), d.Color(0));
    Stripe(d, nut, d.Color(1), d.Color(2));
    d.BirdsIn(nut, 5);
    return d.Finish();
}

/// A beam on a strand, with biting teeth of different lengths.
Sketch Comb(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), top = 4 + d.Pick(0, 1), middle = std::max(top + 2, rows - 5);
    const float u = AnyColumn(d, 0.5f), slope = d.random.Range(-0.5f, 0.5f);
    d.Ceiling(2, 2, 1);
    const Spots beam = d.Block(u - 4.2f, u + 4.2f, top, middle - 1);
    d.Fill(beam);
    for (int tooth = -1; tooth <= 1; ++tooth) {
        const float at = u + float(tooth) * 3.2f;
        const int end = rows - 1 - int(std::lround(std::abs(slope) * 3 + slope * float(tooth) * 3));
        Bite(d, d.Block(at - 1.1f, at + 1.1f, middle, end));
    }
    d.Rope(beam, u, u + d.random.Range(-1.5f, 1.5f), d.Color(0));
    Stripe(d, beam, d.Color(1), d.Color(2));
    d.BirdsIn(beam, 5);
    return d.Finish();
}

/// A thorny hedge on one side, with its stem behind it.
Sketch Hedge(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    const int rows = d.Rows(), top = 5;
    const float side = AnySide(d), bulge = d.random.Range(0.0f, 6.0f);
    d.Ceiling(2, 3, 1);
    Spots hedge, thorns;
    for (Spot s : d.Block(-5, 5, top, rows - 1)) {
        const float out = 5 - Canvas::U(s) * side, edge = 6 + 1.3f * std::sin(float(s.y) * 0.9f + bulge);
        if (out <= edge)
            (out > edge - 1.1f || s.y == rows - 1 ? thorns : hedge).push_back(s);
    }
    d.Fill(hedge);
    Bite(d, thorns);
    const float stem = side * d.random.Range(2.0f, 4.0f);
    d.Rope(hedge, stem, stem, d.Color(0));
    Stripe(d, hedge, d.Color(1), d.Color(2));
    d.BirdsIn(hedge, 5);
    return d.Finish();
}

Sketch LetItFall(const Brief& brief) {
    static constexpr Sketch (*LAYOUTS[])(const Brief&) = {Chestnut, Comb, Belt, Hedge};
    return LAYOUTS[LayoutOf(brief, int(std::size(LAYOUTS)))](brief);
}

} // namespace

Sketch DrawLetItFall(const Brief& brief) {
    return OneFigure(brief, LetItFall);
}

} // namespace orbrush::levels
