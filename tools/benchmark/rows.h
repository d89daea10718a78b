#pragma once

#include <cstdio>
#include <string>

namespace orbrush {

/// One line of the table, as a part tells it to whoever started it. Of several runs the best value counts,
/// since what is worse was the work of other programs; but a slowest picture is the slowest of all runs.
struct TableRow {
    std::string what;
    double value = 0;
    std::string unit, wanted;
    bool isSlowest = false;
    std::string where = {}; // it was met
};

inline void Tell(const TableRow& row) {
    std::printf("%s|%.4g|%s|%s|%d|%s\n", row.what.c_str(), row.value, row.unit.c_str(), row.wanted.c_str(),
                row.isSlowest, row.where.c_str());
    std::fflush(stdout);
}

} // namespace orbrush
