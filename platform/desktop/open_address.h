#pragma once

#include <string>

namespace orbrush {

/// Hands an address to the program that the player has chosen for its kind: a browser, a mail program. False
/// where the desktop has no way to do that. Without a window nothing is opened.
bool OpenAddress(const std::string& address);

} // namespace orbrush
