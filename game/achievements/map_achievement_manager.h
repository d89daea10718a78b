#pragma once

#include "game/core/singleton.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

struct WonLevel;

/// A box on the map, as the table has it.
struct ZibMapAchievement {
    int Level = 0;
    std::string LockedAnim, UnlockedAnim; // looped
    std::string OpeningAnim;
    std::array<int, 3> RewardGems{}; // one of them is in it
};

/// Knows which levels of the map have an achievement box, and which box the player has earned.
class ZibMapAchievementManager : public ZibSingleton<ZibMapAchievementManager> {
public:
    static constexpr const char* FILE_NAME = "MapData/config_achievement_boxes";

    std::vector<ZibMapAchievement> achievements; // as the file has them

    void Init() override;
    void ReadAchievementsFromFile();
    void ReadAchievements(const std::string& text);
    static std::optional<ZibMapAchievement> ParseLine(const std::string& line);
    /// Null when the level has none.
    const ZibMapAchievement* GetAchievement(int level) const;
    bool IsAchievementLevel(int level) const;

    /// The level whose box the player has won and not opened; 0 for none.
    static int BoxDue();
    /// Belongs to the step that gives what was in it.
    static void BoxOpened();

private:
    void LevelWon(const WonLevel& won);
};

} // namespace orbrush
