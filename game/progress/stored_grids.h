#pragma once

#include <string>

namespace orbrush {

/// Single levels that a tester tries in place of the built-in ones: their grids stay in the plain store.
class StoredGrids {
public:
    /// Whether they are played. Not kept over the end of the game.
    static bool& UseDownloadedLevel();

    static bool ContainsLevelData(int level);
    static std::string LevelData(int level); // empty when there is none
    static void Keep(int level, const std::string& grid);
};

} // namespace orbrush
