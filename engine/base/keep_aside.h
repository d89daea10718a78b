#pragma once

#include <filesystem>
#include <string>

namespace orbrush {

/// A free name beside the file, with the time, for what must not be overwritten: "plain.damaged-...".
std::filesystem::path NameForKeeping(const std::filesystem::path& file, const std::string& why);

/// Makes room for a sound file, and tells of it. Throws when the damaged one can't be moved.
void SetDamagedAside(const std::filesystem::path& file);

} // namespace orbrush
