#include "game/services/social/game_services_ids.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {

const ZibGameServicesIdWrapper& ZibGameServicesIdWrapper::Instance() {
    struct Loaded {
        ZibGameServicesIdWrapper ids =
            ZibJsonConvert::ReadResource<ZibGameServicesIdWrapper>("settings/ZibGameServicesIds.json")
                .value_or(ZibGameServicesIdWrapper());
    };
    return App().Service<Loaded>().ids;
}

std::string ZibGameServicesIdWrapper::IdIn(const std::vector<GameServicesId>& list, const std::string& id) {
    const auto found = std::ranges::find(list, id, &GameServicesId::genericId);
    return found == list.end() ? "" : found->androidId;
}

void ZibGameServicesIdWrapper::GameServicesId::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, GameServicesId, genericId, androidId);
}

void ZibGameServicesIdWrapper::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, ZibGameServicesIdWrapper, LeaderboardIds, AchievementIds);
}

} // namespace orbrush
