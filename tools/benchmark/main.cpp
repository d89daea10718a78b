// Times what players feel, and prints it as the table that stands in the README.

#include "engine/base/text.h"
#include "tools/benchmark/display.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/process.h"
#include "tools/benchmark/rows.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <string>
#include <vector>

using namespace orbrush;

namespace {

// One thing to time: its name on the command line, its function, whether it opens a window, and
// how many processes RowsOf starts for it.
struct Part {
    const char* name;
    void (*time)();
    bool needsWindow = false;
    int runs = 3;
};

constexpr Part PARTS[] = {
    {"scene", TimeScene},
    {"board", TimeBoard},
    {"level", TimeLevel},
    {"map", TimeMap},
    {"template", TimeTemplate},
    {"way", TimeWay, true},
    {"idle", TimeIdle, true},
    {"pop-ups", TimePopUps, true, 1},
    {"pause", TimePause, true},
    {"five-levels", TimeFiveLevels, true, 1},
    {"memory", TimeMemory, false, 1},
    {"map-memory", TimeMapMemory, false, 1},
};

/// A row as a part has told it.
bool Read(const std::string& line, TableRow& row) {
    const std::vector<std::string_view> cells = Split(line, '|');
    // Other lines that a part prints have no six cells and are passed over.
    if (cells.size() != 6)
        return false;
    // atof stops at the bar behind the number, so the cell needs no end of its own.
    row = {std::string(cells[0]), std::atof(cells[1].data()), std::string(cells[2]), std::string(cells[3]),
           cells[4] == "1",       std::string(cells[5])};
    return true;
}

// Starts the benchmark anew for each run and merges rows of the same name. Of the values 0.30,
// 0.25 and 0.28 an ordinary row keeps 0.25, the lowest, while a row marked as slowest keeps 0.30,
// the highest. A run that fails throws, and the rows of earlier runs go with it.
std::vector<TableRow> RowsOf(const Part& part) {
    std::vector<TableRow> rows;
    for (int run = 0; run < part.runs; ++run)
        for (const std::string& line : LinesOf({OwnFolder() / "orbrush-benchmark", part.name})) {
            TableRow row;
            if (!Read(line, row))
                continue;
            const auto known = std::ranges::find(rows, row.what, &TableRow::what);
            if (known == rows.end())
                rows.push_back(row);
            else if (row.isSlowest ? row.value > known->value : row.value < known->value)
                *known = row;
        }
    return rows;
}

/// False when it couldn't be played to its end.
bool PrintRows(const Part& part) try {
    // All runs are over before the first row is printed, so a part that fails leaves just its
    // FAILED row.
    for (const TableRow& row : RowsOf(part))
        std::printf("| %s | %.3g %s%s | %s |\n", row.what.c_str(), row.value, row.unit.c_str(),
                    row.where.empty() ? "" : (", " + row.where).c_str(), row.wanted.c_str());
    std::fflush(stdout);
    return true;
} catch (const std::exception& problem) {
    std::printf("| %s | FAILED: %s | |\n", part.name, problem.what());
    std::fflush(stdout);
    return false;
}

} // namespace

/// With a part's name, only that part, once.
int main(int count, char** words) try {
    if (count > 1) {
        // As a std::string the word is compared by its letters; two char pointers would be
        // compared by address.
        const auto part = std::ranges::find(PARTS, std::string(words[1]), &Part::name);
        if (part == std::end(PARTS)) {
            std::fprintf(stderr, "there is no part \"%s\", but:", words[1]);
            for (const Part& known : PARTS)
                std::fprintf(stderr, " %s", known.name);
            std::fprintf(stderr, "\n");
            return 2;
        }
        // Has to outlive the timing, since a display server started here ends with it.
        const Display display(part->needsWindow);
        // A part that throws ends the process with 1, which the process that started it reports as
        // a failure.
        part->time();
        return 0;
    }
    std::printf("| | measured | wanted |\n|---|---|---|\n");
    bool isWhole = true;
    for (const Part& part : PARTS)
        isWhole &= PrintRows(part);
    return isWhole ? 0 : 1;
} catch (const std::exception& problem) {
    std::fprintf(stderr, "%s\n", problem.what());
    return 1;
}
