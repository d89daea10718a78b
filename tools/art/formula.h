#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace orbrush::art {

// Answers a name with its value, or throws std::invalid_argument.
using Names = std::function<std::string(std::string_view name)>;

// Replaces every {formula} in a text. A formula is a name, whose text is taken as it stands, or a sum:
// numbers, names, + - * / % ( ) and the functions sin, cos (degrees), min, max, round and random(n),
// which gives the same number from 0 to 1 for the same n.
std::string FillIn(std::string_view text, const Names& names);

// A number as short as an SVG needs it.
std::string NumberText(double value);

} // namespace orbrush::art
