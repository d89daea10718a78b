#include "tools/levels/ideas/treasures.h"

#include "tools/levels/ideas/emblems.h"
#include "tools/levels/ideas/varied_figure.h"

#include <map>

namespace orbrush::levels {
namespace {

constexpr int ABOVE = 4, BELOW = 2; // rows for strands; above them is a bar

/// The cells of each part of a figure that hangs below its strands, moved aside.
std::map<int, Spots> PartsOf(const TextFigure& figure, int aside) {
    std::map<int, Spots> parts;
    for (int y = 0; y < int(figure.rows.size()); ++y)
        for (int x = 0; x < Canvas::Width(y); ++x)
            if (const int color = ColorAt(figure.rows, x, y); color >= 0)
                parts[color].push_back({x + aside, y + ABOVE});
    return parts;
}

/// Each part has two colours, a row each in turn: it is seen, and takes more than one shot.
void Paint(Drawing& d, const std::map<int, Spots>& parts) {
    for (const auto& [color, part] : parts)
        for (Spot s : part)
            d.Fill({s}, d.Color(color * 2 + s.y % 2));
}

} // namespace

Sketch UnderTreasure(const Brief& brief, Sketch sketch) {
    static const Emblems TREASURES = ReadEmblems("treasures.txt");
    const std::vector<TextFigure>& own = TREASURES.at(brief.mood);
    const TextFigure figure =
        VariedInHeight(own[size_t(brief.random.Range(0, int(own.size())))], brief.random);
    Drawing d(brief, ABOVE + int(figure.rows.size()) + BELOW);
    d.Fill(d.Block(-4.5f, 4.5f, 0, 0));
    const int aside = d.Chance(0.5f) ? 1 : -1;
    const std::map<int, Spots> parts = PartsOf(figure, aside);
    Paint(d, parts);
    Spots body;
    for (const auto& [color, part] : parts)
        body.insert(body.end(), part.begin(), part.end());

    const float middle = float(aside), nearAir = -0.5f * middle, nearWall = 2.5f * middle;
    d.Rope(body, nearAir, nearAir, d.Color(1));
    if (brief.stage >= Stage::OBSTRUCTED)
        d.Rope(body, nearWall, nearWall, d.Color(2));
    for (float u : {middle - 1.5f, middle + 1.5f})
        d.Fill(d.Line(d.Lowest(u), Drawing::At(u, d.Rows() - 1)));
    for (float u : {middle - 2, middle + 2}) // whoever cuts the strands frees them at once
        d.Fill({Drawing::At(u, ABOVE + 2)}, AnyColorWith(BubbleSpecialIds::RESCUE_BIRD));
    return Stack(brief, {d.Finish(), std::move(sketch)});
}

} // namespace orbrush::levels
