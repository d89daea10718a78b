#pragma once

#include <string>

namespace orbrush {

/// The user's home folder: HOME, or what the system has on record when a program was started without it.
std::string HomeFolder();

} // namespace orbrush
