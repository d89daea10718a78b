#pragma once

#include <map>
#include <string>

namespace orbrush {

/// Three-letter to two-letter codes of ISO 3166-1, with a few that stores and old profiles still send.
const std::map<std::string, std::string>& CountryCodes();

} // namespace orbrush
