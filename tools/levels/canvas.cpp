#include "tools/levels/canvas.h"

#include "game/core/kinds/bubble_ids.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace orbrush::levels {

Spot Canvas::At(float u, int y) {
    float column = u + 5 - (y % 2 ? 0.0f : 0.5f);
    return {int(std::ceil(column - 0.5f)), y};
}

std::vector<Spot> Canvas::Around(Spot s) const {
    int left = s.y % 2 ? s.x - 1 : s.x;
    std::vector<Spot> around;
    for (Spot n : {Spot{s.x - 1, s.y},
                   {left, s.y - 1},
                   {left + 1, s.y - 1},
                   {s.x + 1, s.y},
                   {left, s.y + 1},
                   {left + 1, s.y + 1}})
        if (Inside(n))
            around.push_back(n);
    return around;
}

int Canvas::Distance(Spot a, Spot b) const {
    int rows = std::abs(a.y - b.y);
    float sideways = std::abs(U(a) - U(b)) - float(rows) / 2;
    return rows + std::max(0, int(std::ceil(sideways)));
}

std::vector<Spot> Canvas::Loose() const {
    std::vector<std::vector<bool>> hangs(Rows(), std::vector<bool>(11, false));
    std::vector<Spot> reached;
    ForEach([&](Spot s) {
        if (Get(s) && (s.y == 0 || Get(s) == BubbleIds::STONE)) {
            hangs[s.y][s.x] = true;
            reached.push_back(s);
        }
    });
    for (size_t i = 0; i < reached.size(); ++i)
        for (Spot n : Around(reached[i]))
            if (Get(n) && !hangs[n.y][n.x]) {
                hangs[n.y][n.x] = true;
                reached.push_back(n);
            }
    std::vector<Spot> loose;
    ForEach([&](Spot s) {
        if (Get(s) && !hangs[s.y][s.x])
            loose.push_back(s);
    });
    return loose;
}

void Canvas::Trim() {
    while (!cells.empty() &&
           std::all_of(cells.back().begin(), cells.back().end(), [](int id) { return id == 0; }))
        cells.pop_back();
}

std::vector<std::vector<int>> Canvas::ToRows() const {
    std::vector<std::vector<int>> rows = cells;
    for (int y = 0; y < Rows(); ++y)
        rows[y].resize(Width(y));
    return rows;
}

} // namespace orbrush::levels
