#pragma once

#include "engine/store/row_file.h"

#include <vector>

namespace orbrush {

constexpr size_t STORE_PAGE_SIZE = 4096;

/// Reads the rows of a row file page by page, without writing and without needing its header or the pages
/// that lead to others: for files that are damaged or write-protected. Counts on freed pages having been
/// wiped, so that no deleted row comes back. There are none in a missing file. Throws StoreError when a later
/// version of the game wrote it.
std::vector<Row> SalvageRows(const std::filesystem::path& file);

/// False when changes lie behind a damaged place of the file's log: SQLite leaves them out without a word.
bool IsLogWhole(const std::filesystem::path& file);

/// What the header says; nothing when there is none, or when the file is shorter or longer than that says.
std::optional<int> VersionOfWholeFile(const std::filesystem::path& file);

} // namespace orbrush
