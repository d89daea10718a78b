#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

/// What the makers hear when the player has chosen a look.
inline void ThemeCharacterSelected(const std::string& character) {
    ZibFirebaseAnalytics::Log("ThemeCharacterSelected", {{"Name", character}});
}

} // namespace orbrush
