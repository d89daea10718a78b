#include "tools/levels/dressing.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace orbrush::levels {
namespace {

constexpr float WIDE = 4; // areas are so many times longer than broad where the pattern has a direction

/// How far a cell is from the first one of its area, in the pattern's own measure.
class Measure {
public:
    Measure(Pattern pattern, const Canvas& canvas, Random& random) : pattern(pattern) {
        centerU = random.Range(-3.0f, 3.0f);
        centerV = random.Range(0.2f, 0.8f) * float(canvas.Rows());
        float slant = random.Range(0, 2) ? 0.5236f : -0.5236f;
        acrossU = std::cos(slant);
        acrossV = std::sin(slant);
    }

    float operator()(Spot from, Spot to) const {
        float u = Canvas::U(to) - Canvas::U(from), v = Canvas::V(to) - Canvas::V(from);
        switch (pattern) {
        case Pattern::BLOBS:
            return u * u + v * v;
        case Pattern::ROWS:
            return std::abs(v) * WIDE + std::abs(u);
        case Pattern::COLUMNS:
            return std::abs(u) * WIDE + std::abs(v);
        case Pattern::SLANTS:
            return std::abs(u * acrossU + v * acrossV) * WIDE + std::abs(u * acrossV - v * acrossU);
        case Pattern::RINGS:
            return std::abs(Radius(to) - Radius(from)) * WIDE + std::abs(u) + std::abs(v);
        }
        return 0;
    }

private:
    float Radius(Spot s) const { return std::hypot(Canvas::U(s) - centerU, Canvas::V(s) - centerV); }
    Pattern pattern;
    float centerU, centerV, acrossU, acrossV;
};

/// The free cells of a sketch, cut into areas.
class Areas {
public:
    Areas(const Canvas& canvas, const Look& look, Random& random)
        : canvas(canvas), areaAt(size_t(canvas.Rows()) * 11, -1) {
        std::vector<Spot> free;
        canvas.ForEach([&](Spot s) {
            if (canvas.Get(s) < 0)
                free.push_back(s);
        });
        for (size_t n = free.size(); n > 1; --n)
            std::swap(free[n - 1], free[size_t(random.Range(0, int(n)))]);
        Measure measure(look.pattern, canvas, random);
        for (Spot seed : free)
            if (At(seed) < 0)
                Grow(seed, random.Range(look.smallestArea, look.largestArea + 1), measure);
        for (size_t i = 0; i < areas.size(); ++i)
            if (int(areas[i].size()) < look.smallestArea)
                JoinSmallestNeighbour(int(i));
    }

    std::vector<std::vector<Spot>> areas; // some are empty
    int& At(Spot s) { return areaAt[size_t(s.y) * 11 + size_t(s.x)]; }

private:
    void Grow(Spot seed, int size, const Measure& measure) {
        std::vector<Spot> edge{seed};
        std::vector<Spot>& area = areas.emplace_back();
        while (!edge.empty() && int(area.size()) < size) {
            auto nearest = std::min_element(edge.begin(), edge.end(), [&](Spot a, Spot b) {
                return measure(seed, a) < measure(seed, b);
            });
            Spot s = *nearest;
            edge.erase(nearest);
            if (At(s) >= 0)
                continue;
            At(s) = int(areas.size()) - 1;
            area.push_back(s);
            for (Spot n : canvas.Around(s))
                if (canvas.Get(n) < 0 && At(n) < 0)
                    edge.push_back(n);
        }
    }

    void JoinSmallestNeighbour(int small) {
        int best = -1;
        for (Spot s : areas[size_t(small)])
            for (Spot n : canvas.Around(s))
                if (int other = At(n); other >= 0 && other != small &&
                                       (best < 0 || areas[size_t(other)].size() < areas[size_t(best)].size()))
                    best = other;
        if (best < 0)
            return;
        for (Spot s : areas[size_t(small)]) {
            At(s) = best;
            areas[size_t(best)].push_back(s);
        }
        areas[size_t(small)].clear();
    }

    const Canvas& canvas;
    std::vector<int> areaAt;
};

int WithColor(int free, int color) {
    int content = (ANY_COLOR - free) / 100;
    return content == 0                            ? color
           : content == BubbleSpecialIds::CHANGING ? 3000 + color
                                                   : color * 100 + content;
}

/// No area touches another one of its colour, as far as the colours suffice.
void Paint(Canvas& canvas, const Look& look, int colors, Random& random) {
    Areas areas(canvas, look, random);
    std::vector<int> used(7, 0);
    for (const std::vector<Spot>& area : areas.areas) {
        if (area.empty())
            continue;
        std::vector<int> touching(7, 0);
        for (Spot s : area)
            for (Spot n : canvas.Around(s))
                ++touching[size_t(std::max(0, ColorOf(canvas.Get(n))))];
        int color = look.palette[0];
        float best = std::numeric_limits<float>::max();
        for (int i = 0; i < colors; ++i) {
            int other = look.palette[size_t(i)];
            float cost =
                float(touching[size_t(other)]) * 100 + float(used[size_t(other)]) + random.Range(0.0f, 8.0f);
            if (cost < best) {
                best = cost;
                color = other;
            }
        }
        used[size_t(color)] += int(area.size());
        for (Spot s : area)
            canvas.Set(s, WithColor(canvas.Get(s), color));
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
        canvas.Set(s, canvas.Get(s) * 100 + BubbleSpecialIds::RESCUE_BIRD);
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

int ColorOf(int id) {
    int color = IsPlain(id) ? id : id > 100 && id < 700 ? id / 100 : id > 3000 && id <= 3006 ? id - 3000 : 0;
    return color;
}

std::vector<int> ShuffledPalette(Random& random) {
    std::vector<int> palette{1, 2, 3, 4, 5, 6};
    for (int n = 6; n > 1; --n)
        std::swap(palette[size_t(n - 1)], palette[size_t(random.Range(0, n))]);
    return palette;
}

Sketch Mirrored(const Sketch& sketch) {
    auto turned = [](int id) { return id == 4101 ? 4103 : id == 4103 ? 4101 : id; };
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
    Board board{sketch.canvas, {}, sketch.counter};
    Canvas& canvas = board.canvas;
    for (Spot s : canvas.Loose())
        canvas.Set(s, 0);
    Straighten(canvas);
    canvas.Trim();
    Paint(canvas, look, std::min(look.colors, sketch.colors), random);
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
            int color = ColorOf(canvas.Get(s));
            for (Spot n : canvas.Around(s))
                if (!color)
                    color = ColorOf(canvas.Get(n));
            id = WithColor(id, color ? color : 1);
        }
        off.Set(s, id);
    }
    for (Spot s : off.Loose())
        off.Set(s, 0);
    return MapOf(off);
}

} // namespace orbrush::levels
