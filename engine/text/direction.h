#pragma once

#include <optional>
#include <string_view>

namespace orbrush {

/// Whether the text itself begins from the right. None for one that has no letters.
std::optional<bool> ReadsRightToLeft(std::string_view text);

} // namespace orbrush
