#pragma once

#include "game/services/reports/analytics.h"

namespace orbrush {

/// What the makers could hear, and nothing tells them.
class SpareReports {
    using Text = const std::string&;
    using Reports = ZibFirebaseAnalytics;

public:
    static void SendEventRatingHit(Text eventname, Text rating);
    static void SendRateUIHit(Text popupStyle, Text popupMessage, Text userAction);
    static void SendEnableInternetPopUpHit(Text closeTime, Text adSkipCounter);
    static void SendLogHit(Text logString, Text stackTrace, Text logType);
    static void SendContentSelected(Text contentCategory, Text contentId, int val);
    static void SendBonusWorldMonitorHit(int score, double duration, double revenue);
    static void SendWinScreenOpenHit(Text winPopupType);
    static void SendWinScreenExitHit(Text tapToContinueTxt, Text winPopupType);
    static void SendWatchAnotherAdCompleteHit(bool wasWatched, int level);
    static void SendWatchAnotherAdShowHit(int level);
    static void SendExtraMovesAddedHit(Text source, int num, int price);
    static void SendLanternBoostCreated(BoostType boost, Text category);
    static void SendPurchaseHit(int purchaseIndex, Text product, int productTier);
    static void SendWagerEntered(int cost, int maxlevelCount);

    static void SetRewardScreenMeterViewHit(Text popup) {
        Reports::SetABTestViewed("MapRewardScreenMeter", popup);
    }
    static void SetEndlessTressureABTest(Text popup) { Reports::SetABTestViewed("EndlessTressure", popup); }
    static void SetEndlessTressureButtonABTest(Text popup, Text result) {
        Reports::SetABTestWin("EndlessTressure", popup, result);
    }
};

} // namespace orbrush
