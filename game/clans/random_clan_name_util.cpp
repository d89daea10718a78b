#include "game/clans/random_clan_name_util.h"

#include "game/core/random.h"
#include "game/core/store/json_convert.h"

namespace orbrush {

std::string RandomClanNameUtil::GetRandomName() {
    const auto names = ZibJsonConvert::ReadResource<std::vector<std::string>>("names/ClanNamingOptions.json");
    return names && !names->empty() ? ZibRandom::pickRandom(*names) : "";
}

} // namespace orbrush
