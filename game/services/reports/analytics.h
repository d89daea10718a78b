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
/// What the makers hear of play. All goes through Log: until the platform is ready an event waits, and while
/// a tester's device collects nothing it is lost. Here is what several features report, told in the files
/// *_hits.cpp; what a single one reports stands in its folder. Whoever reads the reports knows the names
/// letter for letter.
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
    static void SetAutoCollection(bool on);

    static int GetLevel(); // that is played, or the highest one
    static int GetMaxLevel();
    static std::string Game_Type();
    static std::string LiveEvents(); // that run now, joined
    static constexpr const char* LevelSet = "Normal";

    // --- Any event, button or screen
    static void SendEventHit(Text eventName, Text eventCategory, Text eventResult);
    static void SendButtonHit(Text buttonName, Text buttonCategory, Text result = "");
    static void SendScreenView(Text screenName);
    static void SendGoalHit(Text goal);
    static void SendGoalHit(Text goal, double value);

    // --- Advertisements
    static void SendAdPaidHit(const PaidAd& ad);
    static void SendRewardedAdCancelledHit(Text adType, Text network, const AdPlacement& location);

    // --- Levels
    static void SendLevelStartHit(int levelNum, int actualLvl, int balls, Text gameType);
    static void SendLevelMonitorHit(const LevelReport& level, bool isGoldPinEnabled);
    /// What becomes of the offer to play on. `isClose`: the board was nearly empty.
    static void SendContinueEvent(Text category, Text uiName, int price, bool isClose, int bubblesOnBoard,
                                  int rowsOnBoard);
    static void SendMissingBubble(int levelNum, int id);

    // --- What players earn, spend and buy. Sources are the names of reasons.
    static void SendCurrencyAddedHit(int num, Text source);
    static void SendCurrencySpendHit(int num, Text source);
    static void SendBoostAddedHit(BoostType boost, Text source, int num, int price);
    static void SendBoostSpendHit(BoostType boost);
    static void SendInAppPaidHit(const PaidProduct& product);
    static void SendInAppCurrency(const PaidProduct& product);
    static void SendPurchaseFailed(Text actualProductId, Text purchaseSource, Text currentProductId);

    // --- Live events
    static void SendEventStartHit(Text eventName);
    /// A game against others is offered, and the player takes part or not.
    static void SendEventBeginHit(Text eventName, bool takesPart, int startLevel);
    static void SendEventFinishHit(Text eventName, int progress, int target, Text result);
    static void SendEventEndHit(const EventEnd& end);

    // --- Accounts and the device
    static void SendLoginHit(Text platform);
    static void SendProfileItemPurchasedEvent(Text itemName, Text itemId);
    static void SendLocalNotificationClickEvent(Text message, Text language);
    static void SendLocalNotificationViewEvent(Text message, Text language);
    static void SendLowMemoryHit(Text lastEvent, Text sceneName, Text adNetwork);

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
    static void SetContinueBallsViewHit(Text popup) { SetABTestViewed("ContinueBalls", popup); }
    static void SetContinueBallsClickHit(Text popup) { SetABTestWin("ContinueBalls", popup); }
    static void SetContinueBallsCompletedHit(Text popup) { SetABTestWinCompleted("ContinueBalls", popup); }

private:
    static bool IsOpen();
    static void AbTest(Text test, Text candidate, Text type, Text result);
};

} // namespace orbrush
