#pragma once

namespace orbrush {

/// What players compare at the games service, by the names that the game has for it. The service's own names:
/// resources/settings/ZibGameServicesIds.json.
struct GameServiceManager {
    static constexpr const char* SCORE_LEADERBOARD_ID = "LevelScore";

    struct World {
        const char* AchievementId;
        int AchievementValue; // the level whose win reaches it
    };
    static constexpr World WORLDS[] = {{"HighSchool", 15},    {"CableCarLand", 73},  {"Caves", 130},
                                       {"IceStatues", 190},   {"IcebergsLand", 235}, {"Lodge", 290},
                                       {"WinterSports", 356}, {"IglooLand", 405},    {"IcecreamLand", 496}};
};

} // namespace orbrush
