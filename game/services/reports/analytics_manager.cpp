#include "game/services/reports/analytics_manager.h"

#include "game/core/device/identifiers.h"
#include "game/core/store/json_convert.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/services/config/config_downloader.h"
#include "game/services/fire.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"

#include <algorithm>
#include <cstdio>

namespace orbrush {
namespace {

namespace Names = Constants::Firebase::UserProperties;

constexpr double LONGEST_WAIT = 7; // seconds, for the advertising id

} // namespace

void ZibFireAnalyticsManager::Init() {
    alreadyAchieved = ZibJsonConvert::DeserializeObscuredPrefs(PP_KEY, alreadyAchieved);
    ReportFacts::All().identities[Names::ADVERTISTING_ID] = [] {
        return ZibIdentifiers::Instance()->ZibAdvertiserId();
    };
    ReportFacts::All().identities[Names::DEVICE_ID] = [] { return ZibIdentifiers::Instance()->DeviceId(); };
    ReportFacts::All().identities[Names::FB_ID] = [] {
        return SPFacebook::HasInstance() ? SPFacebook::Instance()->UserId() : "";
    };
    FacebookManager::OnLogin.Add(this, &ZibFireAnalyticsManager::OnFbLogin);
    ConfigDownloader::ConfigUpdated.Add(this, &ZibFireAnalyticsManager::SetFirebaseUserProperties);
    StartRoutine(WaitForAdvId());
}

Routine ZibFireAnalyticsManager::WaitForAdvId() {
    const double latest = App().clock.realTime + LONGEST_WAIT;
    co_await Until(
        [latest] { return ZibIdentifiers::Instance()->HasAdvId() || App().clock.realTime >= latest; });
    SetFirebaseUserProperties();
}

void ZibFireAnalyticsManager::RefreshPause() {
    ZibFirebaseAnalytics::Log("app_open");
}

/// First who the player is: what testers do isn't told.
void ZibFireAnalyticsManager::PlatformIsReady() {
    SetFirebaseUserProperties();
    ZibFirebaseAnalytics::SendWaiting();
    for (const std::string& goal : std::exchange(waitingGoals, {}))
        SendUniqueGoal(goal);
}

// --- Who the player is

void ZibFireAnalyticsManager::SetFirebaseUserProperties() {
    SetTester();
    for (auto& [name, ask] : ReportFacts::All().identities)
        if (const std::string value = ask(); !value.empty())
            ZibFirebaseAnalytics::SetUserProperty(name, value);
    if (oneTimeSetProperty || !ZibFire::IsReady())
        return;
    oneTimeSetProperty = true;
    const int width = App().options.width, height = App().options.height;
    char ratio[16];
    std::snprintf(ratio, sizeof ratio, "%.2f", double(height) / width);
    ZibFirebaseAnalytics::SetUserProperty(Names::SCREEN_RESOLUTION,
                                          std::to_string(width) + "x" + std::to_string(height));
    ZibFirebaseAnalytics::SetUserProperty(Names::ASPECT_RATIO, ratio);
}

void ZibFireAnalyticsManager::OnFbLogin() {
    ZibFirebaseAnalytics::Log("login");
    SetFirebaseUserProperties();
}

bool ZibFireAnalyticsManager::IsTester() {
    return ConfigDownloader::IsTester();
}

/// What testers do would only blur the picture.
void ZibFireAnalyticsManager::SetTester() {
    ZibFirebaseAnalytics::SetAutoCollection(!IsTester() || EnhancedDebugTool::Now().TestAnalytics);
}

// --- Goals

bool ZibFireAnalyticsManager::HasAlreadySent(const std::string& goal) const {
    return std::ranges::find(alreadyAchieved, goal) != alreadyAchieved.end();
}

bool ZibFireAnalyticsManager::CanSend(const std::string& goal) const {
    return ZibFire::IsReady() && !IsTester() && !HasAlreadySent(goal);
}

void ZibFireAnalyticsManager::NoteAsSent(const std::string& goal) {
    alreadyAchieved.push_back(goal);
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, alreadyAchieved);
}

void ZibFireAnalyticsManager::SendUniqueGoal(const std::string& goal) {
    if (!ZibFire::IsReady())
        waitingGoals.push_back(goal);
    if (!CanSend(goal))
        return;
    ZibFirebaseAnalytics::SendGoalHit(goal);
    NoteAsSent(goal);
}

void ZibFireAnalyticsManager::SendUniqueGoal(const std::string& goal, double value) {
    if (!CanSend(goal))
        return;
    ZibFirebaseAnalytics::SendGoalHit(goal, value);
    NoteAsSent(goal);
}

} // namespace orbrush
