#pragma once

#include "engine/store/row_file.h"

#include <vector>

namespace orbrush {

constexpr size_t STORE_PAGE_SIZE = 4096;

/// Reads the rows of a damaged row file page by page, without needing its header or the pages that lead
/// to others. Counts on freed pages having been wiped, so that no deleted row comes back.
std::vector<Row> SalvageRows(const std::filesystem::path& file);

} // namespace orbrush
