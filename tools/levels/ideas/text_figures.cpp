/*
 * Reads figures drawn as text and turns them into coloured cells and birds on a board. ReadFigures
 * checks and completes the rows, and FigureAfter picks a figure when the layout number lies past
 * those drawn by code. The Drawing has to be sized with RowsFor before a HungFigure is built on
 * it, as the figure stands on the bottom row and its short and long rows must meet those of the
 * board. The constructor makes the list of cells once, and the other methods read it.
 */
#include "tools/levels/ideas/text_figures.h"

#include "tools/levels/ideas/varied_figure.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace orbrush::levels {
namespace {

constexpr char FOLDER[] = "tools/levels/ideas/"; // from the checkout's root, as resources/ is
constexpr int BAR = 2, LEAST_CROWN = 5;          // rows

bool IsColor(char sign) {
    return sign >= '1' && sign <= '6';
}

} // namespace

std::vector<TextFigure> ReadFigures(const std::string& file, const std::string& signs) {
    const std::string path = FOLDER + file;
    std::ifstream stream(path);
    if (!stream)
        throw std::runtime_error(path + ": can't be read");
    std::vector<TextFigure> figures;
    std::string line;
    for (int number = 1; std::getline(stream, line); ++number) {
        auto fail = [&](const std::string& what) {
            throw std::runtime_error(path + ":" + std::to_string(number) + ": " + what);
        };
        if (line.empty() || line[0] == '#')
            continue;
        if (line.starts_with("picture ")) {
            figures.push_back({line.substr(8), {}});
            continue;
        }
        if (figures.empty())
            fail("cells before the first picture");
        std::vector<std::string>& rows = figures.back().rows;
        const size_t width = rows.size() % 2 ? 11 : 10;
        // A half row is mirrored. For 10 cells "12345" becomes "1234554321"; for 11 cells "12345b"
        // becomes "12345b54321", where the middle sign isn't repeated.
        if (line.size() == (width + 1) / 2)
            for (size_t x = width / 2; x-- > 0;)
                line += line[x];
        if (line.size() != width || line.find_first_not_of("123456b." + signs) != std::string::npos)
            fail("\"" + line + "\" is no row of " + std::to_string(width) + " cells");
        rows.push_back(line);
    }
    return figures;
}

std::optional<TextFigure> FigureAfter(int layouts, const std::vector<TextFigure>& figures,
                                      const Brief& brief) {
    // With 6 layouts and 4 figures, numbers 0 to 5 give none and 7 gives the second figure.
    const int layout = LayoutOf(brief, layouts + int(figures.size()));
    if (layout < layouts)
        return {};
    return Varied(figures[size_t(layout - layouts)], brief.random);
}

int ColorAt(const std::vector<std::string>& rows, int x, int y) {
    const std::string& row = rows[size_t(y)];
    if (const char sign = row[size_t(x)]; sign != 'b')
        return IsColor(sign) ? sign - '1' : -1;
    // The nearest colour wins, and the left one before the right: the bird in "3b5" gets 2.
    for (int aside : {-1, 1, -2, 2})
        if (int at = x + aside; at >= 0 && at < int(row.size()) && IsColor(row[size_t(at)]))
            return row[size_t(at)] - '1';
    return 0;
}

int HungFigure::RowsFor(const TextFigure& figure, const Brief& brief) {
    const int rows = int(figure.rows.size()), rest = brief.rows - rows;
    // An odd rest is rounded up, so the board can be a row higher than the brief asks: 10 rows in
    // a brief of 17 give 18.
    return rows + (rest < LEAST_CROWN ? BAR : (rest + 1) / 2 * 2); // an even number keeps short rows short
}

HungFigure::HungFigure(Drawing& d, const TextFigure& figure) : d(d), top(d.Rows() - int(figure.rows.size())) {
    int left = 10, right = 10; // free columns
    for (const std::string& row : figure.rows)
        if (const size_t first = row.find_first_not_of('.'); first != std::string::npos) {
            left = std::min(left, int(first));
            right = std::min(right, int(row.size() - 1 - row.find_last_not_of('.')));
        }
    // At most two columns either way: 3 free on the left and 1 on the right allow -2 to 1.
    const int aside = d.Pick(-std::min(left, 2), std::min(right, 2));
    for (int y = 0; y < int(figure.rows.size()); ++y)
        for (int x = 0; x < Canvas::Width(y); ++x)
            if (const char sign = figure.rows[size_t(y)][size_t(x)]; sign != '.')
                cells.push_back({{x + aside, y + top}, sign, ColorAt(figure.rows, x, y)});
}

Spots HungFigure::Of(const std::string& signs) const {
    Spots spots;
    for (const Cell& cell : cells)
        if (signs.find(cell.sign) != std::string::npos)
            spots.push_back(cell.spot);
    return spots;
}

void HungFigure::Paint() {
    ForEachColored([this](Spot s, int color) { d.Key({s}, d.Color(color)); });
    PlaceBirds();
}

void HungFigure::PlaceBirds() {
    const Spots birds = Of("b");
    // The cells run from top to bottom, so the reversed order puts the lowest bird first, ahead of
    // those already in the sketch.
    d.sketch.birds.insert(d.sketch.birds.begin(), birds.rbegin(), birds.rend());
}

} // namespace orbrush::levels
