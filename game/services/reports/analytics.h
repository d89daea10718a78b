#pragma once

#include "game/services/reports/level_report.h"
#include "game/services/reports/revenue.h"

#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace orbrush {

enum class BoostType;

/// Something that a report tells: a text, a whole number or a real one, by name.
class ReportFact {
public:
    ReportFact(std::string name, const std::string& text) : name(std::move(name)), value(text) {}
    ReportFact(std::string name, const char* text) : name(std::move(name)), value(std::string(text)) {}
    ReportFact(std::string name, int number) : name(std::move(name)), value(int64_t(number)) {}
    ReportFact(std::string name, int64_t number) : name(std::move(name)), value(number) {}
    ReportFact(std::string name, double number) : name(std::move(name)), value(number) {}
    ReportFact(std::string name, bool) = delete; // say in a word what it means
    /// Left out of the report unless the condition holds.
    ReportFact& OnlyIf(bool condition) { return isTold = condition, *this; }

    std::string name;
    std::variant<std::string, int64_t, double> value;
    bool isTold = true;
};

/// How a live event has ended. What is below 0 or empty isn't told.
struct EventEnd {
    std::string eventName, eventType, result, other;
    int playTime = -1, levelsPlayed = -1, taskDone = -1, totalTask = -1;
    double completionRate = -1;
};

/// To join: the makers, with a report of play.
/// One operation for each kind of event that the game reports. All go through Log: until the platform is
/// ready an event waits, and while a tester's device collects nothing it is lost. What each one tells stands
/// in the files *_hits.cpp; whoever reads the reports knows the names letter for letter.
class ZibFirebaseAnalytics {
    using Text = const std::string&;

public:
    static constexpr size_t MAX_PARAM_LENGTH = 40, MAX_VALUE_LENGTH = 99; // in 16-bit units

    /// A name alone, without what all other events have in common.
    static void Log(Text event);
    static void Log(Text event, std::vector<ReportFact> facts);
    /// The platform has become ready, and knows who the player is.
    static void SendWaiting();
    static void SetUserProperty(Text name, Text value);
    static void SetUserId(Text id);
    static void SetAutoCollection(bool on);

    static int GetLevel(); // that is played, or the highest one
    static int GetMaxLevel();
    static std::string Game_Type();
    static std::string LiveEvents(); // that run now, joined
    static constexpr const char* LevelSet = "Normal";

    // --- Any event, button or screen
    static void SendEventHit(Text eventName, Text eventCategory, Text eventResult);
    static void SendButtonHit(Text buttonName, Text buttonCategory, Text result = "");
    static void ThemeCharacterSelected(Text character, Text themeCategory);
    static void SendScreenView(Text screenName);
    static void SendContentSelected(Text contentCategory, Text contentId, int val);
    static void SendGoalHit(Text goal);
    static void SendGoalHit(Text goal, double value);

    // --- Advertisements. Their steps also leave a trail for crash reports, whatever the gate says.
    static void SendAdPaidHit(const PaidAd& ad);
    static void SendRewardedAdCancelledHit(Text adType, Text network, const AdPlacement& location);
    static void SendAdLoadError(Text adType, Text network, Text error);
    static void SendAdViewErrorHit(Text adType, Text network, Text error);
    static void SendAdLoading(Text adType);
    static void SendAdLoaded(Text adType, Text network);
    static void SendAdShow(Text adType, Text network);
    static void SendAdOpened(Text adType, Text network);
    static void SendAdClosed(Text adType, Text network);
    static void SendAdClicked(Text adType, Text network);
    static void SendCrossPromoClickHit(Text appName, Text adType, Text iconName, Text interstitialName,
                                       Text location);

    // --- Levels
    static void SendLevelStartHit(int levelNum, int actualLvl, int balls, Text gameType);
    static void SendLevelMonitorHit(const LevelReport& level, bool isGoldPinEnabled);
    static void SendLoveTalesLevelHit(int setNumber, int talesLevelNum, const LevelReport& level);
    static void SendWagerLevelHit(int wagerLevelNum, const LevelReport& level, Text mode);
    static void SendBonusWorldMonitorHit(int score, double duration, double revenue);
    static void SendWinScreenOpenHit(Text winPopupType);
    static void SendWinScreenExitHit(Text tapToContinueTxt, Text winPopupType);
    /// What becomes of the offer to play on. `isClose`: the board was nearly empty.
    static void SendContinueEvent(Text category, Text uiName, int price, bool isClose, int bubblesOnBoard,
                                  int rowsOnBoard);
    static void SendWatchAnotherAdCompleteHit(bool wasWatched, int level);
    static void SendWatchAnotherAdShowHit(int level);
    static void SendMissingBubble(int levelNum, int id);

    // --- What players earn, spend and buy. Sources are the names of reasons.
    static void SendCurrencyAddedHit(int num, Text source);
    static void SendCurrencySpendHit(int num, Text source);
    static void SendBoostAddedHit(BoostType boost, Text source, int num, int price);
    static void SendBoostSpendHit(BoostType boost);
    static void SendExtraMovesAddedHit(Text source, int num, int price);
    static void SendLanternBoostCreated(BoostType boost, Text category);
    static void SendInAppPaidHit(const PaidProduct& product);
    static void SendInAppCurrency(const PaidProduct& product);
    static void SendPurchaseHit(int purchaseIndex, Text product, int productTier);
    static void SendPurchaseFailed(Text actualProductId, Text purchaseSource, Text currentProductId);

