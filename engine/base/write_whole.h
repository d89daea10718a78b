#pragma once

#include <filesystem>
#include <string_view>
#include <system_error>

namespace orbrush {

/// Puts a new file in the place of the old one, which stays as it is when the disk is full, the game is
/// killed or the power fails meanwhile. A secret has the permissions 0600.
bool WriteWhole(const std::filesystem::path& file, std::string_view bytes, std::error_code& problem,
                unsigned permissions = 0666);
/// Throws when it can't be written.
void WriteWhole(const std::filesystem::path& file, std::string_view bytes, unsigned permissions = 0666);

} // namespace orbrush
