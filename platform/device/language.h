#pragma once

#include <string>

namespace orbrush {

/// The language that the player chose for the whole device, by its English name: "German",
/// "ChineseTraditional". Empty when it has chosen none.
std::string DeviceLanguage();

} // namespace orbrush
