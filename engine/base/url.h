#pragma once

#include <string>
#include <string_view>

namespace orbrush {

/// For a part of an address: all but plain letters and digits as "%20".
std::string EscapeUrl(std::string_view text);
std::string UnescapeUrl(std::string_view text);

} // namespace orbrush
