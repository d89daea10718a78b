#pragma once

#include <string>

namespace orbrush {

/// What a report may say: the same text without the player's name, folders, addresses, and secrets.
std::string Discreet(std::string text);

} // namespace orbrush
