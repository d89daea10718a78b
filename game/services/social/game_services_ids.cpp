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
    m.Add("genericId", &GameServicesId::genericId);
    m.Add("androidId", &GameServicesId::androidId);
}

void ZibGameServicesIdWrapper::Describe(Members& m) {
    m.Add("LeaderboardIds", &ZibGameServicesIdWrapper::LeaderboardIds);
    m.Add("AchievementIds", &ZibGameServicesIdWrapper::AchievementIds);
}

} // namespace orbrush
