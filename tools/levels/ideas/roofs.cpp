// What tells at a glance in whose world a board stands.

#include "tools/levels/ideas/roofs.h"

#include "tools/levels/dressing.h"
#include "tools/levels/ideas/emblems.h"
#include "tools/levels/ideas/varied_figure.h"
#include "tools/levels/trunks.h"

#include "game/core/kinds/bubble_ids.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

/// Takes the free cells of the first rows on which nothing hangs.
void TakeBar(Sketch& sketch) {
    constexpr int BAR = 4;
    Canvas& canvas = sketch.canvas;
    const auto isNamed = [&](Spot s) {
        return std::ranges::find(sketch.keys, s) != sketch.keys.end() ||
               std::ranges::find(sketch.birds, s) != sketch.birds.end();
    };
    const auto holds = [&](Spot s) {
        return std::ranges::any_of(canvas.Around(s), [&](Spot n) { return n.y == s.y + 1 && canvas.Get(n); });
    };
    for (int y = BAR - 1; y >= 0; --y)
        for (int x = 0; x < Canvas::Width(y); ++x)
            if (canvas.Get({x, y}) == ANY_COLOR && !isNamed({x, y}) && !holds({x, y}))
                canvas.Set({x, y}, 0);
}

/// From the figure down to both ends of each part that hangs there.
void LetDownStrands(Drawing& roof, const Canvas& below) {
    for (int x = 0; x < Canvas::Width(0); ++x) {
        const bool isEnd = below.Get({x, 0}) && (!below.Get({x - 1, 0}) || !below.Get({x + 1, 0}));
        if (const float u = Canvas::U({x, 0}); isEnd)
            for (Spot s : roof.Line(roof.Lowest(u), Drawing::At(u, roof.Rows() - 1)))
                if (!roof.Get(s))
                    roof.Fill({s});
    }
}

/// One of the birds sits in what hangs lowest, if nobody would see another one at first. Only the first
/// places get birds.
void ShowBird(Sketch& sketch) {
    constexpr int IN_SIGHT = 7; // rows, the lowest
    Canvas& canvas = sketch.canvas;
    canvas.Trim();
    const auto isInSight = [first = canvas.Rows() - IN_SIGHT](Spot s) { return s.y >= first; };
    Spots birds, places;
    canvas.ForEach([&](Spot s) {
        const int id = canvas.Get(s);
        if (id == AnyColorWith(BubbleSpecialIds::RESCUE_BIRD) || IsSquirrel(id))
            birds.push_back(s);
        else if ((IsPlain(id) || id == ANY_COLOR) && isInSight(s))
            places.push_back(s);
    });
    if (std::ranges::any_of(birds, isInSight) || (birds.empty() && sketch.birds.empty()))
        return;
    if (const auto seen = std::ranges::find_if(sketch.birds, isInSight); seen != sketch.birds.end())
        std::rotate(sketch.birds.begin(), seen, seen + 1);
    else if (!places.empty())
        sketch.birds.insert(sketch.birds.begin(), places.back());
}

TextFigure Turned(TextFigure figure) {
    for (std::string& row : figure.rows)
        std::ranges::reverse(row);
    return figure;
}

/// Whether a figure hangs there in free air.
bool HasRoom(const Canvas& canvas, const TextFigure& figure, Spot moved) {
    bool hangs = false;
    for (int y = 0; y < int(figure.rows.size()); ++y)
        for (int x = 0; x < Canvas::Width(y); ++x) {
            const Spot s{x + moved.x, y + moved.y};
            if (figure.rows[size_t(y)][size_t(x)] == '.')
                continue;
            if (!canvas.Inside(s) || canvas.Get(s))
                return false;
            for (Spot n : canvas.Around(s)) {
                const bool isAbove = y == 0 && n.y < s.y;
                hangs |= isAbove && canvas.Get(n);
                if (!isAbove && canvas.Get(n))
                    return false;
            }
        }
    return hangs;
}

} // namespace

Sketch UnderRoof(const Brief& brief, Sketch sketch) {
    static const Emblems ROOFS = ReadEmblems("roofs.txt");
    const std::vector<TextFigure>& own = ROOFS.at(brief.mood);
    const TextFigure figure = VariedInHeight(own[size_t(brief.face.roof) % own.size()], brief.random);
    TakeBar(sketch);
    Drawing roof(brief, int(figure.rows.size()));
    DrawEmblem(roof, figure);
    LetDownStrands(roof, sketch.canvas);
    return Stack(brief, {roof.Finish(), std::move(sketch)});
}

void HangPendants(Sketch& sketch, const Brief& brief) {
    static const Emblems PENDANTS = ReadEmblems("pendants.txt");
    const std::vector<TextFigure>& own = PENDANTS.at(brief.mood);
    const TextFigure& figure = own[size_t(brief.face.pendant) % own.size()];
    // In every other board it may hang in front, and else what the board is about is seen first.
    constexpr int BELOW = 4; // rows that it may add
    Canvas longer(sketch.canvas.Rows() + (brief.random.Range(0, 2) ? BELOW : 0));
    sketch.canvas.ForEach([&](Spot s) { longer.Set(s, sketch.canvas.Get(s)); });
    sketch.canvas = std::move(longer);
    for (int count = brief.random.Range(0, 3); count > 0; --count) {
        std::vector<Spot> places;
        for (int y = ROOF; y < sketch.canvas.Rows(); y += 2)
            for (int x = -9; x <= 9; ++x)
                if (HasRoom(sketch.canvas, figure, {x, y}))
                    places.push_back({x, y});
        if (places.empty())
            break;
        const Spot place = places[size_t(brief.random.Range(0, int(places.size())))];
        Drawing d(brief, sketch.canvas.Rows());
        d.sketch = sketch;
        DrawEmblem(d, figure, place);
        if (const TextFigure twin = Turned(figure);
            brief.mood->isMirrored && HasRoom(d.sketch.canvas, twin, {-place.x, place.y}))
            DrawEmblem(d, twin, {-place.x, place.y});
        if (ShareBelowTrunks(d.sketch.canvas) <= ShareBelowTrunks(sketch.canvas))
            sketch = std::move(d.sketch);
    }
    ShowBird(sketch);
}

} // namespace orbrush::levels
