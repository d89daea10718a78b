#include "game/reports/play_reports.h"

#include "game/backend/zibas.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/level/level_play_monitor.h"
#include "game/progress/global_data.h"
#include "game/progress/levels_config_downloader.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/attribution.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr int LAST_REPORTED_START = 100; // from there on the end of a level says enough

void ReportStart(const LevelPlayMonitor::Start& start) {
    if (start.levelNum <= LAST_REPORTED_START)
        ZibFirebaseAnalytics::SendLevelStartHit(start.levelNum, start.actualLvl, start.balls, start.gameType);
}

/// Levels of an event are reported by the event, which knows more of them. Campaigns count them like others,
/// but they reach no goal: the player may yet have to come to the level of that number.
void ReportEnd(const LevelReport& level) {
    if (PlayedLevel::Now().Kind().IsOnTheWay())
        ZibFirebaseAnalytics::SendLevelMonitorHit(level, BoostManager::Instance()->isGoldPinRushActive);
    else if (level.resultValue != "Lose")
        SingularSdkManager::ReportLevelCompleted(level.levelNum);
}

void ReportPayWall(const std::string& action, int value) {
    ZibFirebaseAnalytics::SendEventHit(
        "Phase_" + std::to_string(LevelPlayMonitor::Instance()->CurrentPhase()), "PayWallV2",
        "action: " + action + ", value: " + std::to_string(value) +
            ", screenName: " + LevelPlayMonitor::GetCurrentScreenName());
}

} // namespace

void PlayReports::Init() {
    TellFacts();
    HearOfLevels();
    TextStrings::LanguageChanged.Add(
        this, [] { ZibFireAnalyticsManager::Instance()->SetFirebaseUserProperties(); });
    Zibas::OnConnected.Add(this, [] {
        SingularSdkManager::SetCustomerId(Zibas::FireAuthId());
        ZibFireAnalyticsManager::Instance()->SetFirebaseUserProperties();
    });
}

void PlayReports::TellFacts() {
    ReportFacts& facts = ReportFacts::All();
    facts.playedLevel = [] { return GlobalData::Level(); };
    facts.maxLevel = [] { return UnlockManager::MaxLevelUnlocked(); };
    facts.gems = [] { return ItemManager::Gems(); };
    facts.levelsConfigVersion = [] { return LevelsConfigDownloader::Instance()->levelConfigVersion; };
    facts.gameType = [] {
        return GlobalData::IsBonusWorldLevel() ? "BonusWorld" : PlayedLevel::Now().Kind().GameType();
    };
    facts.identities[Constants::Firebase::UserProperties::GAME_LANGUAGE] = [] {
        return TextStrings::Instance()->LanguageValue;
    };
}

void PlayReports::HearOfLevels() {
    const Ref<LevelPlayMonitor> monitor = LevelPlayMonitor::Instance();
    monitor->Started.Add(this, ReportStart);
    monitor->Finished.Add(this, ReportEnd);
    monitor->Continued.Add(this, ReportPayWall);
    LevelNews::Won(WinStep::Over).Add(this, [](const WonLevel& won) {
        GoalManager::Instance()->LevelCompleted(won.level);
    });
}

} // namespace orbrush
