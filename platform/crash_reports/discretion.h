#pragma once

#include <string>
#include <string_view>

namespace orbrush {

/// What a report may say: the same text without the player's name, folders, addresses, and secrets, and no
/// longer than that. Half a secret would not be known as one, so it is cut afterwards.
std::string Discreet(std::string_view text, size_t longest);

} // namespace orbrush
