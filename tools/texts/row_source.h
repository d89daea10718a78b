#pragma once

#include <string>
#include <string_view>

namespace orbrush {

/// Writes what the compiler has to know of resources/texts, row_ids.h, row_names.h and language_codes.h, into
/// a folder. The texts themselves are read by the game. Files that would stay the same aren't touched.
void CreateLocalization(const std::string& texts, const std::string& folder);

/// The text with "_" for all that can't stand in a name, and before a digit at its start.
std::string MakeValidVariableName(std::string text);

/// The text as it stands in source code.
std::string ToLiteral(std::string_view text);

} // namespace orbrush
