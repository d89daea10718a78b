#pragma once

#include "engine/json/json.h"
#include "game/services/config/fire_config.h"
#include "game/services/fire.h"
#include "platform/analytics/event_log.h"
#include "platform/remote_config/remote_config.h"

#include <string>
#include <vector>

namespace orbrush {

/// Reports are taken, and what the makers set from afar is what the game brings along.
inline void StartPlatform(Application& app) {
    app.Service<RemoteConfig>().SetDefaults(ZibFireConfig::defaultConfigValues());
    ZibFire::State() = {true, true};
}

/// Kinds can be told apart: "a text", 5 and 5.0.
inline std::string ToText(const AnalyticsEvent::Value& value) {
    if (const auto* text = std::get_if<std::string>(&value))
        return '"' + *text + '"';
    if (const auto* whole = std::get_if<int64_t>(&value))
        return std::to_string(*whole);
    return FormatJsonNumber(std::get<double>(value));
}

/// `LowMemory Name="Map" Count=3`, without what the last parameters of every event tell.
inline std::string ToText(const AnalyticsEvent& event, size_t common = 0) {
    std::string text = event.name;
    for (size_t i = 0; i + common < event.parameters.size(); ++i)
        text += " " + event.parameters[i].name + "=" + ToText(event.parameters[i].value);
    return text;
}

inline constexpr size_t COMMON_FACTS = 14; // that each event of the game ends with

} // namespace orbrush
