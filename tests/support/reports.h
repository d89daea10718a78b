#pragma once

#include "engine/json/json.h"
#include "game/services/config/fire_config.h"
#include "game/services/fire.h"
#include "game/services/reports/level_report.h"
#include "platform/analytics/analytics.h"
#include "platform/analytics/event_log.h"
#include "platform/remote_config/remote_config.h"

#include <gtest/gtest.h>

#include <functional>
#include <span>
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

/// A call that reports something, and what the makers read of it, letter for letter.
struct ToldReport {
    std::function<void()> send;
    const char* told;
};

inline void ExpectTold(Application& app, std::span<const ToldReport> reports) {
    StartPlatform(app);
    app.world.AddScene("Reports");
    const auto& events = app.Service<Analytics>().Events();
    for (const ToldReport& report : reports) {
        const size_t before = events.size();
        report.send();
        ASSERT_EQ(events.size(), before + 1) << report.told;
        EXPECT_EQ(ToText(events.back(), COMMON_FACTS), report.told);
    }
}

/// Of a level that was played.
inline const LevelReport LEVEL_REPORT{.levelNum = 9000012,
                                      .actualLvl = 12,
                                      .balls = 31,
                                      .score = 4200,
                                      .stars = 2,
                                      .resultValue = "Win",
                                      .duration = 62.5f,
                                      .revenue = 4.99,
                                      .playCount = 3};

} // namespace orbrush
