#pragma once

#include "engine/app/application.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// To join: the makers, with what all reports tell.
/// What all reports say about the player's game. Those who know it stand above the reports, so they leave
/// word here how to ask them: the game itself in game/reports/play_reports.cpp, each live event in its own
/// Init:
///
///     ReportFacts::All().liveEvents.push_back([] { return IsEventLive() ? "+CoinBonanza" : ""; });
struct ReportFacts {
    std::function<int()> playedLevel = [] { return 1; }, maxLevel = playedLevel;
    std::function<std::string()> gameType = [] { return "Normal"; };
    std::function<int()> gems = [] { return 0; };
    std::function<int()> levelsConfigVersion = gems;      // of the level table
    std::vector<std::function<std::string()>> liveEvents; // in the order in which their managers start

    /// Who the player is to others, by the names of UserProperties. After a change call
    /// ZibFireAnalyticsManager::SetFirebaseUserProperties.
    std::map<std::string, std::function<std::string()>> identities;
    /// By which purchases from the shop's own screen are known; nothing while there is no shop.
    std::function<std::string()> shopSource;

    static ReportFacts& All() { return App().Service<ReportFacts>(); }
};

} // namespace orbrush
