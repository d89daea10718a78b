#pragma once

#include <string>

namespace orbrush::service {

/// What other players will read: without control characters, piles of accents and bad words, and no longer
/// than so many letters. Empty when there is nothing to see. The caller may not be the game.
std::string PublicText(const std::string& utf8, size_t mostLetters);

constexpr size_t LONGEST_NAME = 20; // of a player

/// The same for a name, which has no room for letters that are as wide as a sentence.
std::string PublicName(const std::string& utf8, size_t mostLetters = LONGEST_NAME);

} // namespace orbrush::service
