#pragma once

#include <string>

namespace orbrush {

/// This installation of the operating system by an id that only this game sees; empty when it has none.
std::string DeviceIdentifier();

/// The operating system and what it runs on: "Linux 6.1.0 x86_64, 8 processors, 15900 MB".
std::string SystemDetails();

/// Whether a program is installed, by the name under which desktops know it: "org.example.Puzzle".
bool IsProgramInstalled(const std::string& name);

} // namespace orbrush
