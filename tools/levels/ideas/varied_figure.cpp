#include "tools/levels/ideas/varied_figure.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

using Rows = std::vector<std::string>;

bool IsAir(char sign) {
    return sign == '.';
}

/// Rows which the second next one repeats, as far as the outline goes: they and the next can stand there
/// twice, or not at all.
std::vector<int> RowsToSpare(const Rows& rows) {
    constexpr int MOST_DIFFERENT = 2; // cells
    std::vector<int> spare;
    for (size_t y = 1; y + 3 < rows.size(); ++y) {
        int different = 0;
        for (size_t x = 0; x < rows[y].size(); ++x)
            different += IsAir(rows[y][x]) != IsAir(rows[y + 2][x]);
        const bool hasMushroom = (rows[y] + rows[y + 1]).find('m') != std::string::npos;
        if (different <= MOST_DIFFERENT && !hasMushroom)
            spare.push_back(int(y));
    }
    return spare;
}

/// As wide rows lie on wide ones, there is always a pair.
void Repeat(Rows& rows, int first) {
    Rows pair;
    for (int y = first; y < first + 2; ++y) {
        std::string& row = pair.emplace_back(rows[size_t(y)]);
        for (size_t x = 0; x < row.size(); ++x)
            if (row[x] == 'b') // one bird is enough
                row[x] = char('1' + ColorAt(rows, int(x), y));
    }
    rows.insert(rows.begin() + first, pair.begin(), pair.end());
}

/// By a column in its middle.
void Broaden(Rows& rows) {
    if (!std::ranges::all_of(rows, [](const std::string& row) { return IsAir(row.back()); }))
        return;
    for (size_t y = 0; y < rows.size(); ++y) {
        std::string& row = rows[y];
        const size_t middle = row.size() / 2;
        const bool isNeck = row.size() - size_t(std::ranges::count(row, '.')) <= 2;
        const char left = row[middle - 1], right = row[middle];
        char between = IsAir(left) || IsAir(right) ? '.' : right;
        if (isNeck && between == '.')
            between = IsAir(left) ? right : left;
        if (between == 'b' || between == 'm')
            between = char('1' + std::max(0, ColorAt(rows, int(middle), int(y))));
        row.pop_back();
        row.insert(row.begin() + long(middle), between);
    }
}

} // namespace

TextFigure VariedInHeight(TextFigure figure, Random& random) {
    constexpr size_t LEAST = 9; // rows, else it isn't made lower
    enum { AS_IT_IS, HIGHER, LOWER, HEIGHTS };
    const int height = random.Range(0, int(HEIGHTS));
    if (const std::vector<int> spare = RowsToSpare(figure.rows); height != AS_IT_IS && !spare.empty()) {
        const int first = spare[size_t(random.Range(0, int(spare.size())))];
        if (height == HIGHER)
            Repeat(figure.rows, first);
        else if (figure.rows.size() >= LEAST)
            figure.rows.erase(figure.rows.begin() + first, figure.rows.begin() + first + 2);
    }
    return figure;
}

TextFigure Varied(TextFigure figure, Random& random) {
    figure = VariedInHeight(std::move(figure), random);
    if (random.Range(0, 2))
        Broaden(figure.rows);
    return figure;
}

} // namespace orbrush::levels
