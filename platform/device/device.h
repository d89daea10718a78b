#pragma once

#include <string>

namespace orbrush {

/// This installation of the operating system by an id that only this game sees; empty when it has none.
std::string DeviceIdentifier();

/// Whether a program is installed, by the name under which desktops know it: "org.example.Puzzle".
bool IsProgramInstalled(const std::string& name);

} // namespace orbrush
