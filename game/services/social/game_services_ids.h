#pragma once

#include <string>
#include <vector>

namespace orbrush {

class Members;

/// How the games service calls what the game has names for: resources/settings/ZibGameServicesIds.json.
class ZibGameServicesIdWrapper {
public:
    static const ZibGameServicesIdWrapper& Instance();

    // --- Empty for what the service doesn't know
    std::string GetLeaderboardId(const std::string& id) const { return IdIn(LeaderboardIds, id); }
    std::string GetAchievementId(const std::string& id) const { return IdIn(AchievementIds, id); }

    static void Describe(Members& members);

private:
    struct GameServicesId {
        std::string genericId, androidId;
        static void Describe(Members& members);
    };
    static std::string IdIn(const std::vector<GameServicesId>& list, const std::string& id);

    std::vector<GameServicesId> LeaderboardIds, AchievementIds;
};

} // namespace orbrush
