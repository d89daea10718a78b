#pragma once

#include "engine/base/random.h"

#include <array>
#include <string>
#include <vector>

namespace orbrush {

/// One level's starting bubbles, read from its grid file.
class MapData {
public:
    struct Entry {
        int x, y, id; // column, row (0 is the top, below it negative) and bubble id
        bool operator==(const Entry&) const = default;
    };

    bool isStartWithLeft = false; // even rows are the full ones
    int MapSizeY = 0;
    std::vector<Entry> BubbleData; // from the top row down, each from left to right

    /// Reads a grid. Fields that can't be read are empty cells; they are logged with file and line,
    /// and added to `faults` when that is given. Gives false when there is no bubble at all.
    bool LoadData(const std::string& text, const std::string& fileName,
                  std::vector<std::string>* faults = nullptr);

    /// Gives the six colours new places, so that a level that is played again looks different.
    void ShuffleColors(Random& random);

    bool IsFullRow(int y) const { return ((y & 1) != 0) != isStartWithLeft; }
    int CountSquirrel() const;

    static int GetColorId(int bubbleId);
    static int GetReplacedBubbleId(int bubbleId, int newColorId);

private:
    static constexpr int FIELDS = 21;
    using Line = std::array<int, FIELDS>;
    static bool StartsWithLeft(const Line& lowest);
};

/// The grid as a file: the lowest row first, mirrored, with the mark that tells the full rows.
/// The top row must be a short one. `rows` go from the top down and hold 10 and 11 ids in turn.
std::string WriteGrid(const std::vector<std::vector<int>>& rows);

} // namespace orbrush