    // --- Live events
    static void SendEventStartHit(Text eventName);
    static void SendEventFinishHit(Text eventName, int progress, int target, Text result);
    static void SendEventEndHit(const EventEnd& end);
    static void SendRaceBeginHit(bool raceBegin, int startLevel);
    static void SendRaceFinishHit(int startLvl, int currentLevel, int rank, Text result);
    static void SendRaceHit(Text raceRank, int endLevel, double playDuration, double actualDuration);
    static void SendStarDuelBeginHit(bool eventStart, int startLevel);
    static void SendGoldPinDuelBeginHit(bool eventStart, int startLevel);
    static void SendCatchTheThiefBeginHit(bool eventStart, int startLevel);
    static void SetDiceRollAddTicket(Text placement, int ticketCount);
    static void DiceRollTicketPurchase();
    static void DiceRollTicketSpent();
    static void SendWagerEntered(int cost, int maxlevelCount);
    static void SendWagerResult(int attempts, int winning, int maxlevelCount, Text result);
    static void SendCollectibleEventFinishHit(int startLvl, int currentLevel, int progress);
    static void SendLoveTalesEntered(int setNumber);
    static void SendLoveTalesMapVersion(Text mapVersion);
    static void SendDoublePiggyBankHit(bool eventStart);
    static void SendDoublePiggyBankPurchaseHit(Text eventStart, int coins);
    /// Ids and ranks that are 0 aren't told.
    static void SendTourneyResult(Text tourneyId, int stars, int leagueId, int leagueRank, int globalRank);
    static void SendEventRatingHit(Text eventname, Text rating);
    static void SendDeadUserGiftHit(int inactiveDays, Text reward);

    // --- Clans. A clan's type is "Open" or "Closed".
    static void SendFtueClanEvent(Text name);
    static void SendClanCreateEvent(Text type);
    static void SendClanJoinEvent(Text type);
    static void SendClanLeaveEvent() { SendFtueClanEvent("Leave"); }
    static void SendGiftRequestInChatEvent() { SendFtueClanEvent("Request"); }
    static void SendGiveHelpInChatEvent() { SendFtueClanEvent("Help"); }
    static void SendClaimInChatEvent() { SendFtueClanEvent("Claim"); }
    static void SendChatEvent() { SendFtueClanEvent("Send"); }

    // --- Accounts, sharing, the membership and the device
    static void SendLoginHit(Text platform);
    static void SendShareHit(Text category, Text itemId);
    static void SendProfileItemPurchasedEvent(Text itemName, Text itemId);
    static void SendSubscriptionPopupEvent(Text result, int version, Text category);
    static void SendSubscriptionRewardEvent(Text result, int version);
    static void SendSubscriptionEvent(Text buttonAction);
    static void SendRateUIHit(Text popupStyle, Text popupMessage, Text userAction);
    static void SendLocalNotificationClickEvent(Text message, Text language);
    static void SendLocalNotificationViewEvent(Text message, Text language);
    static void SendLowMemoryHit(Text lastEvent, Text sceneName, Text adNetwork);
    static void SendEnableInternetPopUpHit(Text closeTime, Text adSkipCounter);
    static void SendLogHit(Text logString, Text stackTrace, Text logType);

    // --- Which variant of a pop-up does better: each is seen, then chosen, then has given what it promised
    static void SetABTestViewed(Text test, Text candidate, Text type = "None") {
        AbTest(test, candidate, type, "Viewed");
    }
    static void SetABTestWin(Text test, Text candidate, Text result = "Win", Text type = "None") {
        AbTest(test, candidate, type, result);
    }
    static void SetABTestWinCompleted(Text test, Text candidate, Text type = "None") {
        AbTest(test, candidate, type, "WinCompleted");
    }
    static void SetPreLevelFreeBoostViewHit(Text popup) { SetABTestViewed("PreLevelFreeBoostUI", popup); }
    static void SetPreLevelFreeBoostClickHit(Text popup) { SetABTestWin("PreLevelFreeBoostUI", popup); }
    static void SetPreLevelFreeBoostCompletedHit(Text popup) {
        SetABTestWinCompleted("PreLevelFreeBoostUI", popup);
    }
    static void SetPreLevelViewHit(Text popup) { SetABTestViewed("PreLevelVideoUI", popup); }
    static void SetPreLevelClickHit(Text popup) { SetABTestWin("PreLevelVideoUI", popup); }
    static void SetPreLevelCompletedHit(Text popup) { SetABTestWinCompleted("PreLevelVideoUI", popup); }
    static void SetContinueBallsViewHit(Text popup) { SetABTestViewed("ContinueBalls", popup); }
    static void SetContinueBallsClickHit(Text popup) { SetABTestWin("ContinueBalls", popup); }
    static void SetContinueBallsCompletedHit(Text popup) { SetABTestWinCompleted("ContinueBalls", popup); }
    static void SetWinLvlRewardedViewHit(Text popup, Text type) {
        SetABTestViewed("WinLvlRewardedUI", popup, type);
    }
    static void SetWinLvlRewardedClickHit(Text popup, Text type) {
        SetABTestWin("WinLvlRewardedUI", popup, "Win", type);
    }
    static void SetWinLvlRewardedCompletedHit(Text popup, Text type) {
        SetABTestWinCompleted("WinLvlRewardedUI", popup, type);
    }
    static void SetRateUIViewHit(Text popup) { SetABTestViewed("RateUI", popup); }
    static void SetRateUIClickHit(Text popup, Text result) { SetABTestWin("RateUI", popup, result); }
    static void SetRewardScreenMeterViewHit(Text popup) { SetABTestViewed("MapRewardScreenMeter", popup); }
    static void SetEndlessTressureABTest(Text popup) { SetABTestViewed("EndlessTressure", popup); }
    static void SetEndlessTressureButtonABTest(Text popup, Text result) {
        SetABTestWin("EndlessTressure", popup, result);
    }

private:
    static bool IsOpen();
    static void AbTest(Text test, Text candidate, Text type, Text result);
};

} // namespace orbrush
