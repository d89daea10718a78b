#pragma once

#include "tools/levels/ideas/draw.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush::levels {

/// A drawing from a text file beside this one: pictures.txt explains how its rows are written.
struct TextFigure {
    std::string name;
    std::vector<std::string> rows; // 10 and 11 cells in turn
};

/// All of a file, which may use digits, 'b', '.' and these signs. A fault is thrown with its line.
std::vector<TextFigure> ReadFigures(const std::string& file, const std::string& signs = "");

/// The one that follows so many layouts that are drawn by code, a little different each time; none where the
/// level gets one of those.
std::optional<TextFigure> FigureAfter(int layouts, const std::vector<TextFigure>& figures,
                                      const Brief& brief);

/// The n-th colour of a figure, the first being 0, or -1 for a sign that is no colour. A bird sits in the
/// colour beside it.
int ColorAt(const std::vector<std::string>& rows, int x, int y);

/// A figure on a board, as far to one side as it has room.
class HungFigure {
public:
    /// How high the board is: what a figure doesn't fill is a crown, or a bar if little is left.
    static int RowsFor(const TextFigure& figure, const Brief& brief);

    HungFigure(Drawing& d, const TextFigure& figure);

    int Top() const { return top; }
    /// The cells with one of these signs.
    Spots Of(const std::string& signs) const;
    /// Those with a colour or a bird, each with the number of its colour.
    template <typename Use> void ForEachColored(Use use) const {
        for (const Cell& cell : cells)
            if (cell.color >= 0)
                use(cell.spot, cell.color);
    }
    /// In the level's colours, for good; and the birds, the lowest first.
    void Paint();
    void PlaceBirds();

private:
    struct Cell {
        Spot spot;
        char sign;
        int color;
    };
    Drawing& d;
    int top;
    std::vector<Cell> cells;
};

} // namespace orbrush::levels
