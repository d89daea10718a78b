#pragma once

#include <string>

namespace orbrush::service {

/// What other players will read: without control characters and bad words, and no longer than so many
/// letters. The caller may not be the game.
std::string PublicText(const std::string& utf8, size_t mostLetters);

constexpr size_t LONGEST_NAME = 20; // of a player

} // namespace orbrush::service
