#include "game/services/reports/analytics.h"

#include "engine/app/application.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/core/version.h"
#include "game/services/constants.h"
#include "game/services/fire.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"
#include "platform/analytics/analytics.h"

#include <cstdio>

namespace orbrush {
namespace {

using namespace Constants::Firebase::Dimensions;
using namespace Constants::Firebase::Metrics;

/// How many bytes the first letters take that fit into so many 16-bit units.
size_t BytesOf(const std::string& text, size_t units) {
    size_t end = 0, used = 0;
    while (end < text.size()) {
        const auto first = static_cast<unsigned char>(text[end]);
        const size_t bytes = first < 0x80 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
        used += bytes == 4 ? 2 : 1;
        if (used > units)
            break;
        end += bytes;
    }
    return std::min(end, text.size());
}

void KeepLimits(ReportFact& fact) {
    const size_t length = BytesOf(fact.name, ZibFirebaseAnalytics::MAX_PARAM_LENGTH);
    if (length < fact.name.size()) {
        ZibLog::Error("Invalid parameter name length: " + std::to_string(fact.name.size()) +
                      " for : " + fact.name);
        fact.name.resize(length);
    }
    if (auto* text = std::get_if<std::string>(&fact.value))
        text->resize(BytesOf(*text, ZibFirebaseAnalytics::MAX_VALUE_LENGTH));
}

std::string FiveDigits(int64_t number) {
    char digits[24];
    std::snprintf(digits, sizeof digits, "%05lld", static_cast<long long>(number));
    return digits;
}

/// So that any event can be looked at by level, scene, days played, running events and what the player is
/// worth.
std::vector<ReportFact> CommonFacts() {
    const LocalAnalytics::Data& record = LocalAnalytics::Instance()->LocalData;
    return {
        {LEVEL_NAME, ZibExtensions::ToLevelString(ZibFirebaseAnalytics::GetLevel())},
        {SCENE_NAME, App().world.ActiveScene().name},
        {DAY_COUNT, FiveDigits(record.NumUniqueDays)},
        {SESSION_COUNT, FiveDigits(record.SessionCount)},
        {GAME_TYPE, ZibFirebaseAnalytics::Game_Type()},
        {LIVE_EVENT, ZibFirebaseAnalytics::LiveEvents()},
        {BUILD_TIME, BUILT_AT},
        {BUNDLE_VERSION, APP_VERSION},
        {PLATFORM, "A"},
        {AD_REV, record.AdRevenue},
        {IAP_REV, record.IapRevenue},
        {TOTAL_REV, record.AdRevenue + record.IapRevenue},
        {AD_COUNT, GoalManager::AdCount()},
        {TOTAL_COINS, ReportFacts::All().gems()},
    };
}

/// What happened while the platform was starting.
struct WaitingEvents : std::vector<AnalyticsEvent> {
    static constexpr size_t MOST = 200; // it may never be ready
};

void Send(AnalyticsEvent event) {
    WaitingEvents& waiting = App().Service<WaitingEvents>();
    if (ZibFire::IsReady())
        App().Service<Analytics>().Log(std::move(event));
    else if (waiting.size() < WaitingEvents::MOST) {
        event.happenedAt = App().DeviceTime();
        waiting.push_back(std::move(event));
    }
}

} // namespace

void ZibFirebaseAnalytics::SendWaiting() {
    for (AnalyticsEvent& event : std::exchange(App().Service<WaitingEvents>(), {}))
        Send(std::move(event));
}

void ZibFirebaseAnalytics::Log(Text event) {
    Send({event, {}});
}

void ZibFirebaseAnalytics::Log(Text event, std::vector<ReportFact> facts) {
    if (!App().Service<Analytics>().isCollecting)
        return;
    for (ReportFact& fact : CommonFacts())
        facts.push_back(std::move(fact));
    AnalyticsEvent hit{event, {}};
    for (ReportFact& fact : facts) {
        KeepLimits(fact);
        if (fact.isTold)
            hit.parameters.push_back({std::move(fact.name), std::move(fact.value)});
    }
    Send(std::move(hit));
}

bool ZibFirebaseAnalytics::IsOpen() {
    return ZibFire::IsReady() && App().Service<Analytics>().isCollecting;
}

void ZibFirebaseAnalytics::SetUserProperty(Text name, Text value) {
    if (IsOpen())
        App().Service<Analytics>().userProperties[name] = value;
}

void ZibFirebaseAnalytics::SetAutoCollection(bool on) {
    if (!ZibFire::IsReady())
        return;
    ZibLog::Warn("Analytics collection: " + TrueOrFalse(on));
    App().Service<Analytics>().isCollecting = on;
}

int ZibFirebaseAnalytics::GetLevel() {
    const int played = ReportFacts::All().playedLevel();
    return App().world.ActiveScene().buildIndex == Constants::Levels::GAME && played > 1 ? played
                                                                                         : GetMaxLevel();
}

int ZibFirebaseAnalytics::GetMaxLevel() {
    return ReportFacts::All().maxLevel();
}

std::string ZibFirebaseAnalytics::Game_Type() {
    return ReportFacts::All().gameType();
}

std::string ZibFirebaseAnalytics::LiveEvents() {
    std::string names;
    for (const auto& nameWhileLive : ReportFacts::All().liveEvents)
        names += nameWhileLive();
    return names;
}

} // namespace orbrush
