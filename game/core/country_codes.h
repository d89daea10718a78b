#pragma once

#include <map>
#include <string>

namespace orbrush {

/// Country codes of three letters and the two letters that flags and ads use.
const std::map<std::string, std::string>& IsoCountryCodes();

} // namespace orbrush
