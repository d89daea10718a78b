#pragma once

#include "engine/base/date_time.h"

#include <optional>
#include <string>

namespace orbrush {

/// What a reply's "Date" says: "Sun, 06 Nov 1994 08:49:37 GMT". None when there is no such moment.
std::optional<DateTime> ReadHttpDate(const std::string& header);

} // namespace orbrush
