#pragma once

#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {

/// What the makers hear when the player has chosen a look.
inline void ThemeCharacterSelected(const std::string& character) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("ThemeCharacterSelected", {{NAME, character}});
}

} // namespace orbrush
