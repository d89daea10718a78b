#pragma once

#include <string>

namespace orbrush {

/// How advertisements go from now on, as ads.json has it: "fine", or "noFill true", "loadSeconds 20". And
/// "appOpen load", "appOpen show" for the kind that the game never shows by itself.
void RunAdCommand(const std::string& command, const std::string& value);

} // namespace orbrush
