// Times what players feel, and prints it as the table that stands in the README.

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
    {"pause", TimePause, false, 1},
    {"memory", TimeMemory, false, 1},
    {"map-memory", TimeMapMemory, false, 1},
};

/// A row as a part has told it.
bool Read(const std::string& line, TableRow& row) {
    const size_t a = line.find('|'), b = line.find('|', a + 1), c = line.find('|', b + 1);
    if (a == line.npos || b == line.npos || c == line.npos)
        return false;
    row = {line.substr(0, a), std::atof(line.c_str() + a + 1), line.substr(b + 1, c - b - 1), line.substr(c + 1)};
    return true;
}

std::vector<TableRow> BestOf(const Part& part) {
    std::vector<TableRow> best;
    for (int run = 0; run < part.runs; ++run)
        for (const std::string& line : LinesOf({OwnFolder() / "orbrush-benchmark", part.name})) {
            TableRow row;
            if (!Read(line, row))
                continue;
            const auto known = std::ranges::find(best, row.what, &TableRow::what);
            if (known == best.end())
                best.push_back(row);
            else
                known->value = std::min(known->value, row.value);
        }
    return best;
}

} // namespace

/// With a part's name, only that part, once.
int main(int count, char** words) try {
    if (count > 1) {
        const auto part = std::ranges::find(PARTS, std::string(words[1]), &Part::name);
        if (part == std::end(PARTS)) {
            std::fprintf(stderr, "there is no part \"%s\", but:", words[1]);
            for (const Part& known : PARTS)
                std::fprintf(stderr, " %s", known.name);
            std::fprintf(stderr, "\n");
            return 2;
        }
        const Display display(part->needsWindow);
        part->time();
        return 0;
    }
    std::printf("| | measured | wanted |\n|---|---|---|\n");
    for (const Part& part : PARTS)
        for (const TableRow& row : BestOf(part)) {
            std::printf("| %s | %.3g %s | %s |\n", row.what.c_str(), row.value, row.unit.c_str(), row.wanted.c_str());
            std::fflush(stdout);
        }
    return 0;
} catch (const std::exception& problem) {
    std::fprintf(stderr, "%s\n", problem.what());
    return 1;
}
