#pragma once

#include "tools/levels/canvas.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush::levels {

/// A picture of pictures.txt.
struct Picture {
    std::string name;
    std::vector<std::string> rows; // 10 and 11 cells in turn
};
std::vector<Picture> ReadPictures(const std::string& path);

/// The levels made by hand, of first_levels.txt.
std::map<int, Canvas> ReadHandMade(const std::string& path);

/// What a recipe may choose from.
struct Brush {
    Random& random;
    int colors; // how many different ones
    int rows;   // about how high
    int accent; // a colour for threads and frames
    const std::vector<Picture>& pictures;

    /// The n-th area's colour: neighbours in the count differ.
    int Color(int n) const { return palette[size_t(((n % colors) + colors) % colors)]; }
    std::vector<int> palette;
};

/// Ways to draw a level. Each gives a different one for every state of the random numbers.
using Recipe = Canvas (*)(Brush& brush);
struct NamedRecipe {
    const char* name;
    Recipe draw;
    int firstLevel;
};
const std::vector<NamedRecipe>& Recipes();

} // namespace orbrush::levels
