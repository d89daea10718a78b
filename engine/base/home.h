#pragma once

#include <string>

namespace orbrush {

/// The user's home folder: HOME, or what the system has on record when a program was started without it.
std::string HomeFolder();

/// Where programs keep this user's data and settings, each in a folder of its own.
std::string DataFolder();
std::string ConfigFolder();

} // namespace orbrush
