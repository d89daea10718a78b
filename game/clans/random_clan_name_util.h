#pragma once

#include <string>

namespace orbrush {

/// Names for new clans, from resources/names/ClanNamingOptions.json.
struct RandomClanNameUtil {
    static std::string GetRandomName();
};

} // namespace orbrush
