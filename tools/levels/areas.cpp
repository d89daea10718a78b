#include "tools/levels/areas.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace orbrush::levels {
namespace {

using Spots = std::vector<Spot>;

/// A number for each cell of a board; -1 at first.
class CellMap {
public:
    explicit CellMap(const Canvas& canvas) : numbers(size_t(canvas.Rows()) * 11, -1) {}
    int& At(Spot s) { return numbers[size_t(s.y) * 11 + size_t(s.x)]; }

private:
    std::vector<int> numbers;
};

/// The bodies of a board: free cells that touch each other. The full rows at the top are one of their own.
std::vector<Spots> FindParts(const Canvas& canvas, CellMap& partAt) {
    int ceiling = 0;
    auto isFull = [&](int y) {
        int free = 0;
        for (int x = 0; x < Canvas::Width(y); ++x)
            free += canvas.Get({x, y}) < 0;
        return free >= 8;
    };
    while (ceiling < canvas.Rows() && isFull(ceiling))
        ++ceiling;
    std::vector<Spots> parts;
    canvas.ForEach([&](Spot first) {
        if (canvas.Get(first) >= 0 || partAt.At(first) >= 0)
            return;
        const int part = int(parts.size());
        Spots& cells = parts.emplace_back(Spots{first});
        partAt.At(first) = part;
        for (size_t i = 0; i < cells.size(); ++i)
            for (Spot n : canvas.Around(cells[i]))
                if (canvas.Get(n) < 0 && partAt.At(n) < 0 && (n.y < ceiling) == (first.y < ceiling)) {
                    partAt.At(n) = part;
                    cells.push_back(n);
                }
    });
    return parts;
}

/// How the cells of one part are grouped.
class Division {
public:
    Division(const Canvas& canvas, const Spots& part, Pattern pattern, float size, Random& random)
        : pattern(pattern), size(size), isTurned(random.Range(0, 2) == 1), depths(canvas) {
        float sum = 0;
        top = part[0].y;
        for (Spot s : part) {
            sum += Canvas::U(s);
            top = std::min(top, s.y);
        }
        middle = std::round(sum / float(part.size()) * 2) / 2 + 0.25f;
        if (pattern == Pattern::RINGS)
            MeasureDepths(canvas, part);
    }

    /// Bricks in courses, each course moved by half a brick. Bricks that touch differ in their step, and with
    /// three colours in turn they differ in colour, too.
    int StepOf(Spot s) {
        const float u = Canvas::U(s) - middle;
        const int down = s.y - top;
        switch (pattern) {
        case Pattern::ROWS:
            return Brick(down, u, 4.5f);
        case Pattern::BLOBS:
            return Brick(down / 2, u, 3);
        case Pattern::RINGS:
            return Brick(depths.At(s), u, 5);
        case Pattern::COLUMNS:
            return Brick(Tile(u, 2), float(down), 4);
        case Pattern::SLANTS:
            return Brick(Tile(u + float(isTurned ? down : -down) / 2, 2), float(down), 4);
        }
        return 0;
    }

private:
    static int Tile(float at, float size) { return int(std::floor(at / size)); }
    int Brick(int course, float along, float length) const {
        return course * 2 + Tile(along - float(course) * 1.5f, std::max(2.0f, length * size));
    }

    /// Steps from the edge of the part.
    void MeasureDepths(const Canvas& canvas, const Spots& part) {
        Spots reached;
        for (Spot s : part) {
            const Spots around = canvas.Around(s);
            if (around.size() < 6 ||
                std::ranges::any_of(around, [&](Spot n) { return canvas.Get(n) >= 0; })) {
                depths.At(s) = 0;
                reached.push_back(s);
            }
        }
        for (size_t i = 0; i < reached.size(); ++i)
            for (Spot n : canvas.Around(reached[i]))
                if (canvas.Get(n) < 0 && depths.At(n) < 0) {
                    depths.At(n) = depths.At(reached[i]) + 1;
                    reached.push_back(n);
                }
    }

    Pattern pattern;
    float size;
    bool isTurned;
    CellMap depths;
    float middle = 0;
    int top = 0;
};

/// Crumbs join the smallest area beside them.
void JoinSmall(const Canvas& canvas, std::vector<Area>& areas, size_t smallest) {
    CellMap areaAt(canvas);
    for (size_t i = 0; i < areas.size(); ++i)
        for (Spot s : areas[i].cells)
            areaAt.At(s) = int(i);
    for (size_t i = 0; i < areas.size(); ++i) {
        Area& small = areas[i];
        if (small.cells.size() >= smallest)
            continue;
        int best = -1;
        for (Spot s : small.cells)
            for (Spot n : canvas.Around(s))
                if (int other = areaAt.At(n);
                    other >= 0 && other != int(i) && areas[size_t(other)].part == small.part &&
                    (best < 0 || areas[size_t(other)].cells.size() < areas[size_t(best)].cells.size()))
                    best = other;
        if (best < 0)
            continue;
        for (Spot s : small.cells) {
            areaAt.At(s) = best;
            areas[size_t(best)].cells.push_back(s);
        }
        small.cells.clear();
    }
    std::erase_if(areas, [](const Area& area) { return area.cells.empty(); });
}

} // namespace

std::vector<Area> CutIntoAreas(const Canvas& canvas, const Look& look, bool isLayered, Random& random) {
    CellMap partAt(canvas), areaAt(canvas);
    const std::vector<Spots> parts = FindParts(canvas, partAt);
    std::vector<Area> areas;
    const Pattern second = Pattern(random.Range(0, 5)); // for the smaller parts
    for (size_t part = 0; part < parts.size(); ++part) {
        const bool isCeiling = parts[part][0].y == 0;
        const Pattern pattern = isLayered || isCeiling ? Pattern::ROWS
                                : part % 3 == 2        ? second
                                                       : look.pattern;
        Division division(canvas, parts[part], pattern, look.areaSize, random);
        for (Spot first : parts[part]) {
            if (areaAt.At(first) >= 0)
                continue;
            Area& area = areas.emplace_back(Area{{first}, int(part), division.StepOf(first)});
            areaAt.At(first) = int(areas.size());
            for (size_t i = 0; i < area.cells.size(); ++i)
                for (Spot n : canvas.Around(area.cells[i]))
                    if (canvas.Get(n) < 0 && partAt.At(n) == int(part) && areaAt.At(n) < 0 &&
                        division.StepOf(n) == area.step) {
                        areaAt.At(n) = int(areas.size());
                        area.cells.push_back(n);
                    }
        }
    }
    JoinSmall(canvas, areas, size_t(look.smallestArea));
    return areas;
}

} // namespace orbrush::levels
