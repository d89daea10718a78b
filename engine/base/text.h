#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

std::string_view Trim(std::string_view text);
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string Replace(std::string text, std::string_view what, std::string_view with);
/// Of plain Latin letters.
std::string ToLower(std::string text);

/// All bytes of a file, or nothing when it can't be read.
std::optional<std::string> ReadFile(const std::string& path);

} // namespace orbrush
