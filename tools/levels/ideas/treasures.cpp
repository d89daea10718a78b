#include "tools/levels/ideas/treasures.h"

#include "tools/levels/ideas/emblems.h"
#include "tools/levels/ideas/varied_figure.h"

#include "game/core/kinds/bubble_ids.h"

namespace orbrush::levels {

static bool HoldsMushroom(const Canvas& canvas) {
    bool holds = false;
    canvas.ForEach([&](Spot s) { holds |= canvas.Get(s) == BubbleIds::MUSHROOM; });
    return holds;
}

Sketch UnderTreasure(const Brief& brief, Sketch sketch) {
    static const Emblems TREASURES = ReadEmblems("treasures.txt");
    constexpr int ABOVE = 2, BELOW = 2; // rows for strands; the first one is a bar
    const std::vector<TextFigure>& own = TREASURES.at(brief.mood);
    const TextFigure figure = VariedInHeight(own[size_t(brief.face.treasure) % own.size()], brief.random);
    const int rows = int(figure.rows.size()), aside = brief.random.Range(0, 2) ? 1 : -1;
    Drawing d(brief, ABOVE + rows + BELOW);
    DrawEmblem(d, figure, {aside, ABOVE});
    const Spots body = d.Filled(d.Block(-5, 5, ABOVE, ABOVE + rows - 1));
    d.Fill(d.Block(-4.5f, 4.5f, 0, 0));

    const float middle = float(aside), nearAir = -0.5f * middle;
    d.Rope(body, nearAir, nearAir, d.Color(1));
    if (HoldsMushroom(sketch.canvas)) { // which would take a single strand from anywhere
        const float other = nearAir + 3 * middle;
        d.Rope(body, other, other, d.Color(2));
    }
    for (float u : {middle - 1.5f, middle + 1.5f})
        d.Fill(d.Line(d.Lowest(u), Drawing::At(u, d.Rows() - 1)));
    for (float u : {middle - 2, middle + 2}) // whoever cuts the strand frees them at once
        if (const Spot s = Drawing::At(u, ABOVE + 2); d.Get(s))
            d.Fill({s}, ColoredId(d.Get(s), BubbleSpecialIds::RESCUE_BIRD));
    return Stack(brief, {d.Finish(), std::move(sketch)});
}

} // namespace orbrush::levels
