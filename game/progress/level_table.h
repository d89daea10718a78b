#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// One row of the level table.
struct LevelConfigData {
    int Level = 0;
    int SquirrelBirds = 0; // birds to rescue
    int Balls = 0;         // shots
    int AverageBalls = 0;  // shots that a winner uses on average
    int StarOneScore = 0;  // above level 4000: the level whose row and grid are played
    int StarTwoScore = 0;
    int StarThreeScore = 0;
    std::array<int, 3> StarTargets() const { return {StarOneScore, StarTwoScore, StarThreeScore}; }
    bool operator==(const LevelConfigData&) const = default;
};

/// How many stars a score is worth.
int StarsFor(int score, const std::array<int, 3>& targets);

/// One copy of the table, as read. What could not be read is in `faults`, with file and line.
struct LevelConfigFileData {
    int Version = 0;
    std::map<int, LevelConfigData> Data;
    std::vector<std::string> faults;
};
LevelConfigFileData ParseLevelConfig(const std::string& text, const std::string& fileName);

/// The table to play by: a downloaded copy counts only with a higher version, and the built-in rows stay
/// for the levels that it lacks, so that a cut-off download can't take levels away.
LevelConfigFileData ChooseLevelConfig(LevelConfigFileData builtIn, const std::string& downloaded);

/// Points by count (the row) and occasion (the column).
class PointRules {
public:
    enum Column { COMBO = 1, DROP = 2, WIN_SHOT = 3 };

    /// Gives false, and says where, when a field is no number or a line has not four of them.
    bool Parse(const std::string& text, const std::string& fileName,
               std::vector<std::string>* faults = nullptr);
    int Combo(int count) const { return At(count, 1, COMBO); }
    int Drop(int count) const { return At(count, 2, DROP); }
    int WinShot(int shotsLeft) const { return At(shotsLeft, 2, WIN_SHOT); }

private:
    int At(int row, int rowsFromEnd, Column column) const;
    std::vector<std::array<int, 4>> rows;
};

} // namespace orbrush
