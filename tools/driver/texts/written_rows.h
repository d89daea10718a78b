#pragma once

#include <string>
#include <vector>

namespace orbrush {

/// Rows that code writes into a text of a template.
struct WrittenRows {
    static constexpr const char* FILE = "tools/texts/places.txt";

    std::string templateName, path;
    std::vector<std::string> rows;
};

/// Throws when the file names a row that doesn't exist.
std::vector<WrittenRows> ReadWrittenRows();

} // namespace orbrush
