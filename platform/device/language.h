#pragma once

#include <string>

namespace orbrush {

/// The language that the player chose for the whole device, by its English name: "German",
/// "ChineseTraditional". Empty when it has chosen none.
std::string DeviceLanguage();
/// Where the device says it is, by two letters: "DE". Empty when it doesn't tell.
std::string DeviceCountry();

} // namespace orbrush
