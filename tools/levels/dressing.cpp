#include "tools/levels/dressing.h"

#include "tools/levels/areas.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace orbrush::levels {
namespace {

int WithColor(int free, int color) {
    return ColoredId(color, (ANY_COLOR - free) / 100);
}

/// Each part takes turns with two or three colours. They are those that its neighbours don't show, and that
/// the board holds least of.
void Paint(Canvas& canvas, const Look& look, int colors, bool isLayered, Random& random) {
    const std::vector<Area> areas = CutIntoAreas(canvas, look, isLayered, random);
    std::vector<int> used(7, 0);
    for (auto first = areas.begin(); first != areas.end();) {
        const auto end =
            std::find_if(first, areas.end(), [&](const Area& a) { return a.part != first->part; });
        const int own = std::min(colors, 3);
        std::vector<int> turns, best;
        float least = std::numeric_limits<float>::max();
        auto colorOf = [&](const Area& area) { return turns[size_t((area.step % own + own) % own)]; };
        auto cost = [&] {
            float cost = random.Range(0.0f, 12.0f);
            for (auto area = first; area != end; ++area) {
                const int color = colorOf(*area);
                cost += float(used[size_t(color)]);
                for (Spot s : area->cells)
                    for (Spot n : canvas.Around(s))
                        cost += ColorOfId(canvas.Get(n)) == color ? 20.0f : 0.0f;
            }
            return cost;
        };
        auto tryAll = [&](auto& more) -> void {
            if (int(turns.size()) == own) {
                if (const float now = cost(); now < least) {
                    least = now;
                    best = turns;
                }
                return;
            }
            for (int i = 0; i < colors; ++i)
                if (const int color = look.palette[size_t(i)];
                    std::ranges::find(turns, color) == turns.end()) {
                    turns.push_back(color);
                    more(more);
                    turns.pop_back();
                }
        };
        tryAll(tryAll);
        turns = best;
        for (; first != end; ++first) {
            used[size_t(colorOf(*first))] += int(first->cells.size());
            for (Spot s : first->cells)
                canvas.Set(s, WithColor(canvas.Get(s), colorOf(*first)));
        }
    }
}

/// A board that reaches further to one side would stand askew: two bubbles at the top set that right.
void Straighten(Canvas& canvas) {
    float left = 9, right = -9;
    canvas.ForEach([&](Spot s) {
        if (canvas.Get(s)) {
            left = std::min(left, Canvas::U(s));
            right = std::max(right, Canvas::U(s));
        }
    });
    if (std::abs(left + right) < 0.1f)
        return;
    bool isFull = std::max(-left, right) > 4.6f;
    int y = isFull ? 1 : 0, last = Canvas::Width(y) - 1;
    for (int x : {0, last})
        if (!canvas.Get({x, y}))
            canvas.Set({x, y}, ANY_COLOR);
    for (int x : {0, 9})
        if (!canvas.Get({x, 0}))
            canvas.Set({x, 0}, ANY_COLOR);
}

void PlaceBirds(Canvas& canvas, const Sketch& sketch, const Look& look, Random& random) {
    int placed = 0;
    auto place = [&](Spot s) {
        std::vector<Spot> around = canvas.Around(s);
        if (!IsPlain(canvas.Get(s)) ||
            std::any_of(around.begin(), around.end(), [&](Spot n) { return IsSquirrel(canvas.Get(n)); }))
            return;
        canvas.Set(s, ColoredId(canvas.Get(s), BubbleSpecialIds::RESCUE_BIRD));
        ++placed;
    };
    for (Spot s : sketch.birds)
        if (placed < look.birds)
            place(s);
    if (sketch.birds.empty())
        return;
    // One elsewhere, so that the idea isn't all.
    for (int tries = 0, wanted = placed + 1; tries < 30 && placed < wanted; ++tries) {
        int y = random.Range(1, canvas.Rows());
        Spot s{random.Range(0, Canvas::Width(y)), y};
        if (std::find(sketch.keys.begin(), sketch.keys.end(), s) == sketch.keys.end())
            place(s);
    }
}

MapData MapOf(const Canvas& canvas) {
    MapData mapData;
    mapData.LoadData(WriteGrid(canvas.ToRows()), "board");
    return mapData;
}

} // namespace

std::vector<int> ShuffledPalette(Random& random) {
    std::vector<int> palette{1, 2, 3, 4, 5, 6};
    for (int n = 6; n > 1; --n)
        std::swap(palette[size_t(n - 1)], palette[size_t(random.Range(0, n))]);
    return palette;
}

Sketch Mirrored(const Sketch& sketch) {
    const auto turned = [](int id) -> int {
        return id == BumperIds::TO_THE_LEFT    ? BumperIds::TO_THE_RIGHT
               : id == BumperIds::TO_THE_RIGHT ? BumperIds::TO_THE_LEFT
                                               : id;
    };
    Sketch mirrored = sketch;
    sketch.canvas.ForEach(
        [&](Spot s) { mirrored.canvas.Set(Canvas::Mirror(s), turned(sketch.canvas.Get(s))); });
    for (std::vector<Spot>* spots : {&mirrored.keys, &mirrored.birds})
        for (Spot& s : *spots)
            s = Canvas::Mirror(s);
    for (auto& [s, id] : mirrored.counter) {
        s = Canvas::Mirror(s);
        id = turned(id);
    }
    return mirrored;
}

Board Dress(const Sketch& sketch, const Look& look, Random& random) {
    Board board{sketch.canvas, {}, sketch.counter, sketch.isLayered};
    Canvas& canvas = board.canvas;
    for (Spot s : canvas.Loose())
        canvas.Set(s, 0);
    Straighten(canvas);
    canvas.Trim();
    Paint(canvas, look, std::min(look.colors, sketch.colors), sketch.isLayered, random);
    PlaceBirds(canvas, sketch, look, random);
    canvas.ForEach([&](Spot s) {
        if (IsPlain(canvas.Get(s)) &&
            std::find(sketch.keys.begin(), sketch.keys.end(), s) == sketch.keys.end())
            board.paintable.push_back(s);
    });
    return board;
}

MapData Board::ToMap() const {
    return MapOf(canvas);
}

MapData Board::ToCounterMap() const {
    Canvas off = canvas;
    for (auto [s, id] : counter) {
        if (id < 0) { // whatever colour fits there: its own, or a neighbour's
            int color = ColorOfId(canvas.Get(s));
            for (Spot n : canvas.Around(s))
                if (!color)
                    color = ColorOfId(canvas.Get(n));
            id = WithColor(id, color ? color : 1);
        }
        off.Set(s, id);
    }
    for (Spot s : off.Loose())
        off.Set(s, 0);
    return MapOf(off);
}

} // namespace orbrush::levels
