#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

/// What the makers hear of advertisements, and of the looks that their offers can have: each is seen, then
/// chosen, then has given what it promised.
class AdReports {
    using Text = const std::string&;
    using Reports = ZibFirebaseAnalytics;

public:
    // --- Each step also leaves a trail for crash reports, whether reports are taken or not.
    static void SendAdLoadError(Text adType, Text network, Text error);
    static void SendAdViewErrorHit(Text adType, Text network, Text error);
    static void SendAdLoading(Text adType);
    static void SendAdLoaded(Text adType, Text network);
    static void SendAdShow(Text adType, Text network);
    static void SendAdOpened(Text adType, Text network);
    static void SendAdClosed(Text adType, Text network);
    static void SendAdClicked(Text adType, Text network);

    // --- Boosters and bubbles before a level
    static void SetPreLevelFreeBoostViewHit(Text popup) {
        Reports::SetABTestViewed("PreLevelFreeBoostUI", popup);
    }
    static void SetPreLevelFreeBoostClickHit(Text popup) {
        Reports::SetABTestWin("PreLevelFreeBoostUI", popup);
    }
    static void SetPreLevelFreeBoostCompletedHit(Text popup) {
        Reports::SetABTestWinCompleted("PreLevelFreeBoostUI", popup);
    }
    static void SetPreLevelViewHit(Text popup) { Reports::SetABTestViewed("PreLevelVideoUI", popup); }
    static void SetPreLevelClickHit(Text popup) { Reports::SetABTestWin("PreLevelVideoUI", popup); }
    static void SetPreLevelCompletedHit(Text popup) {
        Reports::SetABTestWinCompleted("PreLevelVideoUI", popup);
    }

    // --- After one that was won
    static void SetWinLvlRewardedViewHit(Text popup, Text type) {
        Reports::SetABTestViewed("WinLvlRewardedUI", popup, type);
    }
    static void SetWinLvlRewardedClickHit(Text popup, Text type) {
        Reports::SetABTestWin("WinLvlRewardedUI", popup, "Win", type);
    }
    static void SetWinLvlRewardedCompletedHit(Text popup, Text type) {
        Reports::SetABTestWinCompleted("WinLvlRewardedUI", popup, type);
    }
};

} // namespace orbrush
