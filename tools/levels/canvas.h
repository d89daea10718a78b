#pragma once

#include <vector>

namespace orbrush::levels {

struct Spot {
    int x = 0, y = 0; // column from the left, row from the top
    bool operator==(const Spot&) const = default;
};

/// A level while it is being drawn: short and full rows in turn, the top one short. Places are also
/// given as (u, v): columns from the middle, and the height below the top row in the same measure.
class Canvas {
public:
    explicit Canvas(int rows = 0) : cells(rows, std::vector<int>(11, 0)) {}

    int Rows() const { return int(cells.size()); }
    static int Width(int y) { return y % 2 ? 11 : 10; }
    static float U(Spot s) { return float(s.x) + (s.y % 2 ? 0.0f : 0.5f) - 5; }
    static float V(Spot s) { return float(s.y) * 0.906f; }
    static Spot Mirror(Spot s) { return {Width(s.y) - 1 - s.x, s.y}; }
    /// The cell nearest to a place; of two equally near ones the left.
    static Spot At(float u, int y);

    bool Inside(Spot s) const { return s.y >= 0 && s.y < Rows() && s.x >= 0 && s.x < Width(s.y); }
    int Get(Spot s) const { return Inside(s) ? cells[s.y][s.x] : 0; }
    void Set(Spot s, int id) {
        if (Inside(s))
            cells[s.y][s.x] = id;
    }

    template <typename Use> void ForEach(Use use) const {
        for (int y = 0; y < Rows(); ++y)
            for (int x = 0; x < Width(y); ++x)
                use(Spot{x, y});
    }

    std::vector<Spot> Around(Spot s) const; // the cells inside, filled or not
    int Distance(Spot a, Spot b) const;

    /// Cells that hang neither from the top row nor from a stone.
    std::vector<Spot> Loose() const;
    void Trim(); // drops empty rows at the bottom

    std::vector<std::vector<int>> ToRows() const;

private:
    std::vector<std::vector<int>> cells;
};

} // namespace orbrush::levels
